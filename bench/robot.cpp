/*
 * Times the word check, whole levels played by a robot, and a board on which nobody plays. Both
 * sources of chance are seeded first, so the rounds don't depend on when they run. Every figure
 * comes from microseconds, which takes a piece of work and gives its processor time; the divisions
 * that follow turn it into a cost per check, level or step, or into moves a second.
 */
#include "harness/Robot.h"

#include <ctime>

#include "bench/Bench.h"
#include "game/word/MobileWordsController.h"
#include "harness/Attempt.h"
#include "harness/Board.h"
#include "harness/Folder.h"
#include "harness/Play.h"

// Whole levels on the real board, played by touch.
static const Bench robots("robot", [] {
    const StorageFolder folder;
    Attempt::init("en");
    Robot robot(Robot::weak);
    robot.dice.seed(1);
    Random::rules().seed(1);

    // Not the time in which others have the processor.
    const auto microseconds = [](const auto& work) {
        const auto begin = std::clock();
        work();
        return 1e6 * double(std::clock() - begin) / CLOCKS_PER_SEC;
    };
    constexpr int CHECKS = 10000;
    auto& words = MobileWordsController::getInstance();
    // One check before the clock starts, so that whatever the first one prepares is not counted.
    words.checkWord("HARVEST");
    const double checking = microseconds([&] {
        // Half of the checks are of a word and half of the same letters in a wrong order.
        for (int i = 0; i < CHECKS; i++) words.checkWord(i % 2 ? "HARVEST" : "HARVSET");
    });
    Bench::report("a word check", checking / CHECKS, "µs", 5);

    const auto file = levelFile(
        "0 0 0 0 0 0 0 0 0\n"
        "0 0 0 0 0 0 0 0 0\n"
        "0 0 b 0 0 0 b 0 0\n"
        "0 0 b 0 0 0 b 0 0\n"
        "0 0 0 m t m 0 0 0\n"
        "0 0 0 m t m 0 0 0\n"
        "r r 0 0 0 0 0 r r\n"
        "r r 0 0 0 0 0 r r\n"
        "0 0 0 0 0 0 0 0 0",
        {{"challenge_value", 22}, {"goals", Value::List{Value::Object{{"type", "boxes"}, {"amount", 4}}}}});
    constexpr int PLAYS = 200;
    int moves = 0;
    const double playing = microseconds([&] {
        for (int i = 0; i < PLAYS; i++) moves += Attempt::play(robot, 30, file).words;
    });
    Bench::report("the largest board, with a long bonus at its end", playing / PLAYS / 1000, "ms");
    // For example, 1000 moves in 400000 µs are 2500 a second. Here more is better, hence atLeast.
    Bench::report("moves a second there, on one core", 1e6 * moves / playing, "", 2000, Bench::atLeast);

    moves = 0;
    const double travelling = microseconds([&] {
        // Levels 3, 6, 9 and so on up to 1998, which makes 666 of them.
        for (int level = 3; level <= 2000; level += 3) moves += Attempt::play(robot, level).words;
    });
    Bench::report("moves a second on the levels of the map", 1e6 * moves / travelling, "", 2000, Bench::atLeast);

    constexpr int SECONDS = 1000;
    Play play("0 0 0 0 0 0 0 0 0\n0 0 0 0 0 0 0 0 0\n0 0 0 0 0 0 0 0 0\nm m m n9 n9 0 0 0 0\n0 0 0 0 0 0 0 0 0");
    // 1000 seconds of 60 steps each, so the time is divided by 60000.
    Bench::report("a step of a board at rest", microseconds([] { Steps::advance(SECONDS); }) / SECONDS / 60, "µs");
});
