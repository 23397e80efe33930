/*
 * Builds the top bar with lives and coins, and the settings and inbox buttons at the lower edge,
 * all on the front layer. isWanted holds the state of the bar: show() and hide() start a slide
 * only when it flips, and taps on the bar are ignored while it is false. Of the two settings
 * buttons only one has a parent at a time, and the code tests that parent to learn whether the
 * sheet is open.
 */
#include "meta/ui/MobileUserInterfaceView.h"

#include "base/config/GameState.h"
#include "base/config/RankingGlobal.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/classic/ChildrenUtil.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "meta/heart/HeartEvent.h"
#include "meta/heart/HeartTimer.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/store/StoreController.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// The bar is laid out for a width of 480, so a stage 960 wide gives a scale of 2.
double barScale() { return StageUtil::STAGE_WIDTH / 480.0; }

// A button at the lower edge has a scale of its own, and its middle where it would be at the scale of the bar.
double leftOf(const Button& button, double x) {
    // With a bar scale of 2, a UI_SCALE_PCT of 1, x 14 and a button 100 wide, the result is 28 +
    // 50 = 78. The middle is then at 128, just where a button 200 wide starting at 28 would have
    // it.
    return std::round(x * barScale() - button.width() * (1 - barScale() / LevelMaker::UI_SCALE_PCT) / 2);
}

// Only the position is scaled here; the part must come in its final size.
template <class T>
Ref<T> add(Container& group, const Ref<T>& part, double x, double y) {
    part->x = x * barScale();
    part->y = y * barScale();
    group.addChild(part);
    return part;
}

Ref<Image> addPicture(Container& group, std::string_view clip, double x, double y) {
    return add(group, ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create(clip), barScale()), x, y);
}

// The box and the font size are in the units of the layout, like x and y.
Ref<TextField> addText(Container& group, const char* font, double size, const Rect& box) {
    const auto text = make<TextField>(box.width * barScale(), box.height * barScale(), "", font, size * barScale());
    // The label takes no touches itself, as the tap belongs to the group.
    text->touchable = false;
    text->shrinks = true;
    return add(group, text, box.x, box.y);
}

}

void MobileUserInterfaceView::build() {
    const bool hasNotch = DeviceDisplayController::isIphoneX();
    addPicture(*sprite, hasNotch ? "mcMobileUserInterfaceBGIphoneX" : "mcMobileUserInterfaceBG", 0, 0);
    const auto lives = createHearts();
    const auto coins = createCoins();
    // On a stage 960 wide the gap is 30: the lives end at 450 and the coins begin at 510.
    const int middle = StageUtil::STAGE_WIDTH / 2, gap = StageUtil::STAGE_WIDTH / 32;
    coins->x = middle + gap;
    lives->x = middle - gap - coins->width();
    for (const auto& group : {lives, coins}) {
        // The parts still carry their offsets from the layout, at least 144 for the coins, which
        // would otherwise be added to the x given to the group above.
        ChildrenUtil::setToZero(*group, true, false);
        group->y = hasNotch ? DeviceDisplayController::IPHONEX_NOTCH_OFFSET * barScale() : 0;
        sprite->addChild(group);
    }
    GpuGlobal::FRONT->addChild(sprite);
    createSettings();
    // A life reported by the timer is set at once, not counted up.
    HeartTimer::getInstance().onLife.add({this, &MobileUserInterfaceView::refreshData});
    EventBroadcaster::addEventListener(HeartEvent::REQUEST_HEART_BUY_SCREEN, this, &MobileUserInterfaceView::onClickHeart);
    EventBroadcaster::addEventListener(InboxEvent::REMOVE_ENTRY, this, &MobileUserInterfaceView::onRemoveInboxEntry);
    // One handler serves both events and tells them apart by their type.
    for (const auto type : {HeartEvent::HEART_MODAL_ACTIVITY_YES, HeartEvent::HEART_MODAL_ACTIVITY_NO})
        EventBroadcaster::addEventListener(type, this, &MobileUserInterfaceView::onHeartModalClose);
}

// The buy button and the picture for full lives share one place, and the timer object makes just
// one of them visible. The order of adding is the order of drawing.
Ref<Container> MobileUserInterfaceView::createHearts() {
    const auto group = make<Container>();
    addPicture(*group, "mcMobileUserInterfaceHeartBG", 32, 12);
    addPicture(*group, "mcMobileUserInterfaceHeart", 7, 9);
    // It gets no action of its own, since a tap anywhere on the group does the same.
    const auto buy = add(*group, ButtonUtil::create("mcMobileUserInterfaceHeartButton", barScale()), 111, 9);
    onTap(*group, &MobileUserInterfaceView::onClickHeart);
    const auto full = addPicture(*group, "mcMobileUserInterfaceHeartButtonDisabled", 111, 9);
    const auto number = addText(*group, "AGBookRoundedBitmapHeart", 19, {2.5, 8, 46, 38});
    const auto timer = addText(*group, "fontGamePlayUI7", 15, {50, 17, 58, 23});
    hearts = make<MobileUserInterfaceTimerObject>(buy, full, number, timer);
    return group;
}

Ref<Container> MobileUserInterfaceView::createCoins() {
    const auto group = make<Container>();
    addPicture(*group, "mcMobileUserInterfaceCoinBG", 175, 12);
    const auto number = addText(*group, "fontGamePlayUI7", 15, {192, 17, 78, 23});
    add(*group, ButtonUtil::create("mcMobileUserInterfaceCoinButton", barScale()), 265, 9);
    onTap(*group, &MobileUserInterfaceView::onClickGold);
    // The controller keeps the picture too, so that code without access to this view can reach it.
    UserInterfaceController::getInstance().coinIcon = addPicture(*group, "mcMobileUserInterfaceCoin", 144, 9);
    gold = make<MobileUserInterfaceAtributeObject>(number, UserInterfaceType::GOLD);
    // Sets the first value here, whereas the lives fetch theirs in their own build().
    gold->updateMax(UserDataController::getInstance().model.coins);
    return group;
}

// Not only the small button: the plate and the picture beside it as well.
void MobileUserInterfaceView::onTap(Container& group, void (MobileUserInterfaceView::*action)()) {
    // Acts when the finger is lifted, and only if it is still over the group, so sliding off
    // cancels the tap. The sheet closes before the action runs, because the action may open a
    // window.
    group.onTouch.add({this, [this, &group, action](const Touch& touch) {
                           if (touch.phase != Touch::ended || !touch.isOver(group) || !isWanted) return;
                           hideSettings();
                           (this->*action)();
                           SoundController::getInstance().playSoundFX("sClick");
                       }});
}

void MobileUserInterfaceView::createSettings() {
    settingsContainer = make<MobileUserInterfaceSettingsView>(*this);
    const double size = LevelMaker::UI_SCALE_PCT;
    mobileSettingsButton = ButtonUtil::create("mcMobileUserInterfaceSettingsButton", size);
    mobileSettingsSelectButton = ButtonUtil::create("mcMobileUserInterfaceSettingsButton", size, 2);
    const bool hasNotch = DeviceDisplayController::isIphoneX();
    // Both buttons stand in the same place and call the same handler, which decides by the state
    // whether to open or close.
    for (const auto& button : {mobileSettingsButton, mobileSettingsSelectButton}) {
        button->x = leftOf(*button, hasNotch ? 40 : 14);
        button->onTrigger.add({this, [this] { onTriggeredSettings(true); }});
    }
    // Needs the sheet and both buttons, so it comes after they are made. Only the opening button
    // is then put on the layer; the other waits until the sheet opens.
    setSettingsPosition();
    GpuGlobal::FRONT->addChild(mobileSettingsButton);
}

// A button 100 high above a bottom of 800 gets y 695, or 630 on a screen with a notch, where more
// room stays free below. A banner lifts the bottom by 75 layout units, which is 150 pixels at a
// scale of 2.
void MobileUserInterfaceView::setSettingsPosition(bool hasBanner) {
    const double bottom = StageUtil::STAGE_HEIGHT - (hasBanner ? 75 * barScale() : 0),
                 room = DeviceDisplayController::isIphoneX() ? 1.7 : 1.05;
    for (const auto& button : {mobileSettingsButton, mobileSettingsSelectButton}) button->y = std::round(bottom - room * button->height());
    settingsContainer->setPosition(hasBanner);
}

// Also the last step of hide(). With isWanted cleared and the bar parked above the edge, the next
// show() slides it in from there.
void MobileUserInterfaceView::initGame() {
    isWanted = false;
    stopTweens(*sprite);
    sprite->y = -sprite->height();
    sprite->removeFromParent();
}

// Leaves isWanted and the position alone: after initGame() the bar is on the layer again but still
// out of sight.
void MobileUserInterfaceView::endGame() { GpuGlobal::FRONT->addChild(sprite); }

// In a level the bar stands where the level's strip is.
static void showLevelStrip(bool isVisible) {
    // Without level data there is no strip to fade.
    if (const auto& strip = LevelController::getInstance().data) tween(strip->sprite, 0.4).to(Prop::alpha, isVisible ? 1 : 0);
}

// The bar is put on top of its layer even if it is already shown, and Popup::restoreBar() counts
// on that. The slide starts only when the bar was not wanted before.
void MobileUserInterfaceView::show() {
    endGame();
    if (std::exchange(isWanted, true)) return;
    stopTweens(*sprite);
    showLevelStrip(false);
    sprite->y = -sprite->height();
    tween(sprite, 0.6).to(Prop::y, 0).ease(Ease::quintOut);
}

// A second call does nothing. When show() comes during the slide, it stops this tween and starts
// again from above the edge.
void MobileUserInterfaceView::hide() {
    if (!std::exchange(isWanted, false)) return;
    showLevelStrip(true);
    stopTweens(*sprite);
    tween(sprite, 0.6).to(Prop::y, -sprite->height()).ease(Ease::quintOut).then({this, &MobileUserInterfaceView::initGame});
}

void MobileUserInterfaceView::refreshData() {
    gold->updateMax(UserDataController::getInstance().model.coins);
    hearts->refresh();
}

// The translated text in the bar is the one for full lives, and refreshing the lives writes it
// anew.
void MobileUserInterfaceView::refreshLanguage() { refreshData(); }

// Opens only if the opening button is on the layer and the last sheet has left. A call while the
// sheet is still leaving ends in hideSettings(), which then finds the closing button gone and
// leaves the buttons as they are.
void MobileUserInterfaceView::onTriggeredSettings(bool byTouch) {
    if (mobileSettingsButton->parent() && settingsContainer->canOpen) {
        mobileSettingsButton->removeFromParent();
        settingsContainer->show();
        GpuGlobal::FRONT->addChild(mobileSettingsSelectButton);
        // While the sheet is open the back key closes it; hideSettings() releases the key again.
        BackKey::bind({this, &MobileUserInterfaceView::hideSettings});
    } else {
        hideSettings();
    }
    if (byTouch) SoundController::getInstance().playSoundFX("sClick");
}

// May be called with the sheet closed, as each tap on the bar does. The parent check lets the swap
// of buttons and the release of the back key happen once for each opening.
void MobileUserInterfaceView::hideSettings() {
    settingsContainer->hide();
    if (!mobileSettingsSelectButton->parent()) return;
    mobileSettingsSelectButton->removeFromParent();
    GpuGlobal::FRONT->addChild(mobileSettingsButton);
    BackKey::unbind({this, &MobileUserInterfaceView::hideSettings});
}

void MobileUserInterfaceView::changeSettingsButtonVisibility(bool visible) {
    // Both are set, so the choice still holds after the two have changed places.
    mobileSettingsButton->visible = mobileSettingsSelectButton->visible = visible;
}

void MobileUserInterfaceView::setIndex() {
    const bool isOver = ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME && LevelController::getInstance().isLevelEnded;
    // Adding it again moves it to the top. While the sheet is open the button has no parent and
    // must stay away, or both buttons would be there.
    if (mobileSettingsButton->parent() && !isOver) GpuGlobal::FRONT->addChild(mobileSettingsButton);
}

void MobileUserInterfaceView::refreshSettingsIndex() {
    // Comes first, so that the closing button is gone before the other is added.
    hideSettings();
    GpuGlobal::FRONT->addChild(mobileSettingsButton);
}

// The button is made anew on each call, because the number of unread entries is part of its
// picture. The old one goes first, and the member stays null when a condition fails.
void MobileUserInterfaceView::checkInbox() {
    if (mobileInboxButton) std::exchange(mobileInboxButton, nullptr)->destroy();
    const bool hasFriends =
        RankingGlobal::hasFacebookData && SocialNetworkController::getInstance().hasPermission(SocialNetworkController::PERMISSION_FRIENDS);
    const bool isOnMap = MobileMapScreen::isEnable && ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP;
    const int unread = InboxController::getInstance().getUnreadEntries();
    if (!hasFriends || !isOnMap || unread == 0) return;

    const auto clip = ClipLibrary::app().create("mcMobileUserInterfaceInboxButton");
    auto& amount = clip->text("$amount.$text");
    amount.setText(std::to_string(unread));
    // Three digits need a wider field, which is moved to the left to make room; 99 still uses the
    // field as it is.
    if (unread >= 100) {
        amount.x -= 9;
        amount.setWidth(40);
    }
    mobileInboxButton = ButtonUtil::create(*clip, LevelMaker::UI_SCALE_PCT);
    mobileInboxButton->x = leftOf(*mobileInboxButton, 14);
    // Measured from the settings button, so that one must have its position already: at y 695 and
    // with a height of 100, this one gets 585.
    mobileInboxButton->y = std::round(mobileSettingsButton->y - 1.1 * mobileInboxButton->height());
    mobileInboxButton->onTrigger.add({this, &MobileUserInterfaceView::onClickInbox});
    // Index 0 puts it beneath all else on the front layer, windows included.
    GpuGlobal::FRONT->addChildAt(mobileInboxButton, 0);
}

// The entries are counted a tenth of a second after the event, not while it is being sent.
void MobileUserInterfaceView::onRemoveInboxEntry() { delayedCall(0.1, {this, &MobileUserInterfaceView::checkInbox}); }

void MobileUserInterfaceView::onClickInbox() {
    openInbox();
    SoundController::getInstance().playSoundFX("sClick");
}

// Without a connection the player sees the connection window instead, and nothing is loaded.
void MobileUserInterfaceView::openInbox() {
    if (DeviceNetController::getInstance().hasInternet()) {
        InboxController::getInstance().origin = "top_button";
        InboxController::getInstance().loadAndShowInbox(true);
    } else {
        ConnectionCheckerController::getInstance().showView(true, {});
    }
}

void MobileUserInterfaceView::onClickHeart() { HeartsOverController::getInstance().loadAndShow(); }

void MobileUserInterfaceView::checkInfiniteLives() { StoreController::getInstance().hide(); }

void MobileUserInterfaceView::onClickGold() {
    // In this state a tap on the coins throws on purpose, and the store doesn't open.
    if (GameState::hasState(GameState::ERROR_DEBUG)) throw std::runtime_error("a test of the error report");
    StoreController::getInstance().loadAndShow();
}

void MobileUserInterfaceView::onHeartModalClose(const HeartEvent& event) {
    canShowInviteModal = event.type == HeartEvent::HEART_MODAL_ACTIVITY_NO;
}
