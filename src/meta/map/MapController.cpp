/*
 * Runs a stay on the map, from init() to hide(). enter() shows the sections, tells the loading
 * views to go and hands the windows that may open by themselves to DueWindows. Its delayed work is
 * bound to `visit`, an Owner made anew each time, so that ending the visit drops whatever has not
 * run yet. When an account record arrives, reset() ends the visit and enters again on the same
 * screen.
 */
#include "meta/map/MapController.h"

#include "base/config/ABTestController.h"
#include "base/config/FeatureUtil.h"
#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/MobileUtil.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/flow/LevelLoader.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "game/level/rules/LevelUserChallenge.h"
#include "game/power/PowersController.h"
#include "meta/account/AccountRecord.h"
#include "meta/loading/UpdateAppView.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/map/section/SectionReader.h"
#include "meta/map/section/SectionsView.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestUtil.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "meta/reward/rating/RatingController.h"
#include "meta/social/friend/FacebookConnectView.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/transaction/AndroidMarketController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Log.h"
#include "runtime/device/Memory.h"
#include "runtime/time/Calls.h"
#include "runtime/value/Json.h"

namespace {

// Not under a window, which shows the top bar when it closes.
void showBar() {
    if (MobileMapScreen::isEnable) UserInterfaceController::getInstance().show();
}

// The feature's name holds the system and the app's version, so the request can be switched on for
// a single version on a single system.
bool isUpdateAsked() {
    const std::string system = DeviceUtil::isAmazon ? "amazon" : DeviceUtil::isIOS ? "ios" : "android";
    return FeatureUtil::isFeatureActive("update_version_" + system + "_" + MobileUtil::getAppVersion());
}

void openUserChallenge() {
    // Set back to 0 as it is read, or the next enter() would open the same challenge again.
    const int number = std::exchange(LevelUserChallenge::level, 0);
    const auto id = std::to_string(number);
    auto& known = LevelController::getInstance().model;
    try {
        // A level that the model already knows is not loaded again. The details must be in the
        // model before the event below, which carries only the id.
        if (!known.getLevelModelByID(id)) known.addDetails(id, LevelLoader::load(number));
    } catch (const Json::ReadError&) {
        // The loader has told the developers; the road's level of that number opens.
    }
    EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, id));
}

void askForRating() {
    const auto& player = UserDataController::getInstance().model;
    // From level 11 on, and after three wins.
    if (player.wins >= 3 && player.maxLevel > 10) RatingController::getInstance().showRating();
}

}

void MapController::init(Container&, AbstractScreen& shown) {
    // Gives null for any other kind of screen, and enter() uses the result unchecked: only a
    // MobileMapScreen may be passed.
    screen = dynamic_cast<MobileMapScreen*>(&shown);
    enter();
}

void MapController::enter() {
    trace("[MAP] at level ", UserDataController::getInstance().model.maxLevel);
    // Must come before the first callback that is bound to it. hide() and reset() end it.
    visit = make<Owner>();
    AccountRecord::getInstance().onArrival.add({this, &MapController::onArrival});
    model.store();
    PowersController::getInstance().setPowers();
    SectionController::getInstance().show(screen->sprite);
    EventBroadcaster::addEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    SoundController::getInstance().playMainmenu();
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();
    // GameLoaderView and PreloaderView leave on this event as soon as the worker is done, so it is
    // sent after the sections have been told to show themselves.
    EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));

    // The delays decide the order of the windows added by this class: the sign-in at 0, the update
    // at 0.2, the inbox or the invitations at 1, the daily prize or the wheel at 1.4, the
    // challenge at 2. Each one then waits until the map is free.
    if (isUpdateAsked()) DueWindows::add({visit, [] { make<UpdateAppView>(true); }}, 0.2);
    delayedCall(0.25, {visit, Memory::trim});  // what the level has used
    delayedCall(0.3, {visit, showBar});
    delayedCall(0.6, {visit, SectionReader::forgetAhead});
    delayedCall(3, {visit, Memory::trim});  // by now the map's pictures are on the graphics card, and their memory is free, too
    LevelChapterCompleteView::showAfterLastLevel();
    offerFriends();
    StoreGiftController::getInstance().checkGifts();
    askForRating();
    offerDailyPrize();
    if (LevelUserChallenge::level > 0) DueWindows::add({visit, openUserChallenge}, 2);
    if (QuestUtil::hasMaxLevelMinimum()) {
        QuestController::getInstance().init();
        screen->onInitQuest();
    }
    ChestEventController::getInstance().init();
    ChestEventController::getInstance().show();
    // The start doesn't wait for the section server.
    delayedCall(1, {visit, [this] { SectionManager::getInstance().checkSections(Value(model.currentSectionID).toInt(1)); }});
    AndroidMarketController::getInstance().checkPendingOrders();
}

// Offers one of two things from level 6 on: the wheel to the test groups other than "A", the daily
// reward to group "A" and to players without a group. `dailyOpen` is set only for the daily
// reward, from here until its window is about to open or the map is left.
void MapController::offerDailyPrize() {
    GameUtil::dailyOpen = false;
    const auto& player = UserDataController::getInstance().model;
    if (player.maxLevel <= 5) return;
    const auto group = ABTestController::getInstance().getTestGroup("daily_spin");
    if (!group.empty() && group != "A") {
        auto& wheel = DailySpinController::getInstance();
        if (wheel.isDue()) DueWindows::add({visit, [&wheel] { wheel.init(); }}, 1.4);
        return;
    }
    // Has to precede isPrizeWaiting(), which would otherwise judge by the days as they were last
    // counted.
    UserDataController::getInstance().model.countDailyDays();  // the game may have been open since yesterday
    if (!DailyRewardView::isPrizeWaiting()) return;

    GameUtil::dailyOpen = true;
    DueWindows::add({visit, [this] { createDaily(); }}, 1.4);
    if (player.getDaily()["days"].toInt() < 2) return;
    auto& server = GameRequestController::getInstance();
    // The new notification is added from the callback of the removal, so that the removal doesn't
    // take it, too. Both are bound to the server's controller and not to `visit`, so leaving the
    // map doesn't stop them.
    server.removeDailyRewardNotification({&server, [&server] { server.addDailyRewardNotification({}); }});
}

void MapController::createDaily() {
    GameUtil::dailyOpen = false;
    // Asked again, because the window may have waited long in the queue and the prize may be gone.
    // The number of days is read afresh for the same reason.
    if (DailyRewardView::isPrizeWaiting()) make<DailyRewardView>(UserDataController::getInstance().model.getDaily()["days"].toInt());
}

// Opens the inbox at level 4 and the invitations at level 5, once, when the player has just got there. Offers the sign-in when it is due.
void MapController::offerFriends() {
    const auto& player = UserDataController::getInstance().model;
    // For level 4 this needs a maxLevel of 4 and a prevLevel of 3; with a prevLevel of 4 it fails.
    const auto hasReached = [&](int level) { return player.maxLevel == level && player.prevLevel == level - 1; };
    if (hasReached(4) && InboxController::getInstance().hasToShowInbox())
        DueWindows::add({visit, [] { InboxController::getInstance().loadAndShowInbox(false); }}, 1);
    if (hasReached(5) && RankingGlobal::hasFacebookData && InviteController::getInstance().hasFriendsToShow())
        DueWindows::add({visit, [] { InviteController::getInstance().loadAndShowInvite({.forceShow = true, .forceInvite = true}); }}, 1);
    if (FacebookConnectView::isDue()) DueWindows::add({visit, [] { make<FacebookConnectView>(); }});
}

// Ending the visit drops its windows that still wait, createDaily() among them, so `dailyOpen` has
// to be cleared here. With `screen` null, DueWindows takes the map for not free, and windows added
// by others stay in the queue until the next visit.
void MapController::hide() {
    if (visit) visit->end();
    GameUtil::dailyOpen = false;
    EventBroadcaster::removeEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    LevelController::getInstance().destroyDetail();
    SectionController::getInstance().destroy();
    screen = nullptr;
}

// Waits until no window is open.
void MapController::onArrival() {
    // Bound to the visit, so the reset is forgotten if the player leaves the map first; the next
    // enter() works with the new record anyway.
    if (screen) DueWindows::add({visit, [this] { reset(); }});
}

void MapController::reset() {
    if (!screen) return;
    // Drops the windows and delayed calls that were chosen for the old record; enter() chooses
    // anew.
    visit->end();
    // Removed first, because enter() may call onInitQuest() a second time on this same screen.
    screen->destroyQuestButton();
    enter();
    screen->createDailyChallenge();
    screen->createStarterPack();
    MobileMapScreen::enable();
}

// Reached from openUserChallenge() as well, so the level need not have been picked on the map
// itself.
void MapController::onShowDetail(const LevelDetailEvent& event) {
    SectionController::getInstance().view->onLevelChosen();
    LevelController::getInstance().showDetail(event.levelID);
}
