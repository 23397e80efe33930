/*
 * Takes a signed-in player from the social network's token to the account's own progress, one
 * server reply at a time. The token is saved, a guest's progress is uploaded, the received gifts
 * are stored, and then the account is asked for until AccountRecord accepts it. All ways out, the
 * time limit among them, lead through finish().
 */
#include "meta/social/friend/AccountLoad.h"

#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "engine/device/DeviceUtil.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/States.h"
#include "meta/account/FacebookSyncController.h"
#include "meta/map/MapController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/social/friend/FacebookTokenUtil.h"
#include "meta/social/friend/SocialNetworkController.h"

namespace {

GameRequestController& server() { return GameRequestController::getInstance(); }

Value token() {
    return DeviceUtil::isTouch ? SocialNetworkController::getInstance().getFacebookToken() : Value(FacebookTokenUtil::getToken());
}

}

void AccountLoad::build() {
    const Callback fail = {this, [this] { finish(false); }};
    // The limit covers the whole chain and not each request: 20 seconds, given here as 20000
    // milliseconds.
    timeout(TIME_LIMIT * 1000, fail);
    SyncController::getInstance().close();
    server().saveToken(token().toText(), {this, &AccountLoad::onLogin}, {this, fail});
}

void AccountLoad::onLogin(const Value& reply) {
    if (reply.has("error")) return finish(false);
    RankingGlobal::hasFacebookData = true;
    // Only a guest's progress is uploaded. An account's is on the server or in the queue, and may be another player's.
    if (!Ledger::getAccount().empty()) return onUploaded();
    FacebookSyncController::getInstance().syncData({this, &AccountLoad::onUploaded});
}

void AccountLoad::onUploaded() { server().getReceivedGifts({this, &AccountLoad::onGifts}); }

void AccountLoad::onGifts(const Value& reply) {
    ResourceManager::getInstance().store(std::string(Resource::RECEIVED_GIFTS), reply);
    askForAccount();
}

void AccountLoad::askForAccount() {
    // Starting from 3, three requests go out; the fourth call finds 0 and gives up.
    if (attemptsLeft-- == 0) return finish(false);
    // The stamp is taken when the request leaves and travels with it, so that take() can judge the
    // reply by the state the record had then.
    server().getGameInit({this, [this, stamp = AccountRecord::getStamp()](const Value& reply) { onAccount(reply, stamp); }});
}

void AccountLoad::onAccount(const Value& reply, AccountRecord::Stamp stamp) {
    server().savePlatform(Configuration::platform());
    // A reply that is not taken costs one attempt, and the next follows after half a second.
    if (!AccountRecord::getInstance().take(reply, stamp)) {
        delayedCall(0.5, {this, &AccountLoad::askForAccount});
        return;
    }
    // The token is kept only once the record has been taken, so a failed sign-in does not leave
    // one behind.
    States::setData(States::USER_DATA_ACCESS_TOKEN, token());
    SectionManager::getInstance().checkSections(Value(MapController::getInstance().model.currentSectionID).toInt(1), 1);
    server().saveSource(level, source);
    finish(true);
}

void AccountLoad::finish(bool isSignedIn) {
    FacebookSyncController::getInstance().cancel();
    // onLogin() has already set this to true; a failure further on has to take it back.
    RankingGlobal::hasFacebookData = isSignedIn;
    end();
    done(isSignedIn);
}
