/*
 * Runs the sign-in from a click to the reloaded map, and the separate request to see the player's
 * friends. connect() covers the screen, starts a time limit and a moment later the sign-in itself,
 * whose answer comes back to one handler. The limit is shared state: while it waits, a sign-in is
 * under way and the screen is covered. Success reloads friends and map; failure or silence
 * uncovers the screen and tells the caller.
 */
#include "meta/social/friend/FacebookConnectUtil.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "meta/loading/DataLoaderView.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/AccountLoad.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/display/Stage.h"
#include "runtime/services/SocialNetwork.h"

namespace {

constexpr double NETWORK_PATIENCE = 60;  // seconds; the network's own window may never answer

// Both the clock and the mark of a running sign-in: isConnecting() asks nothing else.
TimedCall limit;
Ref<DataLoaderView> overlay;  // not the shared one, which the upload takes away when it is done

void uncover() {
    FacebookConnectUtil::destroy();
    EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
}

void loadCounts() {
    FriendsController::getInstance().loadFriendsCount();
    FriendsController::getInstance().loadSentGifts();
}

void reloadMap() {
    auto& levels = LevelController::getInstance();
    if (levels.data) return;  // the answer came so late that the player is in a level, or waits for its result
    // The level detail goes before the map is reloaded, on either of the two ways below.
    levels.destroyDetail();
    // On the map already, a reset is enough; from elsewhere the change of screen leads there.
    if (ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP) return MapController::getInstance().reset();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
}

void reloadFriends(const CallbackWith<bool>& callback) {
    auto& friends = FriendsController::getInstance();
    const auto onReply = [&friends, callback](const Value& reply) {
        friends.setData(reply["friend"].at(0));
        // The friends who don't play are loaded on the side: the callback below doesn't wait for
        // them.
        friends.loadNonPlayingFriendsData({&friends, &FriendsController::loadFriendsCount});
        callback(true);
    };
    GameRequestController::getInstance().getFriendsData({&friends, onReply});
}

}

bool FacebookConnectUtil::isAvailable() { return SocialNetwork::client && !Settings::apiHost.empty(); }

bool FacebookConnectUtil::isConnecting() { return limit.isWaiting(); }

// No loading indicator: the caller's panel says that it waits, and its window can be closed whoever stays silent.
void FacebookConnectUtil::requestFriendsPermission(const CallbackWith<bool>& callback) {
    auto& network = SocialNetworkController::getInstance();
    const auto onAnswer = [&network, callback](bool isGranted) {
        if (!isGranted) return callback(false);
        // The order matters: the network's list is updated first, and only then is the server
        // asked for the friends' data.
        network.updateFriends({&network, [callback] { reloadFriends(callback); }});
    };
    network.requestPermissions(SocialNetworkController::PERMISSION_FRIENDS, {&network, onAnswer});
}

void FacebookConnectUtil::connect(bool resultView, const Callback& onFailed, bool window) {
    // A second tap during a sign-in is dropped, and its `onFailed` is not called.
    if (isConnecting()) return;
    auto& network = SocialNetworkController::getInstance();
    GameAnalyticsController::getInstance().trackDesignEvent(window       ? "FacebookConnect:Window"
                                                            : resultView ? "FacebookConnect:Result"
                                                                         : "FacebookConnect:Detail");
    if (!overlay) overlay = make<DataLoaderView>();
    overlay->create(*Stage::get().classic);
    make<GameLoaderView>(*Stage::get().classic);
    // Shared by the time limit and by a refusal, so both end the same way for the caller.
    const auto giveUp = [onFailed] {
        uncover();
        onFailed();
    };
    limit = delayedCall(NETWORK_PATIENCE, {&network, giveUp});
    const auto onResponse = [giveUp](bool isSignedIn) {
        // This must be read before the cancel, which would make each answer look late.
        const bool isAwaited = limit.isWaiting();
        limit.cancel();
        // A refusal after the limit is ignored, since giveUp() has run already. With an answer
        // after 70 seconds, the caller was told at 60.
        if (!isSignedIn) return isAwaited ? giveUp() : void();
        SharedObjectPersist::getInstance().setData(States::HAS_SIGNED_IN, "true");
        GameAnalyticsController::getInstance().trackDesignEvent("Facebook:Connect");
        auto& friends = FriendsController::getInstance();
        friends.loadNonPlayingFriendsData({&friends, &loadCounts});
        // A late success still counts: the account is in place by now, so the map has to show it.
        reloadMap();
        // After the limit the screen is uncovered already, and whatever covers it now is not this
        // sign-in's.
        if (isAwaited) uncover();
    };
    const auto signIn = [&network, onResponse, resultView] {
        const CallbackWith<bool> done(&network, onResponse);
        const auto type = resultView ? "result" : "level";
        const int level = UserDataController::getInstance().model.maxLevel;
        // On a touch device the network's own sign-in comes first; elsewhere the token is at hand
        // and AccountLoad can start at once.
        if (DeviceUtil::isTouch) return network.connectFacebook(done, type, level);
        make<AccountLoad>(type, level, done);
    };
    // The short delay lets the covering views be set up before the sign-in begins.
    delayedCall(0.1, {&network, signIn});
}

void FacebookConnectUtil::destroy() {
    // The shared reference is emptied first, so a second call finds nothing to remove and the next
    // connect() makes a new overlay.
    if (overlay) std::exchange(overlay, {})->destroy();
}
