/*
 * Answers the gift events of the game by sending requests through the social network and by
 * settling what was received. The first half hands lives and wishes to FacebookRequestController.
 * The second half keeps a record on the device of which server requests were taken, so that a gift
 * still listed by the server isn't credited again. Call init before any event is broadcast, since
 * it registers the listeners.
 */
#include "meta/social/friend/GiftController.h"

#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/Gift.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/States.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"

namespace {
constexpr auto CLAIM = "gift:";
}

void GiftController::init() {
    EventBroadcaster::addEventListener(GiftEvent::REQUEST, this, &GiftController::onRequest);
    EventBroadcaster::addEventListener(GiftEvent::RETURN_REQUEST, this, &GiftController::onReturnRequest);
    EventBroadcaster::addEventListener(GiftEvent::SEND_GIFT, this, &GiftController::onSendGift);
    EventBroadcaster::addEventListener(GiftEvent::SEND_GIFT_LIST, this, &GiftController::onSendGiftList);
    EventBroadcaster::addEventListener(GiftEvent::REMOVE_GIFT_ENTRY, this, &GiftController::onRemoveGiftEntry);
}

void GiftController::sendHeartGiftToList(const std::vector<std::string>& facebookIds, std::string_view giftType, const Callback& onSent) {
    const auto message = Gift::isHeart(giftType) ? LanguageData::localize(LanguageKey::I_SENT_YOU_HEART) : "";
    FacebookRequestController::getInstance().sendGift(giftType, facebookIds, message, onSent);
}

void GiftController::sendHeartNoReturnGift(const std::string& facebookId, std::string_view giftType) {
    if (giftType != Gift::NOTHING) sendHeartGift(facebookId, giftType);
}

void GiftController::requestHeartGift() {
    FacebookRequestController::getInstance().sendGiftToAll(Gift::HEART_REQUEST,
                                                           LanguageData::localize(LanguageKey::HELP_ME_WITH_HEART_PLEASE));
}

void GiftController::getReceivedList() {
    // Names are looked up while the reply is read, so a sender who isn't yet in the friends list
    // gets an empty one.
    GameRequestController::getInstance().getReceivedGifts(
        {this,
         [](const Value& reply) { UserDataController::getInstance().model.deserializeGiftsReceived(reply, FriendsController::getName); }});
}

void GiftController::onRequest(const GiftEvent& event) {
    if (event.giftType == Gift::HEART_REQUEST || event.giftType == Gift::ENERGY_REQUEST) requestHeartGift();
}

// The friend's request stays in the inbox until a life has gone: the player may still think better of it.
void GiftController::onReturnRequest(const GiftEvent& event) {
    if (event.giftType != Gift::HEART_REQUEST) return;
    // The event is captured by value, for the answer may come after the broadcast is over and its
    // event gone.
    const auto onSent = [this, event] {
        onRemoveGiftEntry(event);
        InboxController::getInstance().count(InboxEntryType::INBOX_ENTRY_GIFT_REQUEST);
        EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::REMOVE_ENTRY, event.giftType, event.facebookIdTo, event.giftID));
    };
    sendHeartGiftToList({event.facebookIdTo}, event.giftType, {this, onSent});
}

bool GiftController::take(const std::string& requestID) {
    constexpr auto LATEST = "runemeadow_gifts_taken";
    constexpr size_t REMEMBERED = 500;  // of older ones the server has long since heard
    // A gift without an id can't be remembered, so it counts as new each time.
    if (requestID.empty()) return true;
    if (!Ledger::claim(CLAIM + requestID)) return false;
    auto latest = States::getData(LATEST).list();
    latest.push_back(requestID);
    // New ids go to the back, so the front is the oldest. The 501st id pushes it out: its claim is
    // released first, while the id can still be read, and from then on isTaken is false for it.
    // This keeps the list and the claims in step.
    if (latest.size() > REMEMBERED) {
        Ledger::release(CLAIM + latest.front().toText());
        latest.erase(latest.begin());
    }
    States::setData(LATEST, latest);
    return true;
}

bool GiftController::isTaken(const std::string& requestID) { return Ledger::isClaimed(CLAIM + requestID); }

void GiftController::creditLife() {
    auto& player = UserDataController::getInstance();
    // The last argument is worked out before the life is added: it is true with four hearts of
    // five and false with five.
    player.changeHeartsAmount(1, false, player.model.hearts.amount < UserDataController::MAX_HEARTS);
}

void GiftController::onSendGift(const GiftEvent& event) {
    sendHeartNoReturnGift(event.facebookIdTo, event.giftType);
    // The present in return goes out whatever the id, but the life is credited only when take
    // accepts it, so a second event with the same id adds none.
    if (take(event.giftID)) creditLife();
}

void GiftController::onSendGiftList(const GiftEvent& event) { sendHeartGiftToList(event.facebookIdsList, event.giftType); }

void GiftController::onRemoveGiftEntry(const GiftEvent& event) {
    // The result doesn't matter here: the gift may have been claimed before, and the server must
    // be told either way.
    take(event.giftID);
    GameRequestController::getInstance().receiveGift(event.giftID);
}
