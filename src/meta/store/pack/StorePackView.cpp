/*
 * Does what the pack windows have in common: it fills the clip, opens it as a popup and handles
 * the buy and close buttons. A derived class calls setOffer() and setSlot() for the contents and
 * show() to open the window. When the popup has closed it calls destroy().
 */
#include "meta/store/pack/StorePackView.h"

#include "base/analytics/MixpanelController.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/store/StoreController.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/transaction/TransactionOptionsModel.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

StorePackView::StorePackView(std::string_view clip, std::string_view name) : content(ClipLibrary::app().create(clip)), name(name) {}

void StorePackView::setOffer(std::string_view titleKey, const PackContents::Pack& pack, const std::string& gold) {
    // The currency goes by the language of the game.
    const auto currency = StoreCurrencyUtil::getCurrency(LanguageData::LANGUAGE);
    content->text("$title").setText(LanguageData::localize(titleKey));
    content->text("$cost").setText(pack.price.getText(currency));
    content->text("$cost_old").setText(pack.oldPrice.getText(currency));
    content->text("$amount_01").setText(gold);
    content->text("$description_01").setText(LanguageData::localize(LanguageKey::BARS));
    content->text("$buy.$text").setText(LanguageData::localize(LanguageKey::BUY));
}

// The number is part of the clip's names: slot 3 fills "$icon_03", "$amount_03" and
// "$description_03". The gold has slot 1, which setOffer() fills, so the items begin at 2. The
// item itself serves as the frame of both icon parts.
void StorePackView::setSlot(int number, Item item, const std::string& amount, const std::string& description) {
    for (const auto* const part : {".$icon", ".$base"}) content->clip(Text::join("$icon_0", number, part)).goToAndStop(item);
    content->text(Text::join("$amount_0", number)).setText(amount);
    content->text(Text::join("$description_0", number)).setText(description);
}

void StorePackView::show() {
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.8, .bar = Popup::Bar::hidden, .onClosed = {this, &StorePackView::destroy}});
    popup->window->addEventToButton("$close", {this, &StorePackView::onClickClose});
    popup->window->addEventToButton("$buy", {this, &StorePackView::onClickBuy});
}

// The window may be gone before the pack is paid for.
void StorePackView::buy(std::string_view type, const std::string& context) {
    // Takes a copy of the name instead of `this`, and is bound to the analytics controller below,
    // so the purchase is reported even without the window.
    const auto onBought = [name = name] { MixpanelController::getInstance().hidePackWindow(name, "purchase", 0); };
    PackPurchase::buy(type, context, {&MixpanelController::getInstance(), onBought});
}

void StorePackView::onClickClose() {
    StoreController::getInstance().hide();
    MixpanelController::getInstance().hidePackWindow(name, "close", getSecondsLeft());
}

// Needs the popup, so show() must have been called.
void StorePackView::hide() { popup->hide(); }
