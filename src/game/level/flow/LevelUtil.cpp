/*
 * Turns a level id into the path of the file it is played from, and moves a player on who has won
 * the last level of a section. For the second part, adjust tries the end of every second section
 * from the fourth on, then pulls the current section back if that went past the last one.
 */
#include "game/level/flow/LevelUtil.h"

#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "engine/util/NumberUtil.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MapController.h"
#include "runtime/core/Log.h"

std::string LevelUtil::getLevelFile(const std::string& id) {
    trace("Loading level: ", id);
    int number = Value(id).toInt();
    if (number > LevelData::DEFAULT_MAX_LEVEL) {
        // A multiple of the range leaves 0 and takes the last file, not the one before the first:
        // with files 301 to 1100, level 1600 is played from 1100 and level 1601 from 301.
        const int place = number % LevelData::RANGE;
        number = LevelData::STARTING_POINT + (place == 0 ? LevelData::RANGE : place);
    }
    return "json/levels/level_" + NumberUtil::getTextByNumber(number, 100) + ".json";
}

void LevelUtil::adjust() {
    for (int section = 4; section <= LevelData::MAX_SECTION; section += 2)
        reAdjustForNewSection(section * LevelNumber::LEVELS_BY_SECTION, section);
    adjustForSecionLimit(LevelData::MAX_SECTION);
}

void LevelUtil::reAdjustForNewSection(int level, int section) {
    auto& player = UserDataController::getInstance();
    const auto record = LevelController::getInstance().model.getLevelModelByID(std::to_string(level));
    // Moves only a player who stands exactly on this level and has a star for it. A second call
    // finds maxLevel one higher and does nothing.
    if (player.model.maxLevel != level || !record || record->maxStars < 1) return;
    player.model.setMaxLevel(level + 1);
    player.setPrevLevel(level + 1);
    MapController::getInstance().model.currentSectionID = std::to_string(section + 1);
}

void LevelUtil::adjustForSecionLimit(int section) {
    auto& current = MapController::getInstance().model.currentSectionID;
    if (current == std::to_string(section + 1)) current = std::to_string(section);
}
