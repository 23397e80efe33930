/*
 * Works out the terms of a continue offer: what it gives, what it costs and the words for what is
 * still missing. The price depends on the test group and on how many offers were counted before in
 * cont, unless a watched video makes it free. That video is remembered in States and not in
 * memory, so it survives until an offer takes it.
 */
#include "game/level/result/LevelResultContinueData.h"

#include <algorithm>
#include <array>

#include "base/config/ABTestController.h"
#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "engine/storage/States.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/core/Text.h"

constexpr auto WATCHED_VIDEO = "runemeadow_watched_video";

int LevelResultContinueData::getGain(const LevelModel& level) {
    // A level that began with 2 moves gives 2, one with 20 gives 3, and one with 0 still gives 1.
    return level.challengeType == LevelChallengeType::TIME ? SECONDS : std::clamp(level.challengeValue, 1, MOVES);
}

void LevelResultContinueData::setWatchedVideo() { States::setData(WATCHED_VIDEO, true); }

bool LevelResultContinueData::getWatched() {
    if (!States::getData(WATCHED_VIDEO).toBool()) return false;
    // Cleared as it is read, so one video pays for one offer. Asking merely to look would lose it.
    States::setData(WATCHED_VIDEO, false);
    return true;
}

int LevelResultContinueData::getCostValue(bool canBeZero) {
    // With canBeZero false the video is not even read, and stays for a later offer.
    if (canBeZero && getWatched()) return 0;
    static constexpr struct {
        std::string_view group;
        std::array<int, 3> prices;
    } LADDERS[] = {
        {"B", {500, 700, 900}}, {"C", {500, 800, 1110}}, {"D", {500, 900, 1300}}, {"E", {500, 1000, 1500}},
        {"F", {400, 500, 600}}, {"G", {400, 600, 800}},  {"H", {400, 800, 1200}}, {"", {500, 600, 700}},
    };
    const auto group = ABTestController::getInstance().getTestGroup("continue_prices");
    // The entry with the empty group must stay last: it ends the search and holds the prices for a
    // group that is not listed.
    const auto* ladder = std::begin(LADDERS);
    while (!ladder->group.empty() && ladder->group != group) ladder++;
    // In group B the offers cost 500, 700 and then 900, however many follow.
    return ladder->prices[size_t(std::min(cont, 2))];
}

bool LevelResultContinueData::isSoClose(const LevelModel& level) {
    using Type = LevelGoalType;
    static const std::map<std::string_view, int> MOST_MISSING = {{Type::CHARS, 4},   {Type::VOGAL, 4},     {Type::CONSONANT, 4},
                                                                 {Type::MUTATOR, 4}, {Type::BOXES, 2},     {Type::WORDS, 2},
                                                                 {Type::MOSS, 2},    {Type::MOSS_OVER, 2}, {Type::HOLES, 1}};
    if (!LevelMode::tellsNearWin() || level.vGoals.size() != 1) return false;
    const auto& goal = level.vGoals.front();
    const auto most = MOST_MISSING.find(goal.type);
    // With 20 letters to collect, 16 are near enough and 15 are not. A type that is missing from
    // the table never counts as near.
    return most != MOST_MISSING.end() && goal.amount - goal.current <= most->second;
}

std::string LevelResultContinueData::getSoCloseText() { return LanguageData::localize(LanguageKey::SO_CLOSE); }

static std::string getName(const LevelGoalModel& goal, int wordSize, bool isOne) {
    // A zero letter means that the goal is for a kind of thing, not for one given letter.
    if (!goal.letter) return LevelGoalType::getTextByType(goal.type, wordSize, isOne);
    return Text::replace(LanguageData::localize(isOne ? LanguageKey::LETTER_X : LanguageKey::LETTERS_X), "[letter]", {&goal.letter, 1});
}

// All that is missing, since the player pays for it.
std::string LevelResultContinueData::getMessageByLevel(const LevelModel& level) {
    std::string missing;
    int sum = 0;
    for (const auto& goal : level.vGoals) {
        const int left = goal.amount - goal.current;
        if (left <= 0) continue;
        // The sum is above 0 only after a goal has been written, so finished goals leave no stray
        // "and".
        if (sum > 0) missing += Text::join(" ", LevelGoalUtil::getAndText(), " ");
        missing += Text::join(left, " ", getName(goal, level.wordSize, left == 1));
        sum += left;
    }
    // The singular needs one thing missing in all: two goals with one left each make 2 and take
    // the plural.
    const auto key = sum == 1 ? LanguageKey::YOU_HAVE_ONLY_ONE_GOAL_LEFT : LanguageKey::YOU_HAVE_ONLY_X_GOALS_LEFT;
    return Text::replace(Text::replace(LanguageData::localize(key), "<br> ", ""), "[amount] [goal]", missing);
}
