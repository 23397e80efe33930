/*
 * Lets robots of different skill play levels from the package and checks that plays come to an
 * end, that more skill wins more, and that neither the moment a robot is made nor repeated plays
 * make a difference. Each test first makes a Players, which sets up storage, language and the seed
 * of the rules. Robots have dice of their own, so a play repeats only when both are seeded.
 */
#include <gtest/gtest.h>
#include <sqlite3.h>

#include "harness/Attempt.h"
#include "harness/Folder.h"
#include "harness/Robot.h"
#include "tests/support/Leaks.h"

namespace {

// The first ones, and a few from every part of the road.
std::vector<int> someLevels() {
    std::vector<int> levels;
    // Steps by 1 up to 60, then by 37: 97, 134 and so on to 1984, 112 levels in all.
    for (int level = 1; level <= 2000; level += level < 60 ? 1 : 37) levels.push_back(level);
    return levels;
}

// The folder is declared last but still made before the constructor's body runs, so it is there
// when Attempt::init() is called.
struct Players {
    Players() {
        Files::package = "build/package";
        Attempt::init("en");
        Random::rules().seed(1);
    }
    StorageFolder folder;
};

}

TEST(Robot, PlaysLevelsToTheirEnds) {
    const Players players;
    const auto levels = someLevels();
    // Indexed by the skill itself; the place of Robot::middle stays 0.
    std::array<int, 3> wins{}, words{};
    for (const auto skill : {Robot::weak, Robot::strong}) {
        Robot robot(skill);
        robot.dice.seed(1);
        for (const int level : levels) {
            SCOPED_TRACE(level);
            const auto attempt = Attempt::play(robot, level);
            EXPECT_FALSE(attempt.isStuck) << "there is always a word";
            EXPECT_TRUE(attempt.isWon || attempt.movesLeft == 0 || attempt.hasBurst);
            if (attempt.isWon) {
                EXPECT_GE(attempt.stars, 1);
            }
            wins[skill] += attempt.isWon;
            words[skill] += attempt.words;
        }
    }
    const auto all = int(levels.size());
    // With 112 levels the weak robot has to win at least 23 and the strong one at least 90.
    EXPECT_GT(wins[Robot::weak], all / 5);
    EXPECT_GT(wins[Robot::strong], all * 4 / 5);
    EXPECT_LT(words[Robot::strong], words[Robot::weak]) << "who sees more needs fewer words";
}

TEST(Robot, StrikesTheBoxThatItPointsAt) {
    constexpr int LESSON_OF_THE_HAMMER = 14, PLAYS = 50;
    const Players players;
    Robot robot(Robot::middle);
    robot.dice.seed(1);
    int wins = 0;
    for (int play = 0; play < PLAYS; play++) wins += Attempt::play(robot, LESSON_OF_THE_HAMMER).isWon;
    EXPECT_GE(wins, PLAYS - 2);
}

TEST(Robot, IsAsGoodWhenItIsMadeAfterTheFirstLevel) {
    const Players players;
    Robot first(Robot::middle);
    Attempt::play(first, 30);
    Robot second(Robot::middle);
    const auto sightOf = [](Robot& robot) {
        robot.dice.seed(1);
        Random::rules().seed(1);
        Attempt::play(robot, 30);
        return robot.sight;
    };
    EXPECT_EQ(sightOf(second), sightOf(first));
}

TEST(Robot, LeavesNothingBehindInMemory) {
    const Players players;
    Robot robot(Robot::middle);
    const auto play = [&] {
        // The same plays each time: a board with more words than any before needs more room.
        robot.dice.seed(1);
        Random::rules().seed(1);
        for (const int level : {5, 21, 101, 181, 201, 281, 401}) Attempt::play(robot, level);
        // The dictionary keeps more and more of its pages at hand, up to 2 MB.
        return Leaks::bytesInUse() - size_t(sqlite3_memory_used());
    };
    // Three rounds let caches grow before the first reading. Ten more lie between the two
    // readings, so a leak of 1000 bytes a round already fails.
    for (int i = 0; i < 3; i++) play();
    const auto before = play();
    for (int i = 0; i < 9; i++) play();
    EXPECT_LT(play(), before + 10000);
}
