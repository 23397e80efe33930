#include "game/level/result/LevelResultController.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "runtime/time/Calls.h"

std::function<void()> LevelResultController::createContinue = [] { LevelController::getInstance().continueGame(false); };

void LevelResultController::init(const Ref<LevelModel>& ended) {
    level = ended;
    delayedCall(1, {this, &LevelResultController::showMessage});
}

void LevelResultController::showMessage() {
    auto& controller = LevelController::getInstance();
    if (level->goalsAchieved()) {
        constexpr double BANNER = 3.8;
        if (controller.view) delayedCall(BANNER, {controller.view, &LevelView::checkExtra});
        return;
    }
    controller.destroy();
    delayedCall(2, {this, &LevelResultController::showResult});
}

void LevelResultController::showResult() {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    level->wasLost = !level->goalsAchieved();
    if (!level->wasLost) level->refreshMaxPoints(level->currentPoints);
}
