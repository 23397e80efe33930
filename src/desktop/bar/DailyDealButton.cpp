/*
 * Runs the deal button of the mouse's top bar. build() prepares the deal, picks the button's frame
 * and attaches the listeners; from then on hovering makes a tooltip with a countdown, and leaving
 * destroys it. A click is counted and passed on to the user interface's gold button.
 */
#include "desktop/bar/DailyDealButton.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/classic/ClassicButton.h"
#include "engine/log/AnalyticsController.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealController.h"
#include "meta/store/deal/DealCountdown.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void DailyDealButton::build() {
    DailyDealController::getInstance().init();
    title = LanguageData::localize(LanguageKey::DAILY_DEAL_RMW);
    // The frame tells the two halves of the players apart, and onClickDeal() reports its number
    // with the click.
    content->goToAndStop(UserDataController::getInstance().model.isATest() ? 1 : 2);
    addEvents();
}

void DailyDealButton::addEvents() {
    // The button doubles as the sign that the listeners are attached, so a second call adds
    // nothing.
    if (button) return;
    button = make<ClassicButton>(content, Callback(this, &DailyDealButton::onClickDeal));
    content->onTouch.add({this, &DailyDealButton::onTouch});
}

void DailyDealButton::removeEvents() {
    if (button) std::exchange(button, nullptr)->destroy();
    content->onTouch.remove({this, &DailyDealButton::onTouch});
    // Without the listener nothing would hear the pointer leave, so an open tooltip has to go now.
    hideTooltip();
}

void DailyDealButton::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover) showTooltip();
    if (touch.phase == Touch::left) hideTooltip();
}

void DailyDealButton::showTooltip() {
    // Hovering can be reported again while the tooltip shows; one is enough.
    if (over) return;
    over = ClipLibrary::app().create("mcWordDayOver");
    over->text("$text").setText(title);
    countdown = make<DealCountdown>(over->text("$word"));
    // Centred below the button, in the coordinates of their common parent: a button at 100, 80
    // wide, puts a tooltip of 120 at 80.
    over->x = content->x + (content->width() - over->width()) / 2;
    over->y = content->y + content->height();
    over->touchable = false;
    over->alpha = 0;
    content->parent()->addChild(over);
    tween(over, 0.4).to(Prop::alpha, 1);
}

void DailyDealButton::hideTooltip() {
    if (!over) return;
    // The countdown writes into a text of the tooltip, so it ends before the clip is destroyed.
    std::exchange(countdown, nullptr)->end();
    std::exchange(over, nullptr)->destroy();
}

void DailyDealButton::onClickDeal() {
    if (LevelChapterCompleteView::isOpen) {
        // The click isn't lost while the chapter's result is open: it is tried again every 0.1
        // seconds until that has closed.
        delayedCall(0.1, {this, &DailyDealButton::onClickDeal});
        return;
    }
    AnalyticsController::getInstance().trackEvent("daily_deal", "click", Text::of(content->currentFrame()));
    StoreData::IS_DEAL = true;
    UserInterfaceController::getInstance().view->onClickGold();
}
