#include "app/PlayerLogin.h"

#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/account/LocalData.h"
#include "meta/account/OfflineLedger.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"

namespace {

constexpr int FIRST_SOCIAL_LEVEL = 3;  // beginners are left in peace

GameRequestController& server() { return GameRequestController::getInstance(); }
UserDataController& player() { return UserDataController::getInstance(); }
bool hasDailyReward() { return player().model.getDaily()["received"].toText() == "true"; }

}

void PlayerLogin::checkToken() {
    auto& network = SocialNetworkController::getInstance();
    token = network.getSavedFacebookToken().toText();
    if (token.empty()) token = network.getFacebookToken().toText();
    if (token.empty()) return playAsGuest();
    LocalData::loadingFacebook = LocalData::loadedFacebook = true;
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
    SharedObjectPersist::getInstance().setData("hasFacebookData", "true");
    limit = timeout(patience * 1000, {this, &PlayerLogin::playMeanwhile});
    server().saveToken(token, {this, &PlayerLogin::onLogin}, {this, [this] { onLogin({}); }});
}

void PlayerLogin::onLogin(const Value& reply) {
    progress(0.5);
    LocalData::loadingFacebook = false;
    if (RankingGlobal::hasFacebookData) return;  // the player has not waited for this, and signed in by a button
    if (!reply.isObject() || reply.has("error")) return playAsGuest();
    RankingGlobal::hasFacebookData = true;
    OfflineLedger::settle({this, &PlayerLogin::callServices});
}

void PlayerLogin::callServices() {
    server().getFriendsData({this, &PlayerLogin::onFriends});
    server().getReceivedGifts({this, &PlayerLogin::onReceivedGifts});
    server().getOptimizedGameInit({this, &PlayerLogin::onInitCompleted}, {this, [this] { onInitCompleted({}); }});
    FriendsController::getInstance().loadSentGifts({this, &PlayerLogin::manageInbox});
}

void PlayerLogin::onInitCompleted(const Value& reply) {
    limit.cancel();
    progress(0.5);
    // A guest who plays already has to be on a screen before somebody else can take his place.
    when([] { return !LocalData::initialized || !ScreenManager::getInstance().getCurrentScreenId().empty(); },
         [=, this] { takeAccount(reply); });
}

void PlayerLogin::takeAccount(const Value& reply) {
    const int shownLevel = player().model.maxLevel;
    hasAccount = !reply.has("error") && UserDataLoaderHelper::loadUserData(reply);
    if (!hasAccount) return playAsGuest();
    // The server's list of items comes later, or never: until then the player has those that the device remembers.
    if (!reply.has("inventory")) UserDataLoaderHelper::loadUserDataInventory(Value::Object{{"inventory", LocalData::inventory()}});
    if (LocalData::initialized) {
        UserDataLoaderHelper::showProfile();
        // Not under an open window.
        auto& map = MapController::getInstance();
        if (player().model.maxLevel != shownLevel)
            when([&map] { return !map.screen || MobileMapScreen::isEnable; }, [&map] { map.reset(); });
    }
    ready();

    auto& inbox = InboxController::getInstance();
    if (player().model.maxLevel >= FIRST_SOCIAL_LEVEL && inbox.hasToShowInbox()) inbox.loadAndShowInbox(false);
    InviteController::getInstance().setMode(!hasDailyReward(), hasDailyReward());
}

void PlayerLogin::onFriends(const Value& reply) {
    auto& friends = FriendsController::getInstance();
    UserDataLoaderHelper::loadUserDataFriend(reply);
    friends.loadFriendsCount();
    // It belongs to the player's record, which would empty it if it came later.
    const auto onInventory = [this](const Value& items) {
        if (items["inventory"].isList()) when([this] { return hasAccount; }, [=] { UserDataLoaderHelper::loadUserDataInventory(items); });
    };
    server().getInventoryData({this, onInventory});
    friends.loadNonPlayingFriendsData();
}

void PlayerLogin::onReceivedGifts(const Value& reply) {
    if (!reply.isObject()) return;
    ResourceManager::getInstance().store(std::string(Resource::RECEIVED_GIFTS), reply);
    when([] { return player().isLoaded; },
         [this] {
             progress(0.5);
             UserDataLoaderHelper::loadUserDataGifts();
         });
}

// Friends are suggested last, after the inbox and the daily reward.
void PlayerLogin::manageInbox() {
    const auto isTime = [] {
        const bool isRewardDone = player().model.getDaily().isNull() || hasDailyReward();
        return InboxController::getInstance().model && !GameUtil::inboxOpen && isRewardDone;
    };
    when([this] { return hasAccount; },
         [=, this] {
             if (player().model.maxLevel < FIRST_SOCIAL_LEVEL) return;
             when(isTime, [] {
                 auto& invite = InviteController::getInstance();
                 if (invite.hasFriendsToShow())
                     delayedCall(0.6, {&invite, [&invite] { invite.loadAndShowInvite(invite.forceInvite, invite.forceSendEnergy); }});
             });
         });
}

// The server is slow. The device knows enough to begin, and the login goes on.
void PlayerLogin::playMeanwhile() {
    const bool isLoggedIn = RankingGlobal::hasFacebookData;
    LocalData::init();
    RankingGlobal::hasFacebookData = isLoggedIn;
    if (!isLoggedIn) OfflineLedger::open();
    ready();
}

void PlayerLogin::playAsGuest() {
    limit.cancel();
    RankingGlobal::hasFacebookData = false;
    playMeanwhile();
}

void PlayerLogin::when(const std::function<bool()>& isTime, const std::function<void()>& act) {
    if (isTime()) return act();
    // Nothing of this is for a guest.
    if (RankingGlobal::hasFacebookData) delayedCall(0.1, {this, [=, this] { when(isTime, act); }});
}
