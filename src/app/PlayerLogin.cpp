#include "app/PlayerLogin.h"

#include "data/LocalData.h"
#include "data/RankingGlobal.h"
#include "data/Resource.h"
#include "data/ResourceManager.h"
#include "data/SharedObjectPersist.h"
#include "data/UserDataController.h"
#include "data/UserDataLoaderHelper.h"
#include "engine/screen/ScreenManager.h"
#include "friend/FriendsController.h"
#include "friend/Gift.h"
#include "friend/SocialNetworkController.h"
#include "net/GameRequestController.h"

namespace {

GameRequestController& server() { return GameRequestController::getInstance(); }
bool hasProfile() { return UserDataController::getInstance().isLoaded; }
bool hasFriends() { return FriendsController::getInstance().model != nullptr; }

}

void PlayerLogin::build() {
    auto& network = SocialNetworkController::getInstance();
    token = network.getSavedFacebookToken().toText();
    if (token.empty()) token = network.getFacebookToken().toText();
    if (token.empty()) return playAsGuest();
    LocalData::loadingFacebook = LocalData::loadedFacebook = true;
    limit = delayedCall(FACEBOOK_CONNECT_TIME, {this, [this] { onConnected(false); }});
    network.connectFacebook({this, &PlayerLogin::onConnected});
}

void PlayerLogin::onConnected(bool isSignedIn) {
    limit.cancel();
    if (!isSignedIn) {
        if (!RankingGlobal::hasFacebookData) playAsGuest();
        return;
    }
    SharedObjectPersist::getInstance().setData("hasFacebookData", "true");
    server().saveToken(token, {this, &PlayerLogin::onLogin}, {this, [this] { onLogin({}); }});
}

void PlayerLogin::onLogin(const Value& reply) {
    progress(0.5);
    LocalData::loadingFacebook = false;
    if (!reply.isObject() || reply.has("error")) return playAsGuest();
    RankingGlobal::hasFacebookData = true;
    server().getFriendsData({this, &PlayerLogin::onFriends});
    server().getReceivedGifts({this, &PlayerLogin::onReceivedGifts});
    server().getOptimizedGameInit({this, &PlayerLogin::onPlayer}, {this, [this] { onPlayer({}); }});
    server().checkSentGift({this, &PlayerLogin::onSentGifts});
}

void PlayerLogin::onPlayer(const Value& reply) {
    progress(0.5);
    // A guest who plays already has to be on a screen before somebody else can take his place.
    const auto isTime = [] { return !LocalData::initialized || !ScreenManager::getInstance().getCurrentScreenId().empty(); };
    when(isTime, [=, this] {
        const bool isKnown = !reply.has("error") && UserDataLoaderHelper::loadUserData(reply);
        isDecided = true;
        isKnown ? ready() : playAsGuest();
    });
}

void PlayerLogin::onFriends(const Value& reply) {
    UserDataLoaderHelper::loadUserDataFriend(reply);
    server().getFriendsCount({this, [this](const Value& count) {
                                  if (!count.isObject()) return;
                                  when(hasFriends, [=] {
                                      auto& friends = *FriendsController::getInstance().model;
                                      friends.total = count["total"].toInt();
                                      friends.playing = count["playing"].toInt();
                                  });
                              }});
    // It belongs to the player's record, which would empty it if it came later.
    server().getInventoryData({this, [this](const Value& items) {
                                   when([this] { return isDecided; },
                                        [=] {
                                            if (RankingGlobal::hasFacebookData && items["inventory"].isList())
                                                UserDataLoaderHelper::loadUserDataInventory(items);
                                        });
                               }});
}

void PlayerLogin::onReceivedGifts(const Value& reply) {
    if (!reply.isObject()) return;
    when(hasProfile, [=, this] {
        progress(0.5);
        ResourceManager::getInstance().store(std::string(Resource::RECEIVED_GIFTS), reply);
        UserDataLoaderHelper::loadUserDataGifts();
    });
}

// Counts the lives among them: higher ids ask for help with a level.
void PlayerLogin::onSentGifts(const Value& reply) {
    if (!reply.isObject()) return;
    when(hasFriends, [=] {
        const auto& sent = reply["sent"].list();
        FriendsController::getInstance().model->gifts =
            int(std::count_if(sent.begin(), sent.end(), [](auto& gift) { return gift["gift_id"].toInt() <= 6; }));
    });
}

void PlayerLogin::playAsGuest() {
    RankingGlobal::hasFacebookData = false;
    LocalData::init();
    ready();
}

void PlayerLogin::when(const std::function<bool()>& isTime, const std::function<void()>& act) {
    if (isTime()) return act();
    delayedCall(0.1, {this, [=, this] { when(isTime, act); }});
}
