/*
 * Leads the endless challenge from its window to a level and back. The runs live in the model, and
 * the current one is reached through getRun. After a level, onLevelWon books a win in the run, and
 * showResult opens the window again. The window copies its figures from the run when it is made,
 * so a win must be booked before that.
 */
#include "meta/mode/endless/VirividChallengeController.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/config/Movies.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/sound/SoundController.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/endless/VirividChallengeDetailView.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/ranking/RankingController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

void VirividChallengeController::setData(const Value& data) {
    model.deserialize(data);
    model.currentType = LevelGoalType::CHARS;
    model.currentChallenge = model.getChallengeByGoalType(model.currentType);
    // Called for its effect: a list without a run for letters gets a new one here.
    getRun();
}

VirividChallengeModel& VirividChallengeController::getRun() {
    // addGoalType also points currentChallenge at the new run, so the next line always has one to
    // return.
    if (!model.currentChallenge) model.addGoalType(std::string(LevelGoalType::CHARS));
    return *model.currentChallenge;
}

// Without its background, a picture of the map stands behind the board.
void VirividChallengeController::enter() {
    const auto showScreen = [](const std::string&) {
        LevelMode::enter(LevelMode::endless);
        ModeUtil::showGameScreen();
    };
    // The same function is given for both outcomes, so the screen opens even if the movie can't be
    // loaded.
    Movies::load(SideModes::BACKGROUND_MOVIE, SideModes::BACKGROUND_MOVIE, {this, showScreen}, {this, showScreen}, true);
}

void VirividChallengeController::showDetail() {
    if (detail) return;
    LevelMode::enter(LevelMode::endless);
    LevelResultController::getInstance().destroyResult();
    detail = make<VirividChallengeDetailView>(getRun());
    // With letters as the goal the key is endless_chars. The panel is made in the window's build,
    // which must have run by now.
    RankingController::getInstance().loadAndShowRankinByLevelID(Text::join(id, "_", getRun().goalType), detail->ranking);
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    SoundController::getInstance().stopMusic();
}

void VirividChallengeController::hideDetail() {
    if (!detail) return;
    // The reference is emptied before the window hides, so showDetail can open a new one while the
    // old one is still closing.
    std::exchange(detail, nullptr)->hide();
    RankingController::getInstance().destroy();
}

void VirividChallengeController::showResult(const LevelModel& level) {
    // Set back first, so that the window already shows level 1 of the new run.
    if (level.wasLost) getRun().reset();
    showDetail();
}

// When the last word has scored and left its coloured tile.
void VirividChallengeController::onLevelWon(const LevelModel& level) {
    // The reference keeps the level alive through the delay. Its points are read only then, so
    // those scored in the meantime count too.
    const auto record = [this, won = refTo(&level)] {
        getRun().winLevel(won->currentPoints, won->challengeCurrentValue);
        FacebookRequestController::getInstance().sendAppEvent(FacebookData::WIN_DAILY_CHALLENGE);
    };
    delayedCall(2, {this, record});
}
