#pragma once
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

// One run of the game, in a process of its own: it plays, saves as the game does, and tells what it saw. The next act on the same
// storage folder finds what was saved.
class Act {
public:
    using Tell = std::function<void(const Value&)>;

    explicit Act(const std::function<void(const Tell&)>& play) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        game = fork();
        if (game == 0) {
            close(ends[0]);
            play([&](const Value& seen) {
                const auto line = Json::write(seen) + "\n";
                if (write(ends[1], line.data(), line.size()) != ssize_t(line.size())) _exit(1);
            });
            Steps::advance(1.0 / 60);
            _exit(0);
        }
        close(ends[1]);
        pipeEnd = ends[0];
    }

    ~Act() { finish(); }

    // Pulls the plug.
    void killAfter(useconds_t microseconds) {
        usleep(microseconds);
        kill(game, SIGKILL);
    }

    // Waits for the end. All that the act told.
    std::vector<Value> finish() {
        if (pipeEnd < 0) return seen;
        std::string text;
        char part[4096];
        for (ssize_t size; (size = read(pipeEnd, part, sizeof part)) > 0;) text.append(part, size_t(size));
        close(std::exchange(pipeEnd, -1));
        int status = 0;
        waitpid(game, &status, 0);
        const bool isKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        EXPECT_TRUE(isKilled || (WIFEXITED(status) && WEXITSTATUS(status) == 0)) << "the act crashed";
        while (text.find('\n') != text.npos) {
            seen.push_back(Json::read(text.substr(0, text.find('\n'))));
            text.erase(0, text.find('\n') + 1);
        }
        return seen;
    }

private:
    pid_t game;
    int pipeEnd = -1;
    std::vector<Value> seen;
};
