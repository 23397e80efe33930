#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

#include "bench/Bench.h"
#include "tests/support/Folder.h"

namespace {

// Starts the game and ends it as soon as it says that there is something to play.
void playAndEnd(const std::string& data) {
    int ends[2];
    if (pipe(ends) != 0) return;
    const pid_t game = fork();
    if (game == 0) {
        dup2(ends[1], STDERR_FILENO);
        const char* const program = "build/release/game";
        execl(program, program, "--data", data.c_str(), "--network", "off", "--size", "1080x1920", nullptr);
        _exit(1);
    }
    close(ends[1]);
    auto* const log = fdopen(ends[0], "r");
    for (char line[8192]; fgets(line, sizeof line, log) && !std::strstr(line, "[MAIN] ready");) {}
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    fclose(log);
}

}

static const Bench start("start", [] {
    const StorageFolder folder;
    playAndEnd(folder.path);  // the first start ever also copies the dictionary
    Bench::report("start to a playable map", Bench::milliseconds(5, [&] { playAndEnd(folder.path); }), "ms", 1500);
});
