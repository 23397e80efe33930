/*
 * Checks how adjust() brings the player's level and section into line with the stars won, and how
 * many sections a level count gives.
 */
#include <gtest/gtest.h>

#include "base/config/LevelData.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelUtil.h"
#include "harness/Folder.h"
#include "meta/map/MapController.h"

TEST(Levels, WhoHasWonASectionGoesOnToTheNext) {
    StorageFolder home;
    auto& player = UserDataController::getInstance().model;
    auto& section = MapController::getInstance().model.currentSectionID;
    struct {
        int level, stars, newLevel;
        const char *section, *newSection;
    } const cases[] = {{40, 1, 41, "4", "5"}, {40, 0, 40, "4", "4"}, {50, 3, 50, "5", "5"}, {7, 0, 7, "201", "200"}};
    // One star at level 40 opens 41 in section 5; without a star nothing moves. Level 50 stays
    // even with three, and section 201 is brought back to 200.
    for (const auto& [level, stars, newLevel, before, after] : cases) {
        player.maxLevel = level;
        section = before;
        LevelController::getInstance().model.alocateLevelModelByID(std::to_string(level))->maxStars = stars;
        LevelUtil::adjust();
        EXPECT_EQ(player.maxLevel, newLevel);
        EXPECT_EQ(section, after) << "level " << level;
    }
    LevelData::setMaxLevel(2005);
    // At ten levels a section, 2005 levels make 200 full ones and a started one.
    EXPECT_EQ(LevelData::MAX_SECTION, 201);
}
