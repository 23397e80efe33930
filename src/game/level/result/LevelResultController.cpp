#include "game/level/result/LevelResultController.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/LevelView.h"
#include "game/level/display/LevelResultWinView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelGlobal.h"
#include "runtime/time/Calls.h"

std::function<void()> LevelResultController::createContinue = [] { LevelController::getInstance().continueGame(false); };

void LevelResultController::init(const Ref<LevelModel>& ended) {
    level = ended;
    delayedCall(1, {this, &LevelResultController::showMessage});
}

void LevelResultController::showMessage() {
    if (level->goalsAchieved()) {
        make<LevelResultWinView>(Callback{this, &LevelResultController::onWinShown});
    } else {
        leaveBoard();
    }
}

void LevelResultController::onWinShown() {
    const auto& controller = LevelController::getInstance();
    const bool hasBonus = !controller.isEndless && !LevelGlobal::isDailyChallenge && !LevelGlobal::isVersus;
    if (hasBonus && controller.view) {
        controller.view->checkExtra();
    } else {
        leaveBoard();
    }
}

void LevelResultController::leaveBoard() {
    LevelController::getInstance().destroy();
    delayedCall(2, {this, &LevelResultController::showResult});
}

void LevelResultController::showResult() {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    level->wasLost = !level->goalsAchieved();
    if (!level->wasLost) level->refreshMaxPoints(level->currentPoints);
}
