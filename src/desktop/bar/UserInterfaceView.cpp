/*
 * Builds the top bar from one page clip, fills its numbers from the player model and leads clicks
 * to the store, the inbox, the invite dialog and the settings menu. The constructor only places
 * the clip and hides it; build() creates the parts that hide() and the refreshes rely on. Whether
 * the menu is open is kept in the frame of the settings button, and the toggles move between the
 * menu and the stage along with it. Each UserInterfaceObject is also kept in objects, so that
 * destroy() can end them in one loop.
 */
#include "desktop/bar/UserInterfaceView.h"

#include "base/config/ABTestController.h"
#include "base/config/DateUtil.h"
#include "base/config/GameState.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/language/LanguageKey.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "base/player/UserDataModel.h"
#include "base/player/UserInterfaceEvent.h"
#include "desktop/PageLayout.h"
#include "desktop/PageScript.h"
#include "desktop/bar/DailyDealButton.h"
#include "desktop/bar/LanguageComboBox.h"
#include "desktop/bar/UserInterfaceAtributeObject.h"
#include "desktop/bar/UserInterfaceObject.h"
#include "desktop/bar/UserInterfaceSoundObject.h"
#include "desktop/bar/UserInterfaceTimerObject.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundType.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "meta/heart/HeartTimer.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/social/invite/InviteData.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/promotion/StorePromotionTag.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
constexpr int CLOSED = 1, OPEN = 2;  // frames of the settings button
constexpr double HIDDEN_Y = -50, MENU_Y = 56;

const UserDataModel& player() { return UserDataController::getInstance().model; }

// What the counters open is the same for finger and mouse.
const Ref<MobileUserInterfaceView>& phoneBar() { return UserInterfaceController::getInstance().view; }

bool isInLevel() { return ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME; }

bool isDealDay() {
    constexpr int SUNDAY = 0, TUESDAY = 2, THURSDAY = 4;
    const int day = LocalTime::now().weekday;
    return day == SUNDAY || day == TUESDAY || day == THURSDAY;
}

// Sets at once the state that move() reaches with isIn false and HIDDEN_Y, so the first move in
// starts transparent and from above.
void putAway(DisplayObject& part) {
    part.alpha = 0;
    part.y = HIDDEN_Y;
    part.touchable = false;
}

void place(DisplayObject& part, Container& parent, Point point, double scale) {
    parent.addChild(refTo(&part));
    part.x = point.x;
    part.y = point.y;
    part.setScale(scale);
}

// Stops the part's running tweens first, so that opening and closing in quick succession do not
// pull at the same y and alpha. Touch changes at the start of the move, not at its end. The tween
// is returned for the caller to add its easing.
Tween& move(DisplayObject& part, bool isIn, double y, double seconds) {
    stopTweens(part);
    part.touchable = isIn;
    return tween(refTo(&part), seconds).to(Prop::y, y).to(Prop::alpha, isIn ? 1 : 0);
}
}

UserInterfaceView::UserInterfaceView(Container& page) : content(PageLayout::add(page, "mcUserInterface")) { putAway(*content); }

void UserInterfaceView::build() {
    createCounters();
    createMenu();
    createOffers();
    content->child("$invite").visible = RankingGlobal::hasFacebookData;
    addButton(content->clip("$invite"), &UserInterfaceView::onClickInvite);
    inbox = addButton(*PageLayout::add(*content, "mcMobileUserInterfaceInboxButton", {660, 2}), &UserInterfaceView::onClickInbox);
    // These two come after the parts: checkInbox() reads inbox, and refreshLanguage() ends in
    // refreshData(), which needs gold and hearts.
    checkInbox();
    refreshLanguage();
    listenToPage();
    if (player().hasInfiniteLives) checkInfiniteLives();
    EventBroadcaster::addEventListener(InboxEvent::REMOVE_ENTRY, this, &UserInterfaceView::onRemoveInboxEntry);
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &UserInterfaceView::refreshLanguage);
}

Ref<UserInterfaceObject> UserInterfaceView::addButton(Clip& clip, void (UserInterfaceView::*onClick)()) {
    return objects.emplace_back(make<UserInterfaceObject>(clip, Callback(this, onClick)));
}

void UserInterfaceView::createCounters() {
    gold = make<UserInterfaceAtributeObject>(content->clip("$buy_gold"), Callback(phoneBar(), &MobileUserInterfaceView::onClickGold),
                                             content->text("$gold"), UserInterfaceType::GOLD);
    hearts = make<UserInterfaceTimerObject>(content->clip("$buy_hearts"), Callback(phoneBar(), &MobileUserInterfaceView::onClickHeart),
                                            content->text("$hearts"), content->text("$timer"));
    HeartTimer::getInstance().onLife.add({this, &UserInterfaceView::refreshData});
    objects.insert(objects.end(), {gold, hearts});
}

void UserInterfaceView::createMenu() {
    auto& menu = content->clip("$sub");
    putAway(menu);
    language = make<LanguageComboBox>(menu, Point{8, 6});
    objects.push_back(make<UserInterfaceSoundObject>(menu.clip("$music"), SoundType::MUSIC));
    objects.push_back(make<UserInterfaceSoundObject>(menu.clip("$sound"), SoundType::SOUND_FX));
    // Groups both switches so that liftToggles() can take them out of the menu as one. Their own
    // coordinates stay those of the menu, which is right while the group sits at 0, 0 with scale
    // 1.
    toggles = make<Container>();
    for (const auto* part : {"$music", "$sound"}) toggles->addChild(refTo(&menu.child(part)));
    menu.addChild(toggles);
    quit = PageLayout::add(menu, "mcMobileUserInterfaceQuit", {263, 6});
    settings = PageLayout::add(*content, "mcMobileUserInterfaceSettingsButton", {712, 6});
    addButton(*quit, &UserInterfaceView::onClickQuit);
    addButton(*settings, &UserInterfaceView::onClickSettings);
    // Comes last, since placing the menu needs quit and toggles.
    isInLevel() ? initGame() : endGame();
}

void UserInterfaceView::createOffers() {
    // On other days, or in the test group, deal and dailyButton stay null, so checkInfiniteLives()
    // and destroy() have to test them.
    if (isDealDay() && !ABTestController::getInstance().isInTestGroup("daily_deal")) {
        deal = PageLayout::add(*content, "mcDealButton", {540, 2});
        deal->name = "$deal";
        // Brings the clip to a height of 50: one that is 125 high gets a scale of 0.4.
        deal->setScale(50 / deal->height());
        dailyButton = make<DailyDealButton>(deal);
    }
    auto& tag = content->clip("$promotion");
    tag.visible = DateUtil::isBlackFriday() || DateUtil::isCyberMonday();
    // Outside both days the tag also stands on frame 2, but it is invisible then and promotion
    // stays null.
    tag.goToAndStop(DateUtil::isBlackFriday() ? 1 : 2);
    if (tag.visible) promotion = make<StorePromotionTag>(refTo(&tag), true);
    content->child("$christmas").visible = DateUtil::isChristmasPeriod();
    addButton(content->clip("$christmas"), &UserInterfaceView::onClickChristmas);
}

// Registers handlers under fixed names. The keys are plain strings, so the compiler will not
// notice one that is renamed on one side only.
void UserInterfaceView::listenToPage() {
    const auto onInvited = [](int count) { GameRequestController::getInstance().sendInviteButtonMetric("send", count); };
    const auto openStore = [] {
        EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::REMOVE_AD, player().maxLevel));
    };
    PageScript::callbacks["inviteRequestComplete"] = {this, onInvited};
    PageScript::callbacks["openStore"] = {this, openStore};
    PageScript::callbacks["testSentryError"] = {this, [] { GameState::addState(GameState::ERROR_DEBUG); }};
}

void UserInterfaceView::refreshLanguage() {
    // In lower case because it follows another word in the same caption: "Invite" and "Friends"
    // become "Invite friends".
    const auto friends = Text::lower(LanguageData::localize(LanguageKey::FRIENDS));
    content->text("$invite.$text").setText(Text::join(LanguageData::localize(LanguageKey::INVITE), " ", friends));
    refreshData();
}

void UserInterfaceView::refreshData() {
    gold->updateMax(player().coins);
    hearts->updateMax(HeartTimer::countLives());
}

// Works in both directions, so it can be called again when the flag changes. Each call hides the
// store as well.
void UserInterfaceView::checkInfiniteLives() {
    const bool isInfinite = player().hasInfiniteLives;
    if (deal) deal->visible = !isInfinite;
    content->child("$hearts").visible = !isInfinite;
    content->clip("$heart").goToAndStop(isInfinite ? 2 : 1);
    StoreController::getInstance().hide();
}

// With 3 unread entries the clip is opaque, shows "3" and has a button; with none it is dimmed,
// hides the number and takes no click. Repeated calls do not pile up buttons, because
// createButton() removes the old one.
void UserInterfaceView::checkInbox() {
    const int unread = InboxController::getInstance().getUnreadEntries();
    auto& clip = *inbox->content;
    clip.alpha = unread > 0 ? 1 : 0.6;
    clip.child("$amount").visible = unread > 0;
    clip.text("$amount.$text").setText(std::to_string(unread));
    unread > 0 ? inbox->createButton() : inbox->removeButton();
}

// The count is read 0.1 seconds later, not while the removal event is still being handled.
void UserInterfaceView::onRemoveInboxEntry() { delayedCall(0.1, {this, &UserInterfaceView::checkInbox}); }

void UserInterfaceView::show() { move(*content, true, 0, 0.6).ease(Ease::quintOut); }

void UserInterfaceView::hide() {
    // Open toggles lie on the stage, outside content, and would stay behind if the bar left
    // without them.
    closeMenu();
    move(*content, false, HIDDEN_Y, 0.6).ease(Ease::quintOut);
}

void UserInterfaceView::setIndex() {
    // Adding the bar to its own parent again moves it above its siblings; with IS_PROMOTION it
    // keeps its place.
    if (!StoreData::IS_PROMOTION) content->parent()->addChild(content);
}

void UserInterfaceView::initGame() {
    placeMenu(313, 263);
    // With maxLevel 1 there is no quit button even inside a level.
    quit->visible = player().maxLevel > 1;
}

void UserInterfaceView::endGame() {
    placeMenu(268, 273);
    quit->visible = false;
}

// The menu is placed from the right edge of $bg: a width of 760 and fromRight 313 give x 447.
// Toggles that are out on the stage do not follow the menu, so they are placed anew.
void UserInterfaceView::placeMenu(double fromRight, double quitX) {
    content->child("$sub").x = content->child("$bg").width() - fromRight;
    quit->x = quitX;
    if (toggles->parent() != &content->clip("$sub")) liftToggles();
}

// Puts the toggles on the stage at the position and scale that the menu has there, so nothing
// jumps. The matrix is a snapshot, which is why onClickSettings() calls this only when the drop
// has ended. One scale serves both axes.
void UserInterfaceView::liftToggles() {
    const Matrix toStage = content->child("$sub").toStage();
    place(*toggles, *Stage::get().classic, {toStage.tx, toStage.ty}, toStage.scaleX());
}

void UserInterfaceView::onClickSettings() {
    if (settings->currentFrame() == OPEN) return closeMenu();
    // Outside a level the menu is placed anew from the current width of $bg; inside one the layout
    // of initGame() stands.
    if (!isInLevel()) endGame();
    settings->goToAndStop(OPEN);
    move(content->child("$sub"), true, MENU_Y, 0.5).ease(Ease::elasticOut).then({this, &UserInterfaceView::liftToggles});
}

// May run on a menu that is already closed, as hide() does not ask first. The toggles return to
// the menu before it moves, so that they slide away with it.
void UserInterfaceView::closeMenu() {
    settings->goToAndStop(CLOSED);
    language->close();
    place(*toggles, content->clip("$sub"), {}, 1);
    move(content->child("$sub"), false, HIDDEN_Y, 1).ease(Ease::elasticIn);
}

void UserInterfaceView::onClickQuit() {
    closeMenu();
    // No dialog opens over a level that has ended, nor a second one over the first.
    if (isInLevel() && !LevelController::getInstance().isLevelEnded && !LevelQuitView::isOpen) make<LevelQuitView>(true);
}

void UserInterfaceView::onClickInvite() {
    // Without a page script no dialog opens, and then no "show" metric is sent either.
    if (!PageScript::call) return;
    PageScript::call("Helper.facebook.invite_dialog", {InviteData::getTitle(), InviteData::getMessage()});
    GameRequestController::getInstance().sendInviteButtonMetric("show");
}

void UserInterfaceView::onClickInbox() { phoneBar()->openInbox(); }

void UserInterfaceView::onClickChristmas() { StoreGiftController::getInstance().showBuy(); }

void UserInterfaceView::destroy() {
    EventBroadcaster::removeEventListener(InboxEvent::REMOVE_ENTRY, this, &UserInterfaceView::onRemoveInboxEntry);
    EventBroadcaster::removeEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &UserInterfaceView::refreshLanguage);
    for (const auto& object : objects) object->destroy();
    if (dailyButton) dailyButton->removeEvents();
    if (promotion) promotion->destroy();
    language->destroy();
    // Destroyed by itself, since it may lie on the stage, where it is not a child of content.
    toggles->destroy();
    content->destroy();
    end();
}
