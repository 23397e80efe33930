#include "base/analytics/AnalyticsUtil.h"

#include "base/player/UserDataController.h"
#include "engine/log/AnalyticsController.h"
#include "engine/util/NumberUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"

std::string AnalyticsUtil::getMaxLevel() {
    return Text::join("maxlevel_", NumberUtil::getTextByNumber(UserDataController::getInstance().model.maxLevel, 100), "_");
}

void AnalyticsUtil::trackEventAction(std::string_view action, std::string_view label) {
    const auto now = LocalTime::now();
    std::string moment = std::to_string(now.year);
    for (const int part : {now.month + 1, now.day, now.hours, now.minutes, now.seconds}) moment += NumberUtil::getTextByNumber(part);

    auto& analytics = AnalyticsController::getInstance();
    analytics.trackEvent(LEVEL, action, label);
    analytics.trackEvent(USER, Text::join(moment, "_", action, "_", label));
}
