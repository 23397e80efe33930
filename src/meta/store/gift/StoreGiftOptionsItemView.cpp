/*
 * Draws one gift package with its price and carries its purchase over the event bus. A tap
 * broadcasts a REQUEST, and the row then listens for three outcomes until the first of them
 * arrives. COMPLETE saves the gift through StoreGiftController; the other two make the button work
 * again, if the window is still there.
 */
#include "meta/store/gift/StoreGiftOptionsItemView.h"

#include "base/language/LanguageData.h"
#include "engine/classic/ClassicButton.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/store/gift/StoreGiftArt.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr std::string_view OUTCOMES[] = {TransactionEvent::COMPLETE, TransactionEvent::DENIED, TransactionEvent::ERROR};

}

void StoreGiftOptionsItemView::build() {
    const auto clip = StoreGiftArt::create("mcBuyGiftOptionsItem");
    clip->name = Text::join("package_", package.number);
    clip->x = place.x;
    clip->y = place.y;
    StoreGiftArt::showContents(*clip, &package);
    clip->text("$button.$text").setText(LanguageData::LANGUAGE == "pt" ? package.priceInReais : package.priceInDollars);
    parent.addChild(clip);
    button = make<ClassicButton>(refTo(&clip->clip("$button")), Callback(this, &StoreGiftOptionsItemView::onClickBuy));
}

void StoreGiftOptionsItemView::onClickBuy() {
    // A tap during another purchase is dropped: onOutcome() looks only at the type of an event,
    // not at whose purchase it is about.
    if (TransactionController::getInstance().isBusy()) return;
    button->removeEvents();
    StoreGiftController::getInstance().noteReceiver(package.number);
    // The listeners are added before the request goes out, so that an answer given during the
    // broadcast isn't missed.
    for (const auto type : OUTCOMES) EventBroadcaster::addEventListener(type, this, &StoreGiftOptionsItemView::onOutcome);
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::CHRISTMAS_GIFT, package.number,
                                                      Text::join("christmas_gift_", package.number)));
}

void StoreGiftOptionsItemView::onOutcome(const TransactionEvent& event) {
    // All three go at the first outcome, or this row would also react to the purchase of another
    // one.
    for (const auto type : OUTCOMES) EventBroadcaster::removeEventListener(type, this, &StoreGiftOptionsItemView::onOutcome);
    if (event.type == TransactionEvent::COMPLETE) {
        StoreGiftController::getInstance().saveGift(event.transactionContext);
    } else if (button) {
        button->addEvents();
    }
}

// No end(): a purchase may still be under way.
void StoreGiftOptionsItemView::destroy() { std::exchange(button, nullptr)->destroy(); }
