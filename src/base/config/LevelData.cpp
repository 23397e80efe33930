/*
 * Hands the length of the map on to LevelUtil, in steps of two sections, and sets the section
 * limit last.
 */
#include "base/config/LevelData.h"

#include "game/level/flow/LevelUtil.h"

void LevelData::adjust() {
    // Sections go with their last level: first (40, 4), then (60, 6), and with 200 sections
    // finally (2000, 200).
    for (int section = 4; section <= MAX_SECTION; section += 2) LevelUtil::reAdjustForNewSection(section * 10, section);
    LevelUtil::adjustForSecionLimit(MAX_SECTION);
}
