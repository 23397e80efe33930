#include "meta/social/friend/GiftController.h"

#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/Gift.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/SocialNetworkController.h"

void GiftController::init() {
    EventBroadcaster::addEventListener(GiftEvent::REQUEST, this, &GiftController::onRequest);
    EventBroadcaster::addEventListener(GiftEvent::RETURN_REQUEST, this, &GiftController::onReturnRequest);
    EventBroadcaster::addEventListener(GiftEvent::SEND_GIFT, this, &GiftController::onSendGift);
    EventBroadcaster::addEventListener(GiftEvent::SEND_GIFT_LIST, this, &GiftController::onSendGiftList);
    EventBroadcaster::addEventListener(GiftEvent::REMOVE_GIFT_ENTRY, this, &GiftController::onRemoveGiftEntry);
}

void GiftController::sendHeartGiftToList(const std::vector<std::string>& facebookIds, std::string_view giftType) {
    const auto message = Gift::isHeart(giftType) ? LanguageData::localize(LanguageKey::I_SENT_YOU_HEART) : "";
    SocialNetworkController::getInstance().sendGift(giftType, message, facebookIds);
}

void GiftController::sendHeartNoReturnGift(const std::string& facebookId, std::string_view giftType) {
    if (giftType != Gift::NOTHING) sendHeartGift(facebookId, giftType);
}

void GiftController::requestHeartGift() {
    SocialNetworkController::getInstance().sendGift(Gift::HEART_REQUEST, LanguageData::localize(LanguageKey::HELP_ME_WITH_HEART_PLEASE));
}

void GiftController::getReceivedList() {
    GameRequestController::getInstance().getReceivedGifts(
        {this,
         [](const Value& reply) { UserDataController::getInstance().model.deserializeGiftsReceived(reply, FriendsController::getName); }});
}

void GiftController::onRequest(const GiftEvent& event) {
    if (event.giftType == Gift::HEART_REQUEST || event.giftType == Gift::ENERGY_REQUEST) requestHeartGift();
}

void GiftController::onReturnRequest(const GiftEvent& event) {
    if (event.giftType == Gift::HEART_REQUEST) sendHeartGift(event.facebookIdTo, event.giftType);
}

// The server counts the life itself when it hears that the gift was taken.
void GiftController::onSendGift(const GiftEvent& event) {
    sendHeartNoReturnGift(event.facebookIdTo, event.giftType);
    auto& player = UserDataController::getInstance();
    player.changeHeartsAmount(1, false, player.model.hearts.amount < UserDataController::MAX_HEARTS);
}

void GiftController::onSendGiftList(const GiftEvent& event) { sendHeartGiftToList(event.facebookIdsList, event.giftType); }

void GiftController::onRemoveGiftEntry(const GiftEvent& event) { GameRequestController::getInstance().receiveGift(event.giftID); }
