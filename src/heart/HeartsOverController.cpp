/*
 * Opens a single window that offers the missing lives, and closes it again. The view pointer says
 * whether it is open, so a second call to show it does nothing.
 */
#include "heart/HeartsOverController.h"

#include "data/Screen.h"
#include "data/UserDataController.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "heart/HeartsOverView.h"

void HeartsOverController::loadAndShow() {
    if (view) return;
    // The life that a running level has taken may still come back.
    const bool isPlaying = ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME && !LevelController::getInstance().isLevelEnded;
    // The flag counts as 1: two lives below the maximum during a running level give 1, and one
    // below gives 0, which opens nothing.
    const int missing = UserDataController::MAX_HEARTS - UserDataController::getInstance().model.hearts.amount - isPlaying;
    if (missing > 0) view = make<HeartsOverView>(missing);
}

void HeartsOverController::hide() {
    // The pointer is emptied before the window hides, so a new one can be opened from then on.
    if (const auto open = std::exchange(view, nullptr)) open->hide();
}
