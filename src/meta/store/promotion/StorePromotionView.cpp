/*
 * Shows one gold package with its price and a higher one beside it, and sees its purchase through.
 * The amounts and the cost must be set before show(). A click on buy sends a transaction request;
 * when the transaction completes, the purchase is reported to the promotion's metric and the store
 * is hidden.
 */
#include "meta/store/promotion/StorePromotionView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "meta/store/StoreController.h"
#include "meta/store/promotion/StoreUnlockPromotionMetricController.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "meta/store/transaction/TransactionOptionsModel.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr int LARGE_PACKAGE = 6000;  // gold bars
constexpr int FORMER_SURCHARGE = 10;

// "US$ 14.99" from "4.99" and 10 more.
std::string getPrice(const std::string& cost, int more) {
    // With "4.99" and 10 more, the point is at 1, the whole part 4 becomes 14, and "99" is put
    // back after it. A comma is accepted too, but a point is what goes on to getPrice().
    const size_t point = cost.find_first_of(",.");
    const int whole = Value(cost.substr(0, point)).toInt() + more;
    return StoreCurrencyUtil::getPrice(StoreCurrencyUtil::getCurrency(LanguageData::LANGUAGE),
                                       Text::join(whole, ".", cost.substr(point + 1)));
}

}

void StorePromotionView::show(Container&) {
    content = ClipLibrary::app().create("mcStorePromotion");
    content->text("$title").setText(LanguageData::localize(LanguageKey::PROMOTION));
    content->text("$buy.$text").setText(LanguageData::localize(LanguageKey::BUY));
    content->text("$gold").setText(LanguageData::localize(LanguageKey::BARS));
    content->text("$amount").setText(NumberUtil::round(Text::of(amountInt + free)));
    content->text("$cost").setText(getPrice(cost, 0));
    content->text("$cost_old").setText(getPrice(cost, FORMER_SURCHARGE));
    // The free bars don't count here: 5000 with 2500 on top reads 7500 but keeps the icon of frame
    // 2.
    content->clip("$icon").goToAndStop(amountInt >= LARGE_PACKAGE ? 1 : 2);

    popup = make<Popup>(
        *content,
        Popup::Options{.darkness = 0.8, .bar = Popup::Bar::shown, .hidesOthers = true, .onClosed = {this, &StorePromotionView::destroy}});
    popup->window->addEventToButton("$buy", {this, &StorePromotionView::onClickBuy});
    popup->window->addEventToButton("$close", {this, [] { StoreController::getInstance().hide(); }});
}

void StorePromotionView::onClickBuy() {
    // Added before the request goes out, so that a completion during the broadcast is heard too.
    EventBroadcaster::addEventListener(TransactionEvent::COMPLETE, this, &StorePromotionView::onTransactionComplete);
    // The request names the package by its amount without the free bars.
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::COINS, amountInt));
}

void StorePromotionView::onTransactionComplete() {
    // Without this, a later transaction would be counted as a purchase of this promotion.
    EventBroadcaster::removeEventListener(TransactionEvent::COMPLETE, this, &StorePromotionView::onTransactionComplete);
    // Sends nothing unless sendShow() has recorded a level before.
    StoreUnlockPromotionMetricController::getInstance().sendBuy();
    StoreController::getInstance().hide();
}
