#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "game/level/rules/LevelPieceUtil.h"
#include "harness/Attempt.h"
#include "harness/Folder.h"
#include "harness/Robot.h"
#include "runtime/core/Text.h"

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

// A rule that a level breaks is mended, or there is a reason why not.
TEST(LevelReport, NamesNoFaultWithoutAReason) {
    using Faults = std::set<std::pair<std::string, std::string>>;  // of a level, by the rule's name
    const auto forEachPart = [](const std::string& file, const auto& use) {
        std::istringstream lines(Files::read(file).value());
        for (std::string line; std::getline(lines, line);) {
            if (!line.empty() && line[0] != '#') use(Text::split(line, "|"));
        }
    };
    const auto pair = [](Faults& faults, const std::string& levels, std::string rules) {
        std::ranges::replace(rules, ',', ' ');
        std::istringstream numbers(levels);
        for (std::string level; numbers >> level;) {
            std::istringstream names(rules);
            for (std::string rule; names >> rule;) faults.emplace(level, rule);
        }
    };
    Faults found, explained;
    forEachPart("tools/levels/report.txt", [&](auto&& parts) { pair(found, parts[0].substr(0, 7), parts[1]); });
    forEachPart("tools/levels/designs/exceptions.txt", [&](auto&& parts) { pair(explained, parts[0], parts[1]); });
    for (const auto& [level, rule] : found) EXPECT_TRUE(explained.contains({level, rule})) << level << " breaks the rule " << rule;
}
