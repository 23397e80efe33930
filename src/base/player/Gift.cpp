/*
 * Works out the level from the id by arithmetic.
 */
#include "base/player/Gift.h"

#include "engine/util/NumberUtil.h"
#include "runtime/value/Value.h"

std::string Gift::getLevelFromGiftId(std::string_view id) {
    const int number = Value(id).toInt();
    int level = 0;
    if (number == 25)
        level = 21;  // the one that came later
    else if (number >= 7 && number <= 24)
        level = 20 * number - 99;
    else if (number >= 26 && number <= 40)
        level = 20 * number - 119;
    // 7 gives 20 * 7 - 99 = 41, 24 gives 381, and 26 gives 20 * 26 - 119 = 401.
    return NumberUtil::getTextByNumber(level, 100);
}
