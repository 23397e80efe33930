/*
 * Turns seconds into minutes and seconds, and such text back into seconds.
 */
#include "engine/time/TimerUtil.h"

#include <cstdio>

#include "engine/util/NumberUtil.h"

std::string TimerUtil::getTextBySeconds(int seconds) {
    const int minutes = getMinutesBySeconds(seconds);
    return NumberUtil::getTextByNumber(minutes) + ":" + NumberUtil::getTextByNumber(getSecondsBySeconds(seconds, minutes));
}

int TimerUtil::getSecondsByText(const std::string& text) {
    int minutes = 0, seconds = 0;
    // What the text lacks stays 0: "abc" gives 0, and "5" gives 5 minutes, so 300.
    std::sscanf(text.c_str(), "%d:%d", &minutes, &seconds);
    return minutes * 60 + seconds;
}
