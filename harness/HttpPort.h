#pragma once
#include <functional>
#include <memory>
#include <thread>

#include "standin/server/ServerReply.h"

namespace httplib {
class Server;
}

// A port on 127.0.0.1 that speaks HTTP. Each request is answered in a thread of its own.
class HttpPort {
public:
    using Handler = std::function<ServerReply(const Http::Request&)>;

    // Port 0 is any that is free. Throws when the port is taken.
    HttpPort(int port, Handler handler);
    ~HttpPort();  // waits for the requests under way

    const std::string& address() const { return base; }  // "http://127.0.0.1:12345"

private:
    const std::unique_ptr<httplib::Server> server;
    std::string base;
    std::thread listener;
};
