#pragma once
#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"

// The map goes up in sections of ten levels.
namespace SectionUtil {

using LevelNumber::LEVELS_BY_SECTION;

constexpr int getSectionIDByLevel(int level) { return LevelNumber::getSectionID(level); }
// Which of its section's buttons is a level's, from 0.
constexpr int getVectorIDByLevel(int level) { return level - (getSectionIDByLevel(level) - 1) * LEVELS_BY_SECTION - 1; }

// Whose files a section has: beyond the shipped ones they come again, as those of the levels do.
constexpr int getSectionId(int section) {
    if (section <= LevelData::DEFAULT_MAX_SECTION) return section;
    const int step = (section * LEVELS_BY_SECTION - 1) % LevelData::RANGE + 1;
    return (LevelData::STARTING_POINT + step) / LEVELS_BY_SECTION;
}

}
