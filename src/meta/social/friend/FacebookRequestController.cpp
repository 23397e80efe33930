/*
 * Passes invitations, gifts, posts and permission requests to SocialNetworkController and deals
 * with what comes back. Invitations sent are paid for through a reward event, while recipients who
 * got nothing return through onUnsent(), which clears their mark in the friends model and
 * broadcasts the change. Only requestPermissions() checks here whether the player is signed in.
 */
#include "meta/social/friend/FacebookRequestController.h"

#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/Gift.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/StringUtil.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/SocialNetworkController.h"

void FacebookRequestController::sendInvite(const std::string& playerName, const Ids& to) {
    // The placeholder is filled after translation, so each language can put the name where it
    // belongs.
    const auto message = StringUtil::fill(LanguageData::localize(LanguageKey::SENT_YOU_REQUEST), {{"[userName]", playerName}});
    SocialNetworkController::getInstance().sendInvite(message, to, {this, &FacebookRequestController::onInvited},
                                                      {this, &FacebookRequestController::onUnsent});
}

void FacebookRequestController::onInvited(int count) {
    // The count is the amount of the reward: three people invited give 3 gold.
    EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, count));
}

// Of all gifts only a life marks a friend as served: thanks and wishes leave nothing to take back.
void FacebookRequestController::sendGift(std::string_view giftID, const Ids& to, const std::string& message, const Callback& onSent) {
    // Left empty for other gifts, so nobody's mark is cleared on their account.
    CallbackWith<const Ids&> takeBack;
    if (giftID == Gift::HEART) takeBack = {this, &FacebookRequestController::onUnsent};
    SocialNetworkController::getInstance().sendGift(giftID, message, to, onSent, takeBack);
}

// Friends count as served from the player's tap on. Those to whom the window sent nothing may be served again.
void FacebookRequestController::onUnsent(const Ids& ids) {
    const auto& friends = FriendsController::getInstance().model;
    // Without a friends model there are no marks to clear.
    if (!friends) return;
    for (const auto& id : ids) {
        const auto one = friends->getAnybodyByFacebookID(id);
        // An id that the model doesn't know is passed over, and the rest are still handled.
        if (!one) continue;
        one->markAsUnsent();
        // One event goes out for each friend, after the mark is cleared, so listeners find the
        // model up to date.
        EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::HEART_GIFT_UNSENT, Gift::HEART, 1, id));
    }
}

void FacebookRequestController::share(const std::string& title, const std::string& message, const std::string& link,
                                      const std::string& picture) {
    SocialNetworkController::getInstance().share(title, message, link, picture);
}

void FacebookRequestController::requestPermissions(std::string_view permissions, const CallbackWith<bool>& callback) {
    if (RankingGlobal::hasFacebookData) SocialNetworkController::getInstance().requestPermissions(permissions, callback);
}
