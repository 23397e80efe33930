#include "meta/social/friend/FacebookConnectUtil.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/services/SocialNetwork.h"

namespace {

constexpr double PATIENCE = 60;  // seconds; the network's own window may never answer

TimedCall limit;

void hideIndicator() { EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER)); }

void reloadMap() {
    auto& levels = LevelController::getInstance();
    if (levels.view) return;  // the answer came so late that the player has begun a level
    levels.destroyDetail();
    if (ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP) return MapController::getInstance().reset();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
}

void reloadFriends(const CallbackWith<bool>& callback) {
    auto& friends = FriendsController::getInstance();
    const auto onReply = [&friends, callback](const Value& reply) {
        friends.setData(reply["friend"].at(0));
        friends.loadNonPlayingFriendsData({&friends, &FriendsController::loadFriendsCount});
        callback(true);
    };
    GameRequestController::getInstance().getFriendsData({&friends, onReply});
}

}

bool FacebookConnectUtil::isAvailable() { return SocialNetwork::client && !Settings::apiHost.empty(); }

// No loading indicator: the caller's panel says that it waits, and its window can be closed whoever stays silent.
void FacebookConnectUtil::requestFriendsPermission(const CallbackWith<bool>& callback) {
    auto& network = SocialNetworkController::getInstance();
    const auto onAnswer = [&network, callback](bool isGranted) {
        if (!isGranted) return callback(false);
        network.updateFriends({&network, [callback] { reloadFriends(callback); }});
    };
    network.requestPermissions(SocialNetworkController::PERMISSION_FRIENDS, {&network, onAnswer});
}

void FacebookConnectUtil::connect(bool resultView, const Callback& onFailed) {
    if (limit.isWaiting()) return;
    auto& network = SocialNetworkController::getInstance();
    GameAnalyticsController::getInstance().trackDesignEvent("FacebookConnect:Window");
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    const auto giveUp = [onFailed] {
        hideIndicator();
        onFailed();
    };
    limit = delayedCall(PATIENCE, {&network, giveUp});
    const auto onResponse = [giveUp](bool isSignedIn) {
        if (limit.isWaiting()) {
            limit.cancel();
            isSignedIn ? hideIndicator() : giveUp();
        }
        if (!isSignedIn) return;
        SharedObjectPersist::getInstance().setData("hasFacebookData", "true");
        reloadMap();
    };
    network.connectFacebook({&network, onResponse}, resultView ? "result" : "level", UserDataController::getInstance().model.maxLevel);
}
