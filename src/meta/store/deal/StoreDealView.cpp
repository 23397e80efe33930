/*
 * Shows the window of the deal and turns a tap on its buy button into a DailyDealEvent, which
 * DailyDealController listens for once its init() has run. The countdown is tied to the window:
 * show() starts it, and destroy(), which the popup calls when it has closed, ends it.  Closing by
 * the button goes through StoreController rather than straight to the popup.
 */
#include "meta/store/deal/StoreDealView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealData.h"
#include "meta/store/deal/DailyDealEvent.h"
#include "meta/store/deal/DealCountdown.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr int AMOUNT = 5000;  // the value of the request; no gold is spent

}

void StoreDealView::show(Container&) {
    // The prices are fixed texts chosen by language alone, so a new price has to be entered here
    // as well.
    const bool isInReais = LanguageData::LANGUAGE == "pt";
    const auto clip = ClipLibrary::app().create("mcStoreDeal");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::DAILY_DEAL_RMW));
    clip->text("$amount").setText(LanguageData::localize(LanguageKey::INFINITE_LIVES_RMW));
    clip->text("$gold").setMarkup(LanguageData::localize(LanguageKey::INFINITE_LIVES_TODAY_RMW));
    clip->text("$buy.$text").setText(LanguageData::localize(LanguageKey::BUY));
    clip->text("$cost").setText(isInReais ? "R$ 9,99" : "US$ 4.99");
    clip->text("$cost_old").setText(isInReais ? "R$ 19,99" : "US$ 9.99");
    countdown = make<DealCountdown>(clip->text("$timer"));

    popup = Popup::live(clip, {.darkness = 0.8, .hidesOthers = true, .onClosed = {this, &StoreDealView::destroy}});
    popup->addButton(clip->clip("$buy"), {this, &StoreDealView::onClickBuy});
    popup->addButton(clip->clip("$close"), {this, &StoreDealView::onClickClose});
}

void StoreDealView::onClickBuy() {
    EventBroadcaster::broadcastEvent(DailyDealEvent(DailyDealEvent::PURCHASE, AMOUNT, DailyDealData::INFINITE_HEARTS));
}

void StoreDealView::onClickClose() {
    // The flag is cleared after hide(), so whatever runs within hide() still sees its old value.
    StoreController::getInstance().hide();
    StoreData::REOPEN_POWER = false;
}

void StoreDealView::destroy() {
    // The countdown is an owner of its own and keeps scheduling itself, so it is ended explicitly.
    countdown->end();
    end();
}
