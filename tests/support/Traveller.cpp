/*
 * Plays the game by looking at what is there and doing what comes next. tryToGoOn() makes one
 * step, or returns false when there is nothing to do yet, and travelTo() and goOn() repeat it
 * through wait() while time passes. A running level goes to tryToPlay(), where the robot plays a
 * word at a time. Sights met on the way are reported through onSight, and `waited` counts tries in
 * which nothing happened.
 */
#include "tests/support/Traveller.h"

#include "data/Screen.h"
#include "data/UserDataController.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "heart/HeartsOverController.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionController.h"
#include "map/section/SectionsView.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "tests/support/Finger.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }

}

void Traveller::travelTo(int level) {
    // The journey ends at a level's open window, before that level is played.
    const auto isThere = [&] { return player().maxLevel >= level && levels().detail; };
    while (!isThere()) {
        // A step ends this wait too, so the sixty seconds hold for each step and not for the whole
        // journey.
        if (!wait([&] { return isThere() || tryToGoOn(); }, 60))
            throw std::runtime_error(Text::join("no way on in level ", player().maxLevel));
    }
}

void Traveller::goOn() {
    if (!wait([&] { return tryToGoOn(); }, 60)) throw std::runtime_error(Text::join("no way on in level ", player().maxLevel));
}

// What lies on top comes first.
bool Traveller::tryToGoOn() {
    const auto& result = LevelResultController::getInstance();
    const auto& map = SectionController::getInstance().view;
    if (HeartsOverController::getInstance().view) {
        look("lives");
        press("$close");
        waitForLife();
    } else if (result.continueView) {
        look("continue", 2.5);
        press("$end");
    } else if (result.view) {
        look("result", 6);
        press(levels().currLevelModel->wasLost ? "LevelResultTryAgain.png" : "LevelResultContinue.png");
    } else if (levels().detail) {
        look("window");
        if (auto* const booster = takesBoosters ? findButton("$booster_button_1") : nullptr) {
            tap(*booster);
            look("booster", 0.5);
        }
        press("$play");
        // Lets the window go first, or the next try would find it and press again.
        wait([] { return !levels().detail; }, 2);
    } else if (levels().view) {
        // Returning here leaves `waited` as it is, so that tryToPlay() can count over several
        // tries.
        if (!tryToPlay()) return false;
    } else if (map && ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP && (waited += 0.1) > 6) {
        look("map", 0);  // and no window has opened by itself
        const int level = SectionsView::openLevel();
        // A section holds ten levels: level 10 gives (10 + 9) / 10 = 1, level 11 gives 2.
        tap(*map->dSection.at((level + 9) / 10)->getButton(level)->button);
    } else {
        return false;
    }
    waited = 0;
    Steps::advance(0.1);
    return true;
}

// Returns false while the board isn't ready, and throws when the robot finds no word.
bool Traveller::tryToPlay() {
    const auto& lesson = TutorialController::getInstance().level;
    if (levels().isLevelEnded) return false;
    if (PowersController::getInstance().isAiming()) {
        look("power");
        press("mcPowerOkButton");
        wait([] { return !PowersController::getInstance().isAiming(); }, 5);
    } else if (lesson && lesson->way.empty() && !lesson->isBoardFree) {
        // Each try adds a tenth, so the advice stays for about sixty tries before the tap.
        if ((waited += 0.1) < 6) return false;
        look("advice", 0);  // that any touch ends
        tap(*Stage::get().gpu);
    } else if (lesson || MobileMapScreen::isEnable) {
        // A lesson is reported at every word, a plain board only while no word has been used.
        if (lesson || levels().currLevelModel->usedWords.empty()) look(lesson ? "lesson" : "board");
        if (!robot) robot.emplace(skill);
        if (!robot->playWord()) throw std::runtime_error(Text::join("no word left in level ", levels().currentLevelID));
    } else {
        return false;
    }
    return true;
}

// Time passes before the report, not after it. With level 7 and the sight "board" the name is
// 7-board.
void Traveller::look(std::string_view sight, double seconds) {
    Steps::advance(seconds);
    onSight(Text::join(levels().currentLevelID, "-", sight));
}

void Traveller::waitForLife() {
    if (!wait([] { return player().hearts.amount > 0; }, 3600)) throw std::runtime_error("no life comes back");
}
