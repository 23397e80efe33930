#include <gtest/gtest.h>

#include <sstream>

#include "game/level/rules/LevelPieceUtil.h"
#include "harness/Attempt.h"
#include "harness/Folder.h"
#include "harness/Robot.h"

// Levels were tuned with the game as it was. When it plays otherwise since, all of them must be measured anew.
TEST(LevelReport, TellsHowLevelsArePlayedToday) {
    constexpr int PLAYS = 40;
    constexpr double NEAR = 8;  // points of percent; chance alone leads 400 plays 3 astray
    const StorageFolder folder;
    Files::package = "build/package";
    LevelPieceUtil::setWeight("en");
    Attempt::init("en");
    Robot robot(Robot::middle);
    robot.dice.seed(1);
    Random::rules().seed(1);

    double reported = 0, won = 0;
    int levels = 0;
    std::istringstream lines(Files::read("tools/levels/report.txt").value());
    for (std::string line; std::getline(lines, line);) {
        std::istringstream columns(line);
        int level = 0, moves = 0, target = 0, all = 0, english = 0;
        columns >> level >> moves >> target >> all >> english;
        if (level % 200 != 97) continue;  // one from every part of the road
        levels++;
        reported += english;
        for (int play = 0; play < PLAYS; play++) won += 100.0 / PLAYS * Attempt::play(robot, level).isWon;
    }
    ASSERT_EQ(levels, 10);
    EXPECT_NEAR(won / levels, reported / levels, NEAR);
}
