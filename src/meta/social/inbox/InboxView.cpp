/*
 * Shows the first entries of the inbox as rows in a popup and keeps those rows in step with the
 * model. Changes arrive as REMOVE_ENTRY events: the entry leaves the model first, then its row
 * slides out and the others move up. Accepting all works in passes that repeat until the popup is
 * closing, with the rows left standing meanwhile. The popup calls destroy() when it has closed, so
 * hide() only starts the closing.
 */
#include "meta/social/inbox/InboxView.h"

#include <algorithm>
#include <ranges>

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/social/inbox/InboxItemView.h"
#include "meta/social/inbox/MobileInboxUtil.h"
#include "meta/ui/Popup.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr size_t MOST_ROWS = 20;

InboxController& inbox() { return InboxController::getInstance(); }

}

void InboxView::build() {
    const auto content = ClipLibrary::app().create("mcInbox");
    content->child("$amountText").visible = false;
    content->child("$list.$mailbox").visible = model->vEntries.size() <= 2;  // more rows would leave only scraps of it
    content->text("$title").setText(LanguageData::localize(LanguageKey::INBOX));
    content->text("$send_all.$text").setText(LanguageData::localize(LanguageKey::ACCEPT_ALL));
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.8, .bar = Popup::Bar::hidden, .onClosed = {this, &InboxView::destroy}});
    popup->window->addEventToButton("$close", {this, &InboxView::onClickClose});
    popup->window->addEventToButton("$send_all", {this, &InboxView::onClickAll});
    list = make<MobileInboxUtil>(popup->scale);
    list->addEvents();
    popup->container->addChild(list->mask);
    EventBroadcaster::addEventListener(InboxEvent::REMOVE_ENTRY, this, &InboxView::onItemRemove);
    inbox().itemsCount = int(model->vEntries.size());
    createItems();
}

// Requests for help stand first.
void InboxView::createItems() {
    // A copy is cut and sorted, so the model keeps the order of the server. The cut comes first: a
    // request for help in place 21 gets no row until this method runs again.
    auto shown = model->vEntries;
    shown.resize(std::min(shown.size(), MOST_ROWS));
    std::ranges::stable_partition(shown, [](const auto& entry) { return entry.entryType == InboxEntryType::INBOX_LEVEL_UNLOCK_REQUEST; });
    for (const auto& entry : shown) {
        const auto row = make<InboxItemView>(entry, model->userName);
        row->sprite->y = list->getRowY(vItems.size());
        vItems.push_back(row);
        vItem.push_back(row);
    }
    // The top of the row after the last is the height of all rows: three rows at scale 1.5 make
    // 432 pixels.
    list->setLength(list->getRowY(vItems.size()));
    // The callback holds its own copy of the rows, so its row numbers stay right when
    // refreshItemPositions() erases from vItems.
    list->drawRows(vItems.size(), 1, {this, [this, rows = vItems](size_t row) { rows[row]->createGpu(*list); }});
}

void InboxView::onItemRemove(const InboxEvent& event) {
    // This has to happen even while the popup is closing, or the model would keep an entry that is
    // done with.
    model->removeEntryByRequestID(event.requestID);
    if (popup->isClosing) return;
    if (model->vEntries.empty()) return inbox().hide();
    if (isAcceptAll) return;
    // An entry that the server has listed twice has two rows.
    for (const auto& row : vItems) {
        if (row->model.requestID == event.requestID) row->hide();
    }
    refreshItemPositions();
}

void InboxView::refreshItemPositions() {
    std::erase_if(vItems, [](const auto& row) { return row->isLeaving; });
    // With 25 entries the first 20 get rows; when those have all left, this makes rows for the
    // other 5. The model can't be empty here, as onItemRemove() has returned before.
    if (vItems.empty()) return createItems();  // of the entries that had no row yet
    for (size_t row = 0; row < vItems.size(); row++)
        tween(vItems[row]->sprite, 0.4).delay(0.2).to(Prop::y, list->getRowY(row)).ease(Ease::quintIn);
    list->setLength(list->getRowY(vItems.size()));
}

void InboxView::onClickClose() {
    inbox().action = "close";
    AnalyticsController::getInstance().trackEvent("inbox", "click", "inbox");
    inbox().hide();
}

void InboxView::onClickAll() {
    // A second click must not start a second chain of passes.
    if (std::exchange(isAcceptAll, true)) return;
    list->container->touchable = false;
    acceptNextPass();
}

void InboxView::acceptNextPass() {
    // This ends the chain, which otherwise calls itself again after each pass.
    if (popup->isClosing) return;
    inbox().action = "accept_all";
    AnalyticsController::getInstance().trackEvent("inbox", "click", "accept_all");
    GameAnalyticsController::getInstance().trackDesignEvent("InboxWindow:AcceptAll");
    model->acceptAll();
    delayedCall(1, {this, &InboxView::acceptNextPass});
}

void InboxView::hide() {
    list->removeEvents();
    popup->hide();
}

void InboxView::destroy() {
    EventBroadcaster::removeEventListener(InboxEvent::REMOVE_ENTRY, this, &InboxView::onItemRemove);
    list->destroy();
    vItems.clear();
    ItemsView::destroy();
}
