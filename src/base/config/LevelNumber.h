#pragma once

// What follows from a level's number on the road. Levels and sections count from 1.
namespace LevelNumber {

constexpr int LEVELS_BY_SECTION = 10, LEVELS_BY_CHAPTER = 20;

constexpr int getSectionID(int level) { return (level + LEVELS_BY_SECTION - 1) / LEVELS_BY_SECTION; }

// An owl waits at the end of every section, the big one at the end of a chapter.
constexpr bool isBoss(int level) { return level > 0 && level % LEVELS_BY_SECTION == 0; }
constexpr bool isBigBoss(int level) { return level > 0 && level % LEVELS_BY_CHAPTER == 0; }

}
