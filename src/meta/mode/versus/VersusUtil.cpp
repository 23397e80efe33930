/*
 * Draws until the level ends in neither 0 nor 6, which rules out level 0 too. Below two levels it
 * returns 1 without drawing.
 */
#include "meta/mode/versus/VersusUtil.h"

#include "base/config/LevelData.h"
#include "runtime/core/Random.h"

int VersusUtil::getLevel() {
    if (LevelData::MAX_LEVEL < 2) return 1;
    while (true) {
        const int level = Random::rules().below(LevelData::MAX_LEVEL);
        if (level % 10 != 0 && level % 10 != 6) return level;
    }
}
