#include "meta/heart/HeartObject.h"

#include "base/analytics/MixpanelController.h"
#include "base/config/RankingGlobal.h"
#include "base/player/Gift.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/GiftEvent.h"

void HeartObject::onClick() const {
    if (!model->canSendHeart()) return;
    const auto& player = UserDataController::getInstance().model;
    model->giftsModel->addGiftEntry({std::string(Gift::HEART), "", player.name, player.sessionStartedAt, model->facebookId, ""});
    if (RankingGlobal::hasFacebookData) GiftController::getInstance().sendHeartGift(model->facebookId, Gift::HEART);
    MixpanelController::getInstance().sendLives(origin, 1, "send_lives");
    model->markHeartAsSent();
    EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::HEART_GIFT_SENT, Gift::HEART, 1, model->facebookId));
}
