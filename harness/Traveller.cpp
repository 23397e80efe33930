/*
 * Plays on from whatever the screen shows, by looking and touching. travelTo(), returnToMap() and
 * goOn() poll tryToGoOn(), which deals with the topmost thing and returns true, or returns false
 * when it can only wait. isReturning turns the same moves homeward: the windows of levels are
 * closed and not played. look() lets time pass and reports the sight to onSight, so what was seen
 * is mostly looked up again before it is touched. When no move comes in time, or too many come
 * without reaching the goal, giveUp() throws.
 */
#include "harness/Traveller.h"

#include "base/config/GameUtil.h"
#include "base/config/LevelNumber.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "harness/Events.h"
#include "harness/Finger.h"
#include "harness/Sight.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/quest/QuestUtil.h"
#include "meta/social/friend/FacebookConnectView.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/social/ranking/FriendPassPointsView.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionData.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Button.h"
#include "runtime/display/Stage.h"
#include "standin/SystemSheet.h"

namespace {

LevelController& levels() { return LevelController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }

bool isFriendsNewsOpen() {
    return InviteController::getInstance().view || FacebookConnectView::isCreated || FriendPassPointsView::isOpened;
}

bool isInReach(std::string_view name) { return Sight::findInReach(name); }

bool isRewardOnTop() {
    const auto* const button = Sight::findInReach("$play");
    // The level's window has a "$play" too; one with a "$close" beside it is left to that later
    // branch.
    return button && !button->parent()->find("$close");
}

// A window may have gone while the traveller looked at it.
void pressIfInReach(std::string_view name) {
    if (const auto* const button = Sight::findInReach(name)) tap(*button);
}

// Of the topmost window: its prize, its cross, or the only button that it has.
DisplayObject* findWayOut() {
    // The names are tried in this order, so a prize is collected before a cross is tapped.
    if (!Popup::isAnyOpen()) return nullptr;
    for (const auto* const name : {"$collect", "$close", "$button"}) {
        if (auto* const button = Sight::findInReach(name)) return button;
    }
    return nullptr;
}

void leaveWindow() {
    if (const auto* const button = findWayOut()) tap(*button);
}

// Taps its button, or pushes the map towards it.
void goToLevel(SectionsView& map, int level) {
    const Rect area = Stage::get().area;
    const Point middle{area.width / 2, area.height / 2},
        place = MapController::getInstance().screen->sprite->toGlobal(map.getPosition(level));
    const auto section = map.dSection.find(LevelNumber::getSectionID(level));
    const auto* const view = section == map.dSection.end() ? nullptr : section->second->getButton(level);
    // Taps only when the button itself lies on top at its middle; otherwise the map is pushed.
    if (view && Stage::get().objectAt(middleOf(*view->button)) == view->button.get()) return tap(*view->button);
    // Mirrors the level's place at the middle, so the slide covers their distance. On a stage 800
    // wide a level at x 550 gives a slide from 400 to 250. One at 1500 would give -700, which is
    // cut to 0, and later moves do the rest.
    slide(middle, {std::clamp(2 * middle.x - place.x, 0.0, area.width), std::clamp(2 * middle.y - place.y, 0.0, area.height)});
}

}

void Traveller::travelTo(int level) {
    const auto isThere = [&] { return player().maxLevel >= level && levels().detail; };
    // Reckoned once, at the start: from level 3 to level 5 there are 1000 moves, and at least 500
    // when the level is open already.
    const int patience = 500 * std::max(level - player().maxLevel, 1);
    for (int touches = 0; !isThere(); touches++) {
        // The wait ends with each move or on arrival, so its limit is for a single move and
        // `patience` for the whole journey.
        if (touches > patience || !wait([&] { return isThere() || tryToGoOn(); }, 60)) giveUp();
    }
}

void Traveller::returnToMap() {
    isReturning = true;
    double calm = 0;
    const auto isThere = [&] { return calm > 3; };
    const auto tryToReturn = [&] {
        const bool hasTouched = tryToGoOn();
        // Grows by 0.1 at each quiet poll and must pass 3, so the map has to stay free for some
        // thirty polls in a row. A move, or a window that is open or due, starts it from 0, which
        // catches windows that open late.
        calm = !hasTouched && Sight::isMapFree() ? calm + 0.1 : 0;
        return hasTouched || isThere();
    };
    for (int touches = 0; !isThere(); touches++) {
        if (touches > 500 || !wait(tryToReturn, 90)) giveUp();
    }
    isReturning = false;
}

void Traveller::goOn() {
    if (!wait([&] { return tryToGoOn(); }, 60)) giveUp();
}

// What lies on top comes first.
bool Traveller::tryToGoOn() {
    // ownWay() is asked before all the branches and can take the move from them. Their order
    // matters, because several windows share button names: the first that fits gets the move.
    const auto& result = LevelResultController::getInstance();
    const auto& map = SectionController::getInstance().view;
    const auto& bar = UserInterfaceController::getInstance().view;
    if (ownWay()) {
        // Nothing more to do.
    } else if (SystemSheet::current()) {
        // While the sheet is open Sight finds only its two buttons. It has a "$cancel" as well, so
        // it must come before the branch for questions, which would refuse it.
        look("sheet");
        pressIfInReach("$ok");
    } else if (!Stage::get().classic->children().empty() && isInReach("$close")) {
        look("notice");
        pressIfInReach("$close");
    } else if (isInReach("$cancel")) {
        look("question");
        pressIfInReach("$cancel");
    } else if (isRewardOnTop()) {
        look("reward");
        // Asked again because look() let time pass, and by now "$play" may belong to another
        // window.
        if (isRewardOnTop()) pressIfInReach("$play");
    } else if (GameUtil::dailyOpen && isInReach("$button")) {
        look("daily-prize");
        pressIfInReach("$button");
    } else if (QuestUtil::isOpen) {
        look("quests");
        if (QuestUtil::isOpen) leaveWindow();
    } else if (QuestUtil::isTutorial && isInReach("questButton")) {
        look("quest-lesson");
        press("questButton");
    } else if (bar && bar->mobileSettingsSelectButton->parent() && !Sight::isCovered(*bar->mobileSettingsSelectButton)) {
        look("settings");
        tap(*bar->mobileSettingsSelectButton);
    } else if (TransactionController::getInstance().isBusy()) {
        // Touches nothing while a purchase runs; the caller's wait goes on.
        return false;
    } else if (TransactionData::isGoldOpened) {
        look("store");
        if (TransactionData::isGoldOpened) leaveWindow();
        Steps::advance(0.5);
    } else if (HeartsOverController::getInstance().view) {
        look("lives");
        if (HeartsOverController::getInstance().view) leaveWindow();
        // A level can't be played without a life, but the way back to the map needs none.
        if (!isReturning) waitForLife();
    } else if (InboxController::getInstance().view) {
        look("inbox");
        if (InboxController::getInstance().view) press("$send_all");
    } else if (isFriendsNewsOpen()) {
        look("friends");
        if (isFriendsNewsOpen()) leaveWindow();
        Steps::advance(0.5);
    } else if (result.continueView) {
        look("continue", 2.5);
        pressIfInReach("$end");
    } else if (result.view) {
        look("result", 6);
        // Trying again would lead away from the map, so on the way back a lost level is closed.
        const auto* const afterLoss = isReturning ? "LevelResultClose.png" : "LevelResultTryAgain.png";
        pressIfInReach(levels().currLevelModel->wasLost ? afterLoss : "LevelResultContinue.png");
    } else if (Events::findWayOut()) {
        look("event");
        if (const auto* const button = Events::findWayOut()) tap(*button);
    } else if (levels().detail && isInReach("$play") && !isReturning) {
        look("window");
        // On the way back this branch is skipped, and the one for other windows closes the level's
        // window.
        if (auto* const booster = takesBoosters ? findButton("$booster_button_1") : nullptr) {
            tap(*booster);
            look("booster", 0.5);
            // Once "$play" is out of reach after the tap, no booster is tried again, and the press
            // below finds nothing to tap.
            takesBoosters = isInReach("$play");  // else the game asks for gold
        }
        pressIfInReach("$play");
        // Gives the window time to go, or the next move could take it for a new one.
        wait([] { return !levels().detail; }, 2);
    } else if (findWayOut()) {
        look("other");
        leaveWindow();
    } else if (levels().view) {
        // Has no test of isReturning: a level that is open is played to its end on the way back
        // too. A false leaves `waited` as it is, since tryToPlay() counts with it.
        if (!tryToPlay()) return false;
    } else if (map && !isReturning && ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP && (waited += 0.1) > 6) {
        // Reached after some sixty polls on the map with nothing else to do, because `waited`
        // grows by 0.1 in the condition above.
        look("map", 0);  // and no window has opened by itself
        goToLevel(*map, SectionsView::openLevel());
    } else {
        return false;
    }
    // Any move starts the count of idle polls again, for the map and for the advice in
    // tryToPlay().
    waited = 0;
    Steps::advance(0.1);
    return true;
}

bool Traveller::tryToPlay() {
    const auto& lesson = TutorialController::getInstance().level;
    // The result or a window is about to take over, so the board is left alone.
    if (levels().isLevelEnded || Popup::isAnyOpen()) return false;
    if (PowersController::getInstance().isAiming()) {
        look("power");
        // A power that is being taught is accepted, any other one is cancelled.
        const auto* const button =
            Sight::findInReach(!PowersController::getInstance().taught.empty() ? "mcPowerOkButton" : "mcPowerCancelButton");
        if (button) tap(*button);
        wait([] { return !PowersController::getInstance().isAiming(); }, 5);
    } else if (lesson && lesson->way.empty() && !lesson->isBoardFree) {
        // Leaves the advice up for some sixty polls before a tap sends it away.
        if ((waited += 0.1) < 6) return false;
        look("advice", 0);  // that any touch ends
        tap(*Stage::get().gpu);
    } else if (lesson || GpuGlobal::CONTAINER->touchable) {
        // A lesson is reported at each word, a plain board only before its first.
        if (lesson || levels().currLevelModel->usedWords.empty()) look(lesson ? "lesson" : "board");
        // A robot keeps the dictionary that it was made with, so a change of language needs a new
        // one. exchange() returns the language of the last word and stores the present one.
        if (std::exchange(language, LanguageData::LANGUAGE) != LanguageData::LANGUAGE) robot.emplace(skill).dice = Random::rules();
        robot->pace = 0.15;
        if (!robot->playWord()) throw std::runtime_error(Text::join("no word left in level ", levels().currentLevelID));
    } else {
        return false;
    }
    return true;
}

void Traveller::look(std::string_view sight, double seconds) {
    Steps::advance(seconds);
    // Level 12 with its result gives "12-result". The text is kept because giveUp() names the last
    // sight.
    onSight(lastSight = Text::join(levels().currentLevelID, "-", sight));
}

void Traveller::waitForLife() {
    // Lives come back by stepped time, so this may let up to an hour of it pass.
    if (!wait([] { return player().hearts.amount > 0; }, 3600)) throw std::runtime_error("no life comes back");
}

// Names what a reader of a failed run needs: the last sight, the screen, whether the map is
// locked, and the buttons that have names, as in "$close(covered)" when something else lies at the
// middle.
void Traveller::giveUp() const {
    std::string buttons;
    for (const auto* const button : allButtons()) {
        if (!button->name.empty())
            buttons += Text::join(" ", button->name, Stage::get().objectAt(middleOf(*button)) == button ? "" : "(covered)");
    }
    throw std::runtime_error(Text::join("no way on after ", lastSight, " on the screen ", ScreenManager::getInstance().getCurrentScreenId(),
                                        MobileMapScreen::isEnable ? "" : ", locked", "; buttons:", buttons));
}
