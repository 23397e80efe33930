/*
 * Picks the day's three levels from a fixed table and records a won challenge in the local store.
 * The methods share `day`, which updateCurrentLevelFromCookie() sets and the others read through
 * getDay(), so a challenge begun before midnight keeps its levels, its id and its mark.
 */
#include "base/config/DailyChallengeUtil.h"

#include <algorithm>

#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "runtime/core/Text.h"

namespace {

// For each weekday its three stages (relief, buildup, blocking), and for each stage the five weeks of a month.
constexpr struct {
    const char* name;  // that the server knows the day by
    int stages[3][5];
} weekData[] = {
    {"DOMINGO", {{729, 766, 776, 756, 561}, {759, 833, 839, 833, 833}, {723, 733, 563, 729, 729}}},
    {"SEGUNDA", {{920, 970, 910, 40, 90}, {990, 960, 790, 210, 210}, {1000, 980, 940, 990, 990}}},
    {"TERÇA", {{671, 731, 891, 941, 817}, {835, 943, 867, 899, 777}, {720, 730, 933, 798, 848}}},
    {"QUARTA", {{888, 939, 948, 536, 791}, {675, 785, 892, 673, 662}, {838, 964, 698, 714, 977}}},
    {"QUINTA", {{965, 849, 811, 965, 581}, {995, 925, 852, 829, 793}, {548, 663, 684, 752, 737}}},
    {"SEXTA", {{691, 942, 963, 963, 857}, {677, 938, 732, 504, 732}, {671, 871, 805, 817, 973}}},
    {"SÁBADO", {{661, 921, 584, 661, 584}, {695, 897, 591, 591, 591}, {673, 745, 718, 718, 718}}},
};

// Months count from 0, hence the + 1. The numbers aren't padded.
std::string textOf(const LocalTime& day, std::string_view between) {
    return Text::join(day.year, between, day.month + 1, between, day.day);
}

std::string markKey() { return Text::join(DailyChallengeUtil::COOKIE, DailyChallengeUtil::getDailyId()); }

// 11 January and 1 November have the same id, so a mark has its date beside it.
std::string dateKey() { return markKey() + "_date"; }

}

LocalTime DailyChallengeUtil::getDay() { return day.value_or(LocalTime::now()); }

bool DailyChallengeUtil::isOver() { return textOf(getDay(), "-") != textOf(LocalTime::now(), "-"); }

std::string DailyChallengeUtil::getDailyId() { return textOf(getDay(), ""); }

int DailyChallengeUtil::getFrameByCurrentDay() { return getDay().weekday + 1; }

// Days 29 to 31 give 4, which is why each stage lists five weeks.
int DailyChallengeUtil::week_num(const LocalTime& date) { return (date.day - 1) / 7; }

// On Sunday 8 January 2017 the weekday is 0 and the week 1, so the levels are 766, 833 and 733.
std::array<int, 3> DailyChallengeUtil::getLevels() {
    const auto& stages = weekData[getDay().weekday].stages;
    const int week = week_num(getDay());
    return {stages[0][week], stages[1][week], stages[2][week]};
}

bool DailyChallengeUtil::usesLevel(int level) {
    return std::ranges::any_of(weekData, [&](auto& day) {
        return std::ranges::any_of(day.stages, [&](auto& weeks) { return std::ranges::count(weeks, level) > 0; });
    });
}

bool DailyChallengeUtil::isFinished() {
    const auto& store = SharedObjectPersist::getInstance();
    const auto date = store.getData(dateKey());
    // A mark without a date counts as well. One from 11 January, "2017-1-11", is refused on 1
    // November, when the same key is looked up but the day is "2017-11-1".
    return store.getData(markKey()).toInt() >= FINISHED && (date.isNull() || date.toText() == textOf(getDay(), "-"));
}

void DailyChallengeUtil::updateCurrentLevelFromCookie() {
    // Must come before `day` is renewed, since isOver() compares the old day with the clock.
    if (isOver() || currentLevel == FINISHED) currentLevel = 1;  // that was another day, or another player
    day = LocalTime::now();
    // Looks for the mark of the day just set, so a challenge won earlier today stays won after a
    // restart.
    if (isFinished()) currentLevel = FINISHED;
}

void DailyChallengeUtil::saveLevelToCookie(int level) {
    currentLevel = level;
    if (level < FINISHED) return;
    auto& store = SharedObjectPersist::getInstance();
    store.setData(markKey(), level);
    store.setData(dateKey(), textOf(getDay(), "-"));
}

void DailyChallengeUtil::sendDailyChallengeAnalyticsData(const std::string& type) {
    // After a win the stage is 4, which has no level of its own; clamping reports the third
    // stage's level beside it.
    const int level = getLevels()[size_t(std::clamp(currentLevel, 1, 3) - 1)];
    const auto* const day = weekData[getDay().weekday].name;
    GameRequestController::getInstance().sendDailyChallengeMetric(type, LanguageData::LANGUAGE, day, currentLevel, level);
}
