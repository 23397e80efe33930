#include <sys/wait.h>
#include <unistd.h>

#include "bench/Bench.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"

namespace {

// In a process of its own, for the game's services live as long as theirs. False when it didn't get to its end.
bool measure(void (*run)()) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        run();
        std::fflush(stdout);
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    return status == 0;
}

}

// bench [WHAT]: measures everything, or only what has that in its name. Ends with 1 when a budget is missed, with 2 when a benchmark fails.
int main(int count, char** arguments) {
    Files::package = "build/package";
    showTraces("off");
    Bench::isOver() = false;
    bool hasFailed = false;
    for (const auto& [name, run] : Bench::all()) {
        if (count > 1 && name.find(arguments[1]) == std::string::npos) continue;
        if (measure(run)) continue;
        std::fprintf(stderr, "The benchmark \"%s\" has failed.\n", name.c_str());
        hasFailed = true;
    }
    return hasFailed ? 2 : Bench::isOver();
}
