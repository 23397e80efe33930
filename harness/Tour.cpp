/*
 * Opens a level's window from the map, lets the traveller play until the result shows, then closes
 * the result and waits for the map.
 */
#include "harness/Tour.h"

#include "base/player/UserDataController.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "harness/Finger.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

bool Tour::play(int level) {
    auto& levels = LevelController::getInstance();
    traveller.returnToMap();  // which has opened the next level's window, or an offer
    auto& player = UserDataController::getInstance();
    // Keeps a long tour from running out of hearts.
    if (player.model.hearts.amount < 2) player.changeHeartsAmount(3);

    levels.showDetail(std::to_string(level));
    if (!levels.detail) throw std::runtime_error(Text::join("level ", level, " has no window"));
    const auto& result = LevelResultController::getInstance();
    while (!result.view) {
        traveller.goOn();
        // Returns at once while the level runs. After its end this waits for the offer to
        // continue, which the next goOn() answers, or for the result, which ends the loop.
        if (!wait([&] { return !levels.isLevelEnded || result.continueView || result.view; }, 120))
            throw std::runtime_error(Text::join("level ", level, " has no result"));
    }
    Steps::advance(5);
    // A won level and a lost one have different buttons, so the outcome is read first.
    const bool isWon = !levels.currLevelModel->wasLost;
    press(isWon ? "LevelResultContinue.png" : "LevelResultClose.png");
    if (!wait([] { return ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP; }))
        throw std::runtime_error(Text::join("no way back from level ", level));
    Steps::advance(3);
    return isWon;
}
