/*
 * Runs one heart through its two states, can send and sent, and keeps the clip's frame, the name
 * label and the button in step with them. A click greys the heart, records the gift or invitation
 * in the friend's model and broadcasts an event. That event comes back through onGift() to every
 * built heart for the same friend, this one included, and each asks the model again. build() must
 * run before the heart reacts to such events, and destroy() takes the listeners off.
 */
#include "meta/heart/HeartObject.h"

#include "base/analytics/MixpanelController.h"
#include "base/config/RankingGlobal.h"
#include "base/player/Gift.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/classic/ClassicButton.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/ui/UserInterfaceDescription.h"
#include "meta/ui/UserInterfaceFactory.h"
#include "runtime/vector/ClipText.h"

namespace {
constexpr int CAN_SEND = 1, SENT = 2;  // frames
}

HeartObject::HeartObject(Ref<Clip> content, Ref<FriendModel> model, bool useButton, Callback onChange)
    : content(std::move(content)), model(std::move(model)), useButton(useButton), onChange(std::move(onChange)) {}

void HeartObject::build() {
    origin = "map";
    if (LevelResultController::getInstance().view) origin = "level_result_ranking";
    // Checked last, so an open level detail wins over a result view that exists at the same time.
    if (LevelController::getInstance().detail) origin = "level_detail_ranking";
    refresh();
    for (const auto type : {GiftEvent::HEART_GIFT_SENT, GiftEvent::HEART_GIFT_UNSENT})
        EventBroadcaster::addEventListener(type, this, &HeartObject::onGift);
}

void HeartObject::refresh() {
    // Somebody who doesn't play can be invited as long as the flag in the model is unset; for a
    // player the model decides whether a life may be sent.
    const bool canSend = model->nonPlayer ? !model->nonPlayerInviteSent : model->canSendHeart();
    canSend ? highlight() : lowlight();
}

void HeartObject::onGift(const GiftEvent& event) {
    if (event.facebookIdTo != model->facebookId) return;
    refresh();
    // Called after refresh(), so the owner finds the clip on its new frame.
    onChange();
}

void HeartObject::highlight() {
    content->goToAndStop(CAN_SEND);
    addEvents();
    // highlight() can run again while the heart is already lit, and the label is then kept.
    if (description) return;
    const auto label = UserInterfaceFactory::getDescription(Text::escape(PersonUtil::getFirstName(model->name)), UserInterfaceType::USER);
    description = make<UserInterfaceDescription>(content, label, UserInterfaceDescriptionAlign::UP);
    description->getTextField().setAutoSize(ClipText::center);
    // Read after the text is set and sized, so that the background grows with the name: a text
    // height of 20 gives 48.
    description->getBG().setHeight(28 + description->getTextField().textHeight());
}

void HeartObject::lowlight() {
    content->goToAndStop(SENT);
    removeEvents();
    if (const auto label = std::exchange(description, nullptr)) label->destroy();
}

void HeartObject::addEvents() {
    // Keeps a repeated highlight() from putting a second button on the same clip.
    if (!sendButton)
        sendButton = make<ClassicButton>(useButton ? refTo(&content->clip("$heart")) : content, Callback{this, &HeartObject::onClick});
}

void HeartObject::removeEvents() {
    if (const auto button = std::exchange(sendButton, nullptr)) button->destroy();
}

void HeartObject::onClick() {
    // A direct call on a grey heart does nothing, so a friend isn't served twice.
    if (content->currentFrame() == SENT) return;
    lowlight();
    const auto& player = UserDataController::getInstance().model;
    if (model->nonPlayer) {
        model->nonPlayerInviteSent = true;
        FacebookRequestController::getInstance().sendInvite(player.name, {model->facebookId});
    } else {
        // The entry is added to the friend's model in any case; only the request to the server
        // depends on the Facebook data.
        model->giftsModel->addGiftEntry({std::string(Gift::HEART), "", player.name, player.sessionStartedAt, model->facebookId, ""});
        if (RankingGlobal::hasFacebookData) GiftController::getInstance().sendHeartGift(model->facebookId, Gift::HEART);
    }
    // The last value tells the two cases apart: 1 for an invitation, 2 for a life.
    AnalyticsController::getInstance().trackEvent("ranking", "click", "send_one", model->nonPlayer ? 1 : 2);
    MixpanelController::getInstance().sendLives(origin, 1, "send_lives");
    markAsSent();
}

void HeartObject::markAsSent() {
    // The model has to be marked before the broadcast, because the listening hearts read it to
    // choose their state. onChange also comes by way of that event, not from onClick().
    model->markHeartAsSent();
    EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::HEART_GIFT_SENT, Gift::HEART, 1, model->facebookId));
}

void HeartObject::destroy() {
    // Takes the label and the button away too, and leaves the clip on its grey frame.
    lowlight();
    for (const auto type : {GiftEvent::HEART_GIFT_SENT, GiftEvent::HEART_GIFT_UNSENT})
        EventBroadcaster::removeEventListener(type, this, &HeartObject::onGift);
    onChange = {};
    end();
}
