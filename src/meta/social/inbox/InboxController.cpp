/*
 * Turns the gifts in the player's record into a list of entries and runs the one window that shows
 * them. A new list is built whenever the inbox is mounted, while an open window goes on with the
 * list it was given. Opening sets the counters to zero, accepted entries raise them, and closing
 * reports them and drops what was taken meanwhile.
 */
#include "meta/social/inbox/InboxController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/GameUtil.h"
#include "base/player/Gift.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "meta/map/DueWindows.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/social/inbox/InboxView.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/time/Calls.h"

using enum InboxEntryType;

namespace {

// Any id other than these six is taken for a request for help with a level.
InboxEntryType getEntryType(std::string_view giftID) {
    if (giftID == Gift::HEART || giftID == Gift::ENERGY) return INBOX_ENTRY_GIFT_RECEIVED;
    if (giftID == Gift::HEART_REQUEST || giftID == Gift::ENERGY_REQUEST) return INBOX_ENTRY_GIFT_REQUEST;
    if (giftID == Gift::HEART_NO_RETURN || giftID == Gift::ENERGY_NO_RETURN) return INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN;
    return INBOX_LEVEL_UNLOCK_REQUEST;
}

}

void InboxController::mountInbox() {
    const auto& player = UserDataController::getInstance();
    // At a first sign-in the gifts can come before the account: one that was taken then could not be told to the server.
    const bool awaitsAccount = !SocialNetwork::getToken().isNull() && Ledger::getAccount().empty();
    // Asks again after each short delay until both conditions are met, so the caller returns at
    // once and must not expect a list yet.
    if (!player.isLoaded || awaitsAccount) {
        delayedCall(0.1, {this, &InboxController::mountInbox});
        return;
    }
    // Made before the check for gifts, so that a record without any replaces the old list with an
    // empty one.
    model = make<InboxModel>();
    if (!player.model.giftsModel) return;
    model->userName = player.model.name.empty() ? "You" : PersonUtil::getFirstName(player.model.name);
    for (const auto& gift : player.model.giftsModel->vGifts) {
        // An entry is found, taken and removed by its request id, so a gift without one can't be
        // handled. The record may still hold gifts that were taken already.
        if (gift.requestID.empty() || GiftController::isTaken(gift.requestID)) continue;
        model->addEntry({getEntryType(gift.type), gift.friendName, gift.facebookID, gift.type, gift.requestID, gift.levelid});
    }
}

void InboxController::loadAndShowInbox(bool usingButton) {
    AnalyticsController::getInstance().trackPageview("inbox/");
    if (usingButton) return open();
    // The start asks when the gifts have come, and when the player's record has.
    if (!view && !std::exchange(isLoading, true)) DueWindows::add({this, &InboxController::open});
}

void InboxController::open() {
    // Cleared before the early return, or a queued opening that finds no entries would block later
    // ones. A queued opening that comes after the player's tap finds `view` set and ends here.
    isLoading = false;
    if (view || !hasEntries()) return;
    itemsCount = 0;
    livesAccepted = 0;
    livesSent = 0;
    unlocksAccepted = 0;
    GameUtil::inboxOpen = true;
    view = make<InboxView>(model);
    const auto addMascots = [this] {
        // The window may have closed during the delay; mascots made then would have missed its
        // `hide`.
        if (view) mascots.emplace();
    };
    delayedCall(ScreenRuzuHappy::DELAY, {this, addMascots});
    GameAnalyticsController::getInstance().trackDesignEvent("InboxWindow:Show");
}

// An entry raises one of the three counters at most; an advertisement for another game raises
// none.
void InboxController::count(InboxEntryType accepted) {
    if (accepted == INBOX_ENTRY_GIFT_REQUEST) livesSent++;
    if (accepted == INBOX_ENTRY_GIFT_RECEIVED || accepted == INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN) livesAccepted++;
    if (accepted == INBOX_LEVEL_UNLOCK_REQUEST) unlocksAccepted++;
}

void InboxController::hide() {
    if (auto overlay = std::exchange(mascots, {})) overlay->hide();
    // `view` is emptied before the window is told to close, so a second call closes and reports
    // nothing again. It does still broadcast INBOX_CLOSED.
    if (const auto open = std::exchange(view, nullptr)) {
        open->hide();
        // A list that was made while the window was open has not heard what the player took there.
        std::erase_if(model->vEntries, [](const auto& entry) { return GiftController::isTaken(entry.requestID); });
        MixpanelController::getInstance().useInbox(origin, itemsCount, livesAccepted, livesSent, unlocksAccepted, action);
    }
    GameUtil::inboxOpen = false;
    EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::INBOX_CLOSED));
}
