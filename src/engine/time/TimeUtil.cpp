/*
 * Writes seconds as hours, minutes and seconds of at least two digits each, with the days unpadded
 * in front when they are split off.
 */
#include "engine/time/TimeUtil.h"

#include "engine/util/NumberUtil.h"

std::string TimeUtil::getTimeBySeconds(int seconds, bool useDay) {
    const int days = useDay ? getDay(seconds) : 0;
    seconds -= days * 86400;
    std::string text = days > 0 ? std::to_string(days) + ":" : "";
    for (const int part : {seconds / 3600, seconds / 60 % 60}) text += NumberUtil::getTextByNumber(part) + ":";
    return text + NumberUtil::getTextByNumber(seconds % 60);
}
