#pragma once
#include <sys/types.h>

#include "harness/TestServer.h"

// A TestServer in a process of its own, so that it lives on, and finishes what it has heard, when a game is killed. It goes by the date
// of the game that asks. Its faults are those it had when it was started; the caller can add others around ask().
class ServerProcess {
public:
    explicit ServerProcess(TestServer& server);
    ~ServerProcess();
    ServerProcess(const ServerProcess&) = delete;

    // Returns when the server has acted.
    ServerReply ask(const Http::Request& request);

private:
    int line = -1;
    pid_t process = 0;
    int asked = 0;
};
