#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

#include "bench/Bench.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/States.h"
#include "harness/Folder.h"
#include "runtime/storage/KeyValueStore.h"
#include "runtime/time/Steps.h"
#include "standin/SocialNetworkStandIn.h"

namespace {

// Starts the game and ends it as soon as it says that there is something to play.
void playAndEnd(const std::string& data) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("No pipe to the game.");
    const pid_t game = fork();
    if (game == 0) {
        dup2(ends[1], STDERR_FILENO);
        const char* const program = "build/release/game";
        execl(program, program, "--data", data.c_str(), "--trace", "on", "--size", "1080x1920", nullptr);
        _exit(1);
    }
    close(ends[1]);
    auto* const log = fdopen(ends[0], "r");
    bool isReady = false;
    for (char line[8192]; !isReady && fgets(line, sizeof line, log);) isReady = std::strstr(line, "[MAIN] ready");
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    fclose(log);
    if (!isReady) throw std::runtime_error("The game has ended before it was ready.");
}

// In a process of its own: this one's store belongs to other measurements.
void setLevel(int level) {
    const pid_t writer = fork();
    if (writer == 0) {
        const auto store = make<KeyValueStore>(Files::storage / SharedObjectIDUtil::getID(true));
        store->set(States::USER_DATA_MAX_LEVEL, level);
        store->save();
        Steps::advance(1.0 / 60);
        _exit(0);
    }
    waitpid(writer, nullptr, 0);
}

}

static const Bench start("start", [] {
    const StorageFolder folder;
    const auto once = [&] { playAndEnd(folder.path); };
    Bench::report("the first start ever, to level 1", Bench::milliseconds(1, once), "ms");  // it also copies the dictionary
    setLevel(37);
    Bench::report("start to a playable map", Bench::milliseconds(5, once), "ms", 600);
    make<SocialNetworkStandIn>()->login("user_friends", {});  // the game finds it remembered
    Steps::advance(1.0 / 60);
    Bench::report("the same, signed in with the local server", Bench::milliseconds(5, once), "ms", 600);
});
