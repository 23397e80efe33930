/*
 * Shows the prize of a spin and pays it when the button is pressed. The payment settles what the
 * controller's spin() has entered as owed. Half a second later the popup is told to hide, and once
 * it has closed, destroy() ends the view and calls onCollected.
 */
#include "meta/reward/dailyspin/DailySpinRewardView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void DailySpinRewardView::build() {
    const auto clip = ClipLibrary::app().create("mcDailySpinReward");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::DAILYSPIN_TITLE));
    clip->text("$share.$text").setText(LanguageData::localize(LanguageKey::DAILYSPIN_COLLECT));
    // 50 bars read "50", one hammer "1x".
    clip->text("$value").setText(Text::join(prize.amount, prize.item.empty() ? "" : "x"));
    clip->clip("$icon").goToAndStop(prize.iconFrame);
    // Renamed before the popup is made from the clip, and after the label above was reached by the
    // old name.
    clip->child("$share").name = "$collect";  // a name that a window makes a button of
    popup = make<Popup>(*clip, Popup::Options{.darkness = 0.5,
                                              .delay = delay,
                                              .bar = Popup::Bar::shown,
                                              .hasSound = false,
                                              .onClosed = {this, &DailySpinRewardView::destroy}});
    popup->window->addEventToButton("$collect", {this, &DailySpinRewardView::onClickCollect});
}

void DailySpinRewardView::onClickCollect() {
    // The window stays for another half second, in which a second press must not collect again.
    popup->window->removeEvents();
    DailySpinController::getInstance().collect();
    delayedCall(0.5, {popup, &Popup::hide});
}

void DailySpinRewardView::destroy() {
    end();
    onCollected();
}
