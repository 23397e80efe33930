/*
 * Answers the level flow by looking up LevelMode::current() anew at each call and handing the work
 * to that mode's controller. It keeps no state itself: what must last from one call to the next
 * lies in the controllers and in the flags of DailyChallengeUtil. A lost daily level depends on
 * the order: onLevelLost decides whether there can be an offer, askAgain reads that decision, and
 * leaveLostLevel gives the stage up. The words mode likewise notes its reward at the win and pays
 * it in onMapShown.
 */
#include "meta/mode/SideModes.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultController.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/mode/daily/DailyChallengeView.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/mode/season/ChristmasEventLevelLoader.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "runtime/core/Text.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
DailyChallengeController& dailyChallenge() { return DailyChallengeController::getInstance(); }
VirividChallengeController& endlessChallenge() { return VirividChallengeController::getInstance(); }
ChristmasEventController& season() { return ChristmasEventController::getInstance(); }

// The level numbered LEVEL_OFFSET + 3 is the season's level 3.
int getSeasonNumber(const LevelModel& level) { return level.number - ChristmasEventController::LEVEL_OFFSET; }

}

bool SideModes::showLobby() {
    switch (LevelMode::current()) {
        case LevelMode::daily: dailyChallenge().loadAndShow(); return true;
        // True is returned at once, although the window comes 0.4 seconds later: the caller must
        // not start a level in between.
        case LevelMode::endless: delayedCall(0.4, {&endlessChallenge(), &VirividChallengeController::showDetail}); return true;
        default: return false;
    }
}

void SideModes::closeLobby() {
    // Neither line asks for the mode, so the windows also go when the mode has changed since they
    // were opened.
    if (const auto window = dailyChallenge().view) window->destroy();
    endlessChallenge().hideDetail();
}

std::string SideModes::getBackgroundMovie(const LevelModel* level) {
    switch (LevelMode::current()) {
        case LevelMode::words:
        case LevelMode::endless: return std::string(BACKGROUND_MOVIE);
        // Without a level yet, the season shows the background of its first one.
        case LevelMode::season: return ChristmasEventLevelLoader::getBackground(level ? getSeasonNumber(*level) : 1);
        default: return "";
    }
}

void SideModes::onWordPlayed(const std::string& word) {
    if (LevelMode::is(LevelMode::words)) VirividChallengeUtil::isValidWord(word);
}

void SideModes::onLevelWon(const LevelModel& level) {
    switch (LevelMode::current()) {
        case LevelMode::daily: dailyChallenge().winStage(); break;
        case LevelMode::words: VirividChallengeUtil::oweReward(); break;
        case LevelMode::season: season().saveLevel(getSeasonNumber(level), false); break;
        case LevelMode::endless: endlessChallenge().onLevelWon(level); break;
        default: break;
    }
}

void SideModes::onLevelLost() {
    if (!LevelMode::is(LevelMode::daily)) return;
    // A loss in stage 1 sets this to false, so askAgain makes no offer; from stage 2 on it is
    // true. It has to be set before askAgain is called.
    DailyChallengeUtil::shouldCreateContinue = DailyChallengeUtil::currentLevel > 1;
    DailyChallengeUtil::sendDailyChallengeAnalyticsData("CHALLENGE_LOSE");
}

bool SideModes::askAgain() {
    if (!LevelMode::is(LevelMode::daily) || !DailyChallengeUtil::shouldCreateContinue) return false;
    DailyChallengeUtil::cameFromDailyChallengeContinue = true;
    const CallbackWith<bool> onAnswer{&levels(), &LevelController::continueGame};
    LevelResultController::getInstance().createContinue(onAnswer, LevelResultContinueData::getCostValue(), true);
    return true;
}

bool SideModes::leaveLostLevel() {
    switch (LevelMode::current()) {
        case LevelMode::daily: dailyChallenge().giveUpStage(); return true;
        case LevelMode::versus:
            // The level goes first and the music stops with it; the map follows one second later.
            // True tells the caller that the way on is already arranged.
            levels().destroy();
            SoundController::getInstance().stopMusic();
            delayedCall(1, {&levels(), ModeUtil::showMap});
            return true;
        default: return false;
    }
}

void SideModes::showOwnResult(const LevelModel& level) {
    switch (LevelMode::current()) {
        case LevelMode::daily: return dailyChallenge().loadAndShow();
        case LevelMode::versus: return VersusController::getInstance().showResult(level.currentPoints);
        case LevelMode::endless: return endlessChallenge().showResult(level);
        default: return ModeUtil::showMap();
    }
}

// The season's levels have numbers beyond its first, and endless ones count downwards.
int SideModes::getShownNumber(const LevelModel& level) {
    // An endless level numbered -12 is shown as 12, and the season's LEVEL_OFFSET + 7 as 7.
    return LevelMode::is(LevelMode::season) ? getSeasonNumber(level) : std::abs(level.number);
}

std::string SideModes::getResultTitle(const LevelModel& level) {
    if (LevelMode::is(LevelMode::words)) return LanguageData::localize(LanguageKey::WORD_OF_THE_DAY);
    return Text::join(LanguageData::localize(LanguageKey::STAGE), " ", getShownNumber(level));
}

void SideModes::leaveResult(const Callback& toMap) {
    // The season gets the callback to call in its own time; every other mode lets the player go at
    // once.
    if (LevelMode::is(LevelMode::season)) return season().afterSave(toMap);
    toMap();
}

void SideModes::onMapShown() {
    levels().model.dropSideLevels();
    VirividChallengeUtil::payReward();
    const auto mode = LevelMode::current();
    // The two calls above run in every mode; from here on it concerns just the modes that end with
    // the map's return.
    if (mode != LevelMode::daily && mode != LevelMode::versus) return;
    // The map's own start still sees where the player comes from.
    const auto leave = [mode] {
        // Asked again after the delay: if the player has entered another mode within that tenth of
        // a second, it stays. Entering the same mode again could not be told apart, which is why
        // the daily button ignores clicks while its mode still lasts.
        if (LevelMode::is(mode)) LevelMode::enter(LevelMode::map);
    };
    delayedCall(0.1, {&levels(), leave});
}

std::string SideModes::getPurchaseContext() {
    switch (LevelMode::current()) {
        case LevelMode::versus: return "versus_challenge_";
        case LevelMode::words: return VirividChallengeUtil::getPurchaseContext();
        case LevelMode::endless: {
            const auto& run = endlessChallenge().getRun();
            // For a goal type "x" at level 12 this gives "_endless_x_12".
            return Text::join("_endless_", run.goalType, "_", run.currentLevel);
        }
        default: return "";
    }
}
