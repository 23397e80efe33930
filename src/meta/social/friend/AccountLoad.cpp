#include "meta/social/friend/AccountLoad.h"

#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/States.h"
#include "meta/account/OfflineLedger.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/map/MapController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/quest/QuestController.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/friend/SyncFacebookData.h"

namespace {

GameRequestController& server() { return GameRequestController::getInstance(); }

Value token() { return SocialNetworkController::getInstance().getFacebookToken(); }

void tell(std::string_view type) { EventBroadcaster::broadcastEvent(DataLoaderEvent(type)); }

// The server pays once for an account, on whichever device.
void claimConnectReward() {
    const auto onReply = [](const Value& reply) {
        const bool wasClaimed = reply["saved"].toText() == "0" || reply["saved"] == Value(false);
        const int type = wasClaimed ? RewardType::USED : RewardType::GOLD;
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, type, FacebookData::CONNECT_REWARD));
    };
    server().saveFacebookConnectReward({&server(), onReply});
}

}

void AccountLoad::build() {
    const Callback fail = {this, [this] { finish(false); }};
    timeout(TIME_LIMIT * 1000, fail);
    server().saveToken(token().toText(), {this, &AccountLoad::onLogin}, {this, fail});
}

void AccountLoad::onLogin(const Value& reply) {
    if (reply.has("error")) return finish(false);
    RankingGlobal::hasFacebookData = isUploading = true;
    tell(DataLoaderEvent::SHOW_DATA_LOADER);
    OfflineLedger::settle({this, [this] {
                               const Value::Object progress = {{"data", SyncFacebookData::getFullProgress()}};
                               server().syncObject(progress, {this, &AccountLoad::onUploaded});
                           }});
}

void AccountLoad::onUploaded() {
    isUploading = false;
    tell(DataLoaderEvent::DESTROY_DATA_LOADER);
    server().getReceivedGifts({this, &AccountLoad::onGifts});
}

void AccountLoad::onGifts(const Value& reply) {
    ResourceManager::getInstance().store(std::string(Resource::RECEIVED_GIFTS), reply);
    askForAccount();
}

void AccountLoad::askForAccount() {
    if (attemptsLeft-- == 0) return finish(false);
    server().getGameInit({this, &AccountLoad::onAccount});
}

// All in one step: nothing is saved between the account's gold and the guest's.
void AccountLoad::onAccount(const Value& reply) {
    auto record = reply["user"].at(0);
    if (!record.isObject()) {
        delayedCall(0.5, {this, &AccountLoad::askForAccount});
        return;
    }
    auto platforms = record["platforms"];
    platforms.set("android", true);
    record.set("platforms", platforms);
    server().savePlatform(Configuration::platform());

    // No earlier: with it, the next start would put the account in the guest's place, and know nothing of the guest's gold.
    States::setData(States::USER_DATA_ACCESS_TOKEN, token());
    auto& player = UserDataController::getInstance();
    const int guestGold = player.model.coins;
    // Gold that this device had from the very account is not a guest's.
    const bool isSameAccount = States::getData(States::USER_DATA_ID) == Value(record["id"].toText());
    UserDataLoaderHelper::loadUserData(reply);
    UserDataLoaderHelper::showProfile();
    SectionManager::getInstance().checkSections(Value(MapController::getInstance().model.currentSectionID).toInt(1), 1);
    QuestController::getInstance().rebuild();

    if (!player.model.hasFacebookConnect) {
        if (!isSameAccount) player.changeCoinsAmount(guestGold, {.reason = "facebook connect"});
        delayedCall(guestGold > 0 ? 0.2 : 0, {&player, &claimConnectReward});
    }
    server().saveSource(level, source);
    finish(true);
}

void AccountLoad::finish(bool isSignedIn) {
    if (isUploading) tell(DataLoaderEvent::DESTROY_DATA_LOADER);
    RankingGlobal::hasFacebookData = isSignedIn;
    if (!isSignedIn) OfflineLedger::open();
    end();
    done(isSignedIn);
}
