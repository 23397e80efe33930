/*
 * Builds names for logging and hands each player action to AnalyticsController twice: once under
 * the level, and once under the player, with the local time in front of the action.
 */
#include "base/analytics/AnalyticsUtil.h"

#include "base/player/UserDataController.h"
#include "engine/log/AnalyticsController.h"
#include "engine/util/NumberUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"

std::string AnalyticsUtil::getMaxLevel() {
    return Text::join("maxlevel_", NumberUtil::getTextByNumber(UserDataController::getInstance().model.maxLevel, 100), "_");
}

std::string AnalyticsUtil::inCamelCase(std::string_view id) {
    std::string name;
    for (const auto& word : Text::split(id, "_")) name += Text::upper(word.substr(0, 1)) + word.substr(1);
    return name;
}

void AnalyticsUtil::trackEventAction(std::string_view action, std::string_view label) {
    const auto now = LocalTime::now();
    std::string moment = std::to_string(now.year);
    // LocalTime counts months from 0, so 1 is added; the parts run from the largest to the
    // smallest.
    for (const int part : {now.month + 1, now.day, now.hours, now.minutes, now.seconds}) moment += NumberUtil::getTextByNumber(part);

    auto& analytics = AnalyticsController::getInstance();
    analytics.trackEvent(LEVEL, action, label);
    analytics.trackEvent(USER, Text::join(moment, "_", action, "_", label));
}
