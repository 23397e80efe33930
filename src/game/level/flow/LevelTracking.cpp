/*
 * Turns the steps of a level attempt into events for several analytics and social services.
 * Labelled actions go through trackAction(), while progression and resource events name the level
 * by getName(). Creating a level also gets it an instance id, made locally at once or sent by the
 * server later through a callback. That id and the mark of the first touch are all that is written
 * to the level here.
 */
#include "game/level/flow/LevelTracking.h"

#include "base/analytics/AnalyticsUtil.h"
#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/GameState.h"
#include "base/config/LevelMode.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/LogController.h"
#include "base/player/UserDataController.h"
#include "engine/device/SessionController.h"
#include "engine/util/DateUtil.h"
#include "engine/util/NumberUtil.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/SocialNetworkController.h"

namespace {

constexpr int LAST_TUTORIAL_LEVEL = 6;

GameAnalyticsController& analytics() { return GameAnalyticsController::getInstance(); }

// An endless level goes by the best level of its run.
int getTrackedNumber(const LevelModel& level) {
    return LevelMode::is(LevelMode::endless) ? VirividChallengeController::getInstance().getRun().maxLevel : level.number;
}

std::string getNumber(const LevelModel& level) { return NumberUtil::getTextByNumber(getTrackedNumber(level), 100); }
std::string getName(const LevelModel& level) { return "Level_" + getNumber(level); }

// Words mode sends the bare prefix without a number; versus and all other modes append the tracked
// one.
std::string getInstanceType(const LevelModel& level) {
    if (LevelMode::is(LevelMode::words)) return "CHALLENGE_";
    return (LevelMode::is(LevelMode::versus) ? "VERSUS_" : "LEVEL_") + getNumber(level);
}

void trackAction(const LevelModel& level, std::string_view label) {
    // A level without an id goes by its tracked number, so the action still tells which level it
    // was.
    const auto id = level.id.empty() ? std::to_string(getTrackedNumber(level)) : level.id;
    AnalyticsUtil::trackEventAction(Text::join(AnalyticsUtil::getMaxLevel(), "level_", id), label);
}

// Each is told once, when the player's highest level is the one beside it.
void trackFirstTimes(std::initializer_list<std::pair<int, std::string_view>> events) {
    for (const auto& [maxLevel, event] : events) {
        // Equality, not "at least": a player whose highest level is already 3 no longer matches a
        // pair with 2.
        if (UserDataController::getInstance().model.maxLevel == maxLevel) AppsFlyerController::getInstance().trackEvent(event, "", true);
    }
}

void trackLevelBegin(LevelModel& level, const std::string& instanceId) {
    // An empty id is neither stored nor reported, so the level keeps the id it had.
    if (instanceId.empty()) return;
    level.levelInstanceId = instanceId;
    trackAction(level, Text::join("init_", level.challengeValue));
}

void generateInstance(LevelModel& level) {
    static int attempts = 0;  // a reply that comes after the next one has begun is of no use
    // Counted before the choice below, so a local attempt also outdates a pending request. If
    // attempt 1 is answered when attempts is 2, the reply is dropped.
    const int attempt = ++attempts;
    const bool asksServer = RankingGlobal::hasFacebookData && !GameState::isLocalTest() && !GameState::isReplay();
    // Here the "init_" action goes out before the "start_" of trackLevelCreated(); with a server
    // reply it can come after it.
    if (!asksServer) return trackLevelBegin(level, SessionController::getInstance().getLocalInstanceId());
    const auto type = getInstanceType(level);
    const auto onReply = [&level, attempt](const Value& reply) {
        if (attempt == attempts) trackLevelBegin(level, reply["instance_id"].toText());
    };
    GameRequestController::getInstance().generateInstance(type, {&level, onReply});
}

}

void LevelTracking::trackLevelCreated(LevelModel& level) {
    // A replay skips this service only; the "start_" action below is sent all the same.
    if (!GameState::isReplay()) MixpanelController::getInstance().startLevel(describe(level));
    generateInstance(level);
    trackAction(level, Text::join("start_", level.challengeValue));
}

void LevelTracking::trackLevelStart(const LevelModel& level) {
    const auto text = Text::join("ID: ", level.id, " At: ", engine::DateUtil::dateToString(Steps::date()));
    GameRequestController::getInstance().syncMetricsLastTimeEnteredLevel(text);
    if (!GameState::isReplay()) analytics().trackProgressionEvent("Start", getName(level));
    trackFirstTimes({{2, AppsFlyerEventData::LEVEL_002_START}, {21, AppsFlyerEventData::LEVEL_021_UNLOCK}});
    UserDataController::getInstance().saveLastAction(level.number, UserLastAction::START);
}

void LevelTracking::trackTouch(LevelModel& level) {
    // The exchange sets the flag and returns its old value, so only the first touch is reported
    // until something clears wasTouched.
    if (!std::exchange(level.wasTouched, true)) trackAction(level, "first_interaction");
}

void LevelTracking::trackButton(const LevelModel& level, std::string_view button) {
    trackAction(level, Text::join(button, "_", UserDataController::getInstance().model.hearts.amount, "_energy"));
}

void LevelTracking::trackPlays(const LevelModel& level) {
    // A level against time always reports "play_0", whatever its clock shows; others report their
    // current value, such as "play_12".
    trackAction(level, Text::join("play_", level.challengeType == LevelChallengeType::TIME ? 0 : level.challengeCurrentValue));
}

void LevelTracking::trackContinue(const LevelModel& level, std::string_view reason, int price) {
    analytics().trackResourceEvent(price, "Sink", "GoldBars", reason, getName(level));
    // A free continue is still recorded above with price 0, but doesn't count as a used continue
    // here.
    if (price > 0) FacebookRequestController::getInstance().sendAppEvent(FacebookData::CONTINUE_USED, level.id);
}

void LevelTracking::trackLevelWin(const LevelModel& level) {
    analytics().trackProgressionEvent("Complete", getName(level), level.currentPoints);
    // Unlike in trackPlays(), a level against time sends its current value too.
    trackAction(level, Text::join("win_", level.challengeCurrentValue));
    auto& network = SocialNetworkController::getInstance();
    network.trackLevelComplete(level.id, level.currentPoints);
    FacebookRequestController::getInstance().sendCompletedLevel(level.id);
    if (level.number == LAST_TUTORIAL_LEVEL) {
        network.trackTutorialComplete();
        FacebookRequestController::getInstance().sendTutorialComplete();
    }
    // Each pair holds the level after the completed one: level 6 is told at 7. The player's
    // highest level must therefore be raised before this runs.
    trackFirstTimes({{2, AppsFlyerEventData::LEVEL_001_COMPLETE},
                     {7, AppsFlyerEventData::LEVEL_006_COMPLETE},
                     {11, AppsFlyerEventData::LEVEL_010_COMPLETE},
                     {21, AppsFlyerEventData::LEVEL_020_COMPLETE}});
}

void LevelTracking::trackLevelLost(const LevelModel& level) {
    // Needs at least one goal, as front() of an empty list is undefined. Only the first goal is
    // told: 3 out of 10 gives "lost_at_3_of_10".
    const auto& goal = level.vGoals.front();
    trackAction(level, Text::join("lost_at_", goal.current, "_of_", goal.amount));
    analytics().trackProgressionEvent("Fail", getName(level), level.currentPoints);
}

// Counts as "Fail" like a loss, but without points and without a "lost_at_" action.
void LevelTracking::trackLevelQuit(const LevelModel& level) { analytics().trackProgressionEvent("Fail", getName(level)); }

void LevelTracking::logEnd(std::string_view outcome, const LevelModel& level) {
    // Nothing is put between outcome and number, so the outcome must bring its own trailing space.
    LogController::getInstance().sendLog(Text::join(outcome, level.number, " com ", level.getGoalProgressString()));
}

TrackedLevel LevelTracking::describe(const LevelModel& level) {
    // The goals start empty and are filled below in the level's own order, as copies of their
    // progress at this moment.
    TrackedLevel tracked{level.number, level.maxStars, level.maxPoints, level.wordSize, {}};
    for (const auto& goal : level.vGoals) tracked.goals.push_back({goal.type, goal.current, goal.amount});
    return tracked;
}
