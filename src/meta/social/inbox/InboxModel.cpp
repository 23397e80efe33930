/*
 * Holds the entries of the inbox and can accept them in bulk. A pass takes entries from the front
 * and splits them in two: gifts and level requests are settled at once, while wishes for a life
 * are settled only when the hearts have been sent. Until then the wishes return to the list.
 */
#include "meta/social/inbox/InboxModel.h"

#include <algorithm>

#include "base/net/GameRequestController.h"
#include "base/player/Gift.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"

using enum InboxEntryType;

namespace {

using Ids = std::vector<std::string>;

// A friend with several entries gets one heart, not one for each.
void addOnce(Ids& ids, const std::string& id) {
    if (!id.empty() && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

void sendThanks(const Ids& to) {
    if (!to.empty()) EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::SEND_GIFT_LIST, Gift::HEART_NO_RETURN, 1, "", "", to));
}

void answerWishes(const Value::List& requestIDs, const Ids& friends) {
    const auto onSent = [requestIDs] {
        for (const auto& id : requestIDs) {
            GiftController::take(id.toText());
            // Goes through the controller, because `acceptAll` has mounted the inbox again and the
            // list that started this may no longer be the current one.
            InboxController::getInstance().model->removeEntryByRequestID(id.toText());
            EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::REMOVE_ENTRY, std::string(Gift::HEART_REQUEST), "", id.toText()));
        }
        GameRequestController::getInstance().receiveAllGifts(requestIDs);
    };
    auto& gifts = GiftController::getInstance();
    if (!friends.empty()) gifts.sendHeartGiftToList(friends, Gift::HEART_REQUEST, {&gifts, onSent});
}

}

void InboxModel::removeEntryByRequestID(const std::string& requestID) {
    std::erase_if(vEntries, [&](const auto& entry) { return entry.requestID == requestID; });
}

int InboxModel::getUnreadEntries() const { return int(std::ranges::count(vEntries, false, &InboxEntryModel::checked)); }

bool InboxModel::hasUnreadUnlocksOrCrossPromotion() const {
    return std::ranges::any_of(vEntries, [](const auto& entry) {
        return entry.isCrossPromotion() || (entry.entryType == INBOX_LEVEL_UNLOCK_REQUEST && !entry.checked);
    });
}

void InboxModel::acceptAll() {
    Value::List requestIDs, wishes;
    Ids itemsToSend, itemsToSendNoReturn;
    // PASS_SIZE limits both lists together; what is beyond it waits for another call. Each round
    // removes at least the first entry, so the loop ends.
    while (requestIDs.size() + wishes.size() < PASS_SIZE && !vEntries.empty()) {
        // A copy, since the entry is still read after it has been removed from the list.
        const auto entry = vEntries.front();
        const bool isWish = entry.entryType == INBOX_ENTRY_GIFT_REQUEST && !entry.userFacebookID.empty();  // else nobody to answer
        (isWish ? wishes : requestIDs).push_back(entry.requestID);
        InboxController::getInstance().count(entry.entryType);
        if (isWish) addOnce(itemsToSend, entry.userFacebookID);
        if (entry.entryType == INBOX_ENTRY_GIFT_RECEIVED) addOnce(itemsToSendNoReturn, entry.userFacebookID);
        const bool isLife = entry.entryType == INBOX_ENTRY_GIFT_RECEIVED || entry.entryType == INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN;
        // `take` stands before `isLife` so that level requests are taken too. A life is credited
        // only when `take` returns true.
        if (!isWish && GiftController::take(entry.requestID) && isLife) GiftController::creditLife();
        removeEntryByRequestID(entry.requestID);
        EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::REMOVE_ENTRY, entry.entryID, entry.userFacebookID, entry.requestID));
    }
    if (!requestIDs.empty()) {
        GameRequestController::getInstance().receiveAllGifts(requestIDs, {this, [=] { sendThanks(itemsToSendNoReturn); }});
    }
    if (wishes.empty()) return;
    // This brings the wishes back because they were not given to `take`, and mounting leaves out
    // only what was taken. From here on only local values are used.
    InboxController::getInstance().mountInbox();  // the new list has them until a life has gone
    answerWishes(wishes, itemsToSend);
}
