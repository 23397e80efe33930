/*
 * Holds the latest action and looks every tenth of a second whether a screen other than a level is
 * open; a code then goes to the server, and the reward in its reply is broadcast.
 */
#include "app/MobileActionController.h"

#include "base/net/MobileRequestController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "meta/reward/RewardEvent.h"

void MobileActionController::create(std::string_view newAction, const Value& newParams) {
    action = newAction;
    params = newParams;
    // Otherwise a call that still waits would run the new action a second time.
    next.cancel();
    execute();
}

void MobileActionController::execute() {
    const auto screen = ScreenManager::getInstance().getCurrentScreenId();
    if (screen.empty() || screen == Screen::GAME) {
        next = delayedCall(0.1, {this, &MobileActionController::execute});
    } else if (action == REDEEM) {
        MobileRequestController::getInstance().redeemCode(params["id"], {this, &MobileActionController::onRedeemed}, {});
    }
}

void MobileActionController::onRedeemed(const Value& reply) {
    const auto& reward = reply["reward"];
    if (reward.isObject())
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, reward["type"].toInt(), reward["amount"].toInt()));
}
