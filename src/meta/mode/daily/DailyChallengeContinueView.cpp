/*
 * Lays the daily challenge's clip over the ordinary offer to continue a level, and leaves the rest
 * of the offer to the base class. The base gets the level with its bomb flag already cleared.
 */
#include "meta/mode/daily/DailyChallengeContinueView.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/language/LanguageData.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/daily/DailyChallengeArt.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Point PLACE = {50, 86};   // in the window
constexpr Point MASCOT = {7, 28};   // from where it is drawn
constexpr int MARKER_AT_STAKE = 4;  // its frame

// This offer is always one of moves.
Ref<LevelModel> withoutBomb(Ref<LevelModel> level) {
    // This changes the shared level itself, not a copy, so the flag stays cleared after the window
    // has gone.
    level->bombExploded = false;
    return level;
}

}

DailyChallengeContinueView::DailyChallengeContinueView(const Ref<LevelModel>& level, CallbackWith<bool> callback)
    : LevelResultContinueView(withoutBomb(level), std::move(callback)), daily(ClipLibrary::app().create("mcDailyChallengeRuzuContinue")) {}

void DailyChallengeContinueView::createExtraStuff() {
    content->child("$message").visible = false;
    content->text("$level").setText(LanguageData::localize(LanguageKey::DAILY_CHALLENGE_CONTINUE_TITLE));
    daily->text("$description").setText(LanguageData::localize(LanguageKey::DAILY_CHALLENGE_CONTINUE_DESCRIPTION));
    DailyChallengeArt::showStages(*daily, MARKER_AT_STAKE);
    daily->clip("$ruzu").goToAndStop(DailyChallengeUtil::getFrameByCurrentDay());
    // Hidden, it still gives createRuzuAnim the place for the moving one.
    daily->child("$ruzu").visible = false;  // it moves
    daily->x = PLACE.x;
    daily->y = PLACE.y;
    content->addChild(daily);
}

void DailyChallengeContinueView::createRuzuAnim() {
    auto& mascot = daily->clip("$ruzu");
    // The mascot's place counts from the daily clip, so the clip's own place is added: a mascot at
    // x 10 is animated at 50 + 10 + 7 = 67.
    addAnimation(mascot.clip("$ruzu"), {PLACE.x + mascot.x + MASCOT.x, PLACE.y + mascot.y + MASCOT.y});
}

void DailyChallengeContinueView::onClickEnd() {
    // Cleared first, so that whatever the base class sets off already finds it false.
    DailyChallengeUtil::shouldCreateContinue = false;
    LevelResultContinueView::onClickEnd();
}
