#pragma once
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

#include "runtime/time/Steps.h"

// Runs a part of a test in a process of its own, as if the game were started and ended. Nothing of it reaches the test but what it saved,
// and its failures.
inline void inProcess(const std::function<void()>& play) {
    const pid_t game = fork();
    if (game == 0) {
        try {
            play();
            Steps::advance(1.0 / 60);  // what has changed is saved with the next picture
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
        std::fflush(stdout);
        _exit(testing::Test::HasFailure());
    }
    int status = 0;
    waitpid(game, &status, 0);
    const bool isKilled = WIFSIGNALED(status) && (WTERMSIG(status) == SIGKILL || WTERMSIG(status) == SIGALRM);
    EXPECT_TRUE(isKilled || status == 0) << "a run of the game failed";
}

// Pulls the plug of this process in so many microseconds, wherever it is then.
inline void pullThePlugIn(useconds_t microseconds) { ualarm(microseconds, 0); }
