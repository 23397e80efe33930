#include "app/PlayerLogin.h"

#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "meta/account/LocalData.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapController.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {

constexpr int FIRST_SOCIAL_LEVEL = 3;  // beginners are left in peace

GameRequestController& server() { return GameRequestController::getInstance(); }
UserDataController& player() { return UserDataController::getInstance(); }

void offerInbox() {
    auto& inbox = InboxController::getInstance();
    if (player().model.maxLevel >= FIRST_SOCIAL_LEVEL && inbox.hasToShowInbox()) inbox.loadAndShowInbox(false);
}

}

void PlayerLogin::checkToken() {
    auto& network = SocialNetworkController::getInstance();
    if (network.getSavedFacebookToken().toText().empty() && !network.isConnected()) return playAsGuest();
    LocalData::loadingFacebook = true;
    limit = delayedCall(FACEBOOK_CONNECT_TIME, {this, [this] { onFacebookConnectResponse(false); }});
    network.connectFacebook({this, &PlayerLogin::onFacebookConnectResponse}, SocialNetworkController::AT_START);
}

void PlayerLogin::onFacebookConnectResponse(bool isSignedIn) {
    limit.cancel();
    if (!isSignedIn) {
        LocalData::loadingFacebook = false;
        if (!RankingGlobal::hasFacebookData) playAsGuest();
        return;
    }
    SharedObjectPersist::getInstance().setData(States::HAS_SIGNED_IN, "true");
    limit = timeout(patience * 1000, {this, &PlayerLogin::playMeanwhile});
    // The saved token may have expired or be another player's; the social network's is the one that all other calls carry.
    const auto token = SocialNetworkController::getInstance().getFacebookToken().toText();
    server().saveToken(token, {this, &PlayerLogin::onLogin}, {this, [this] { onLogin({}); }});
}

void PlayerLogin::onLogin(const Value& reply) {
    progress(0.5);
    LocalData::loadingFacebook = false;
    if (RankingGlobal::hasFacebookData) return;  // the player has not waited for this, and signed in by a button
    if (reply.has("error")) SharedObjectPersist::getInstance().removeData(States::USER_DATA_ACCESS_TOKEN);
    if (!reply.isObject() || reply.has("error")) return playAsGuest();
    RankingGlobal::hasFacebookData = true;
    callServices();
}

void PlayerLogin::callServices() {
    ResourceManager::getInstance().clean(std::string(Resource::RECEIVED_GIFTS));  // they were the previous player's
    server().getFriendsData({this, &PlayerLogin::onFriends});
    server().getReceivedGifts({this, &PlayerLogin::onReceivedGifts});
    server().getOptimizedGameInit({this, [this, stamp = AccountRecord::getStamp()](const Value& reply) { onRecord(reply, stamp); }},
                                  {this, [this] { onInitCompleted({}, {}); }});
    FriendsController::getInstance().loadSentGifts({this, &PlayerLogin::manageInbox});
}

void PlayerLogin::onRecord(const Value& reply, AccountRecord::Stamp stamp) {
    if (!AccountRecord::needsInventory(reply)) return onInitCompleted(reply, stamp);
    const auto onInventory = [=, this](const Value& items) {
        auto whole = reply;
        whole.set("inventory", items["inventory"]);
        onInitCompleted(whole, stamp);
    };
    server().getInventoryData({this, onInventory}, {this, [this] { onInitCompleted({}, {}); }});
}

void PlayerLogin::onInitCompleted(const Value& reply, AccountRecord::Stamp stamp) {
    limit.cancel();
    progress(0.5);
    const auto take = [=, this] { takeAccount(reply, stamp); };
    if (player().isLoaded && AccountRecord::isForAnotherPlayer(reply)) {
        // Another player's account waits until the current player's level or purchase has ended. An open level window is just closed.
        const auto takeOver = [=] {
            take();
            MapController::getInstance().reset();
        };
        DueWindows::whenFree({this, takeOver});
        const bool isChoosing = LevelController::getInstance().detail && !GameLoaderView::isOn;
        if (isChoosing) EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::CLOSE, ""));
        return;
    }
    // If the game has begun already, the account takes over once a screen is open.
    when([] { return !player().isLoaded || !ScreenManager::getInstance().getCurrentScreenId().empty(); }, take);
}

void PlayerLogin::takeAccount(const Value& reply, AccountRecord::Stamp stamp) {
    Value data = reply.object();
    data.set("friend", earlyFriends);
    hasAccount = !reply.has("error") && AccountRecord::getInstance().take(data, stamp);
    if (!hasAccount) return playAsGuest();
    ready();

    offerInbox();
    const bool isPrizeTaken = player().model.getDaily()["received"].toText() == "true";
    InviteController::getInstance().setMode(!isPrizeTaken, isPrizeTaken);
}

void PlayerLogin::onFriends(const Value& reply) {
    trace("Friends data loaded: ", Json::write(reply));
    auto& friends = FriendsController::getInstance();
    // The friends need the record's date for their gifts; the player's gifts need the friends' names.
    if (hasAccount) {
        UserDataLoaderHelper::loadUserDataFriend(reply);
        UserDataLoaderHelper::loadUserDataGifts();
    } else {
        earlyFriends = reply["friend"];
    }
    friends.loadFriendsCount();
    const auto onInventory = [this, stamp = AccountRecord::getStamp()](const Value& items) {
        when([this] { return hasAccount; }, [=] { AccountRecord::getInstance().takeInventory(items, stamp); });
    };
    server().getInventoryData({this, onInventory});
    friends.loadNonPlayingFriendsData();
}

// Until the record comes, the device may hold another player's data. Loading the record loads these gifts, too.
void PlayerLogin::onReceivedGifts(const Value& reply) {
    progress(0.5);
    if (!reply.isObject()) return;
    ResourceManager::getInstance().store(std::string(Resource::RECEIVED_GIFTS), reply);
    if (!hasAccount) return;
    UserDataLoaderHelper::loadUserDataGifts();
    offerInbox();
}

// Friends are suggested last, after the inbox and the daily reward.
void PlayerLogin::manageInbox() {
    const auto isTime = [] { return player().model.giftsModel && !GameUtil::inboxOpen && !DailyRewardView::isPrizeWaiting(); };
    when([this] { return hasAccount; },
         [=, this] {
             if (player().model.maxLevel < FIRST_SOCIAL_LEVEL) return;
             when(isTime, [] { InviteController::getInstance().offerAtStart(); });
         });
}

// Begins the game with the data on the device. If the server is only slow, the login goes on.
void PlayerLogin::playMeanwhile() {
    LocalData::init();
    ready();
}

void PlayerLogin::playAsGuest() {
    limit.cancel();
    RankingGlobal::hasFacebookData = false;
    playMeanwhile();
}

void PlayerLogin::when(const std::function<bool()>& isTime, const std::function<void()>& act) {
    if (isTime()) return act();
    // A guest needs none of this: the wait ends.
    if (RankingGlobal::hasFacebookData) delayedCall(0.1, {this, [=, this] { when(isTime, act); }});
}
