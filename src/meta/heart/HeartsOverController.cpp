#include "meta/heart/HeartsOverController.h"

#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "meta/heart/HeartsOverView.h"

void HeartsOverController::loadAndShow() {
    if (view) return;
    // The life that a running level has taken may still come back.
    const int lives = UserDataController::getInstance().model.hearts.amount + LevelController::getInstance().holdsLife;
    const int missing = UserDataController::MAX_HEARTS - lives;
    if (missing > 0) view = make<HeartsOverView>(missing);
}

void HeartsOverController::hide() {
    if (const auto open = std::exchange(view, nullptr)) open->hide();
}
