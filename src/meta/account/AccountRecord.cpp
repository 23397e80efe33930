#include "meta/account/AccountRecord.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/config/PackUtil.h"
#include "base/net/GameRequestController.h"
#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "base/player/ParkedAccounts.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "meta/account/LocalData.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/quest/QuestController.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/store/transaction/OrderBook.h"

namespace {

SyncController& queue() { return SyncController::getInstance(); }
UserDataController& player() { return UserDataController::getInstance(); }

// What the player has on this device, in the words of the server's record: {user: {coins, hearts, hearts_date, daily}, inventory}.
Value getHoldings() {
    const int hearts = HeartUtil::getHearts();
    const Value::Object since = {{"timeStamp", Steps::date().milliseconds - HeartUtil::getSeconds() * 1000.0}};
    const Value::Object user = {{"coins", States::getData(States::USER_DATA_COINS)},
                                {"hearts", hearts},
                                {"hearts_date", since},
                                {"daily", States::getData(States::USER_DATA_DAILY)}};
    return Value::Object{{"user", user}, {"inventory", LocalData::inventory()}};
}

// An account that was connected before has quests and chests of its own. Those that a guest has had here don't count for it.
void forgetGuestsPrizes() {
    const auto isGuests = [](std::string_view key) {
        return key.starts_with("runemeadow_claim_quest:") || key.starts_with("runemeadow_claim_chest:") || key == "chest_event_progress";
    };
    SharedObjectPersist::getInstance().takeOut(isGuests);
}

// How much more gold the device shows than the account. The rest is the same gold, counted twice.
int getSurplus(const Value& holdings) { return std::max(holdings["user"]["coins"].toInt() - player().model.coins, 0); }

// How an account relates to this device.
enum Relation {
    owner,    // the account that the device belongs to
    guest,    // the first account on this device, where a guest has played until now
    renamed,  // the owner, whom the server has given a new id
    another,  // another player
};

Relation identify(const Value& record) {
    const auto before = Ledger::getAccount();
    const auto socialId = record["facebook_id"].toText("0");
    if (record["id"].toText() == before) return owner;
    if (before.empty()) return guest;
    return socialId != "0" && socialId == States::getData(States::USER_DATA_FACEBOOK_ID).toText() ? renamed : another;
}

}

AccountRecord::Stamp AccountRecord::getStamp() { return queue().getStamp(); }

bool AccountRecord::needsInventory(const Value& reply) {
    const auto& record = reply["user"].at(0);
    return record.isObject() && (record["id"].toText() != Ledger::getAccount() || record["has_facebook_connect"].isNull());
}

bool AccountRecord::isForAnotherPlayer(const Value& reply) {
    const auto& record = reply["user"].at(0);
    return record.isObject() && identify(record) == another;
}

bool AccountRecord::take(const Value& reply, Stamp stamp) {
    Value record = reply["user"].at(0).object();
    const auto account = record["id"].toText("0");
    if (account.empty() || account == "0") return false;
    const auto relation = identify(record);
    if (relation == another && LevelController::getInstance().data) return false;

    const bool wasPlaying = player().isLoaded;
    const auto holdings = getHoldings();
    const bool isBack = relation == another && ParkedAccounts::swap(Ledger::getAccount(), account);
    const bool isKnown = relation == owner || isBack;

    // What the device knows beats the record for as long as the server hasn't heard all of it.
    isStale = relation == owner ? !queue().isCurrent(stamp, account) : isBack && queue().hasChanges(account);
    if (isStale) {
        for (const auto here = getHoldings(); const auto& [name, figure] : here["user"].object()) record.set(name, figure);
    }
    if (!isKnown) record.set("coins", record["coins"].toInt());  // none in the record means 0, not the gold on this device
    Value data = reply.object();
    data.set("user", Value::List(1, record));
    if (isStale || !data["inventory"].isList()) data.set("inventory", isKnown ? LocalData::inventory() : Value::List());
    UserDataLoaderHelper::loadUserData(data);

    if (isStale) {
        player().model.countDailyDays();
    } else if (!player().model.hasFacebookConnect) {
        const auto brought = relation == another ? Value() : holdings;
        connectFirst(brought, relation == guest ? brought["user"]["coins"].toInt() : getSurplus(brought));
        if (relation == guest) QuestController::getInstance().reportGuestProgress();
    } else if (relation == guest) {
        forgetGuestsPrizes();
    }
    if (relation == guest) OrderBook::passToAccount(account);
    // The level that is being played has cost the guest a life, and will give it back to this account.
    if (relation != owner && LevelController::getInstance().holdsLife()) player().changeHeartsAmount(-1);

    queue().onAnswer.add({this, &AccountRecord::onAnswer});
    queue().onSettled.add({this, &AccountRecord::refresh});
    queue().open(account, SocialNetworkController::getInstance().getFacebookToken());
    if (!wasPlaying) return true;

    UserDataLoaderHelper::showProfile();
    if (relation == another) {
        // The level that was about to begin was the previous player's choice.
        LevelController::getInstance().destroyDetail();
        EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
        DailyChallengeUtil::currentLevel = 1;
        PackUtil::endOffer();
        Ledger::payLeftovers();
    }
    onArrival.call(relation == owner);
    return true;
}

void AccountRecord::takeInventory(const Value& reply, Stamp stamp) {
    if (!reply["inventory"].isList()) return;
    if (queue().isCurrent(stamp, Ledger::getAccount())) return UserDataLoaderHelper::loadUserDataInventory(reply);
    isStale = true;
    refresh();
}

// What the player brings along comes into the account: the gold, the larger count of lives and of each item, the later daily reward.
void AccountRecord::connectFirst(const Value& brought, int gold) {
    auto& server = GameRequestController::getInstance();
    auto& profile = player().model;
    player().changeCoinsAmount(gold, {.updateInterface = false, .reason = "facebook connect"});
    if (const int lives = brought["user"]["hearts"].toInt() - profile.hearts.amount; lives > 0) player().changeHeartsAmount(lives);

    auto& inventory = InventoryController::getInstance();
    for (const auto& item : brought["inventory"].list()) {
        const auto id = item["itemId"].toText();
        const int count = std::max(item["quantity"].toInt(), 0);
        // The server counts a first stock once, from whichever device: what is more than that must be a change.
        inventory.create(id, std::min(count, InventoryController::getFirstAmount(id)));
        if (const int there = inventory.getAvailable(id); count > there) inventory.changeAmount(id, count - there);
    }

    if (const auto& daily = brought["user"]["daily"]; daily["last"].toNumber() > profile.getDaily()["last"].toNumber()) {
        profile.setDaily(daily);
        server.saveDaily(daily);
    }
    server.saveFacebookConnectReward();
}

// The server pays the reward for connecting once per account, not per device. Its answer may come in a later run.
void AccountRecord::onAnswer(const SyncController::Answer& answer) {
    if (!answer.parameters["data"]["user"].has("has_facebook_connect") || answer.reply.has("error")) return;
    player().model.hasFacebookConnect = true;
    if (!Ledger::claim("connect:" + answer.key)) return;
    const auto& saved = answer.reply["saved"];
    const bool wasClaimed = saved.toText() == "0" || saved == Value(false);
    const int type = wasClaimed ? RewardType::USED : RewardType::GOLD;
    EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, type, FacebookData::CONNECT_REWARD));
}

void AccountRecord::refresh() {
    if (!isStale || queue().hasChanges(Ledger::getAccount())) return;  // `onSettled` calls this again when they are answered
    isStale = false;
    const auto onReply = [this, stamp = getStamp()](const Value& reply) { onRefreshed(reply, stamp); };
    GameRequestController::getInstance().getHoldings({this, onReply}, {this, [this] { isStale = true; }});
}

void AccountRecord::onRefreshed(const Value& reply, Stamp stamp) {
    const auto& record = reply["user"].at(0);
    if (record["id"].toText() != Ledger::getAccount()) return;
    if (!queue().isCurrent(stamp, Ledger::getAccount())) {
        isStale = true;
        return refresh();
    }
    const auto shown = [] { return std::pair(player().model.coins, player().model.hearts.amount); };
    const auto before = shown();
    player().setHoldings(record);
    if (reply["inventory"].isList()) UserDataLoaderHelper::loadUserDataInventory(reply);
    if (shown() != before) UserDataLoaderHelper::showProfile();
}
