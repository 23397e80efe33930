/*
 * Builds the map's layers, puts buttons above them and takes it all down again, while two locks
 * decide whether any of it reacts. show() makes the containers first, since buttons and callbacks
 * hang on `content`, and calls enable() after the daily button exists, so that applyLocks()
 * reaches it. The locks and two of the buttons are static, so the locks can change without a
 * screen at hand.
 */
#include "meta/map/MobileMapScreen.h"

#include "base/config/Games.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/daily/DailyChallengeButton.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/quest/QuestButton.h"
#include "meta/quest/QuestController.h"
#include "meta/store/pack/MobileStoreStarterPackButton.h"
#include "meta/store/pack/PackOffer.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"

MobileMapScreen::MobileMapScreen() : AbstractScreen(Screen::MAP) {}

void MobileMapScreen::show(Container&) {
    content = make<Container>();
    sprite = make<Container>();
    const auto land = make<Container>();
    land->addChild(make<Quad>(Stage::get().area, 0, 0));  // takes the touches while the sections take none
    land->addChild(sprite);
    content->addChild(land);
    GpuGlobal::CONTAINER->addChild(content);
    SideModes::onMapShown();
    createDailyChallenge();
    transitionInComplete();
    enable();
    createCrossPromotion();
    createStarterPack();
}

// Again for another player. Then an offer to the one before may still be on its way.
void MobileMapScreen::createStarterPack() {
    // The static reference is emptied before destroy() runs, so nothing called from there finds a
    // button that is half gone.
    const auto clear = [] {
        if (starterPack) std::exchange(starterPack, nullptr)->destroy();
    };
    // Clears once more when it runs: of two offers under way, the later would otherwise overwrite
    // the earlier one's button without destroying it.
    const auto offer = [clear] {
        clear();
        starterPack = make<MobileStoreStarterPackButton>();
    };
    clear();
    PackOffer::choose({content, offer});
}

// Again at midnight, for the new day's, and for another player. Who has won today's has no button that would tell.
void MobileMapScreen::createDailyChallenge() {
    // A call from elsewhere may come while the timer waits. Left running, it would rebuild the new
    // button for no reason.
    nextDay.cancel();
    if (dailyChallenge) std::exchange(dailyChallenge, nullptr)->destroy();
    if (!DailyChallengeController::getInstance().updateStage()) {
        nextDay = delayedCall(60, {content, [this] { createDailyChallenge(); }});
        return;
    }
    dailyChallenge = make<DailyChallengeButton>(*content, Callback(content, [this] { createDailyChallenge(); }));
    // applyLocks() runs only when a lock is set or lifted, so a button made while one holds has to
    // be hidden here.
    if (!isEnable) dailyChallenge->hide();
}

// In the lower right corner, for players who have come to like the game.
void MobileMapScreen::createCrossPromotion() {
    if (!Games::isPromoted() || DeviceUtil::isAmazon || UserDataController::getInstance().model.maxLevel <= 10) return;
    const Rect area = Stage::get().area;
    // An area 960 wide gives a scale of 2. A button 100 wide then lies at x = 862 and ends at 962,
    // one scaled pixel beyond the edge; the same holds below.
    const double scale = area.width / 480;
    const auto button = ButtonUtil::create("mcCrossQBK", scale);
    button->name = "crossButton";
    button->x = std::round(area.width - button->width() + scale);
    button->y = std::round(area.height - button->height() + scale);
    button->onTrigger.add({this, [] { Games::openLink("cross_map"); }});
    content->addChild(button);
}

// Calls itself again until the quests have data, and gives up once they are no longer active.
// Repeated calls leave one timer at most and keep a button that is already there.
void MobileMapScreen::onInitQuest() {
    questWait.cancel();
    const auto& quests = QuestController::getInstance();
    if (questButton || !quests.isActive) return;
    if (quests.hasData) {
        questButton = make<QuestButton>(content);
    } else {
        questWait = delayedCall(0.1, {this, &MobileMapScreen::onInitQuest});
    }
}

void MobileMapScreen::destroyQuestButton() {
    questWait.cancel();
    if (questButton) std::exchange(questButton, nullptr)->destroy();
}

void MobileMapScreen::createScreenShot(bool justRemoveEvents) {
    UserInterfaceController::getInstance().hide();
    // This sets the container directly and neither lock, so the next applyLocks(), from whichever
    // lock, decides about touches anew.
    if (justRemoveEvents) GpuGlobal::CONTAINER->touchable = false;
}

void MobileMapScreen::destroy() {
    // `content` tells whether the screen is shown, so a second call does nothing. The daily and
    // quest buttons were given `content` and therefore go before it.
    if (!content) return;
    if (starterPack) std::exchange(starterPack, nullptr)->destroy();
    if (dailyChallenge) std::exchange(dailyChallenge, nullptr)->destroy();
    destroyQuestButton();
    std::exchange(sprite, nullptr)->destroy();
    std::exchange(content, nullptr)->destroy();
}

void MobileMapScreen::disable() {
    isDisabled = true;
    applyLocks();
}

void MobileMapScreen::enable() {
    isDisabled = false;
    applyLocks();
}

void MobileMapScreen::setCovered(bool byWindow) {
    isCovered = byWindow;
    applyLocks();
}

// Two flags rather than one, so that closing a window can't lift the game's own lock: disabled and
// uncovered still gives false.
void MobileMapScreen::applyLocks() {
    isEnable = !isDisabled && !isCovered;
    GpuGlobal::CONTAINER->touchable = isEnable;
    const auto apply = [](const auto& button) {
        if (button) isEnable ? button->show() : button->hide();
    };
    apply(dailyChallenge);
    apply(starterPack);
    apply(QuestController::getInstance().buttonView);
    const auto& bar = UserInterfaceController::getInstance().view;
    if (!bar) return;
    bar->changeSettingsButtonVisibility(isEnable);
    if (isEnable) bar->setIndex();
    bar->checkInbox();
    const bool isPlaying =
        ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME && !LevelController::getInstance().isLevelEnded;
    // In a level that hasn't ended, a lock leaves the settings as they are. Anywhere else it
    // closes them.
    if (!isEnable && !isPlaying) bar->hideSettings();
}
