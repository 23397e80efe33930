#include "meta/account/AccountRecord.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/net/GameRequestController.h"
#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "meta/account/LocalData.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/quest/QuestController.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/core/Text.h"

namespace {

// Goes on with the id of an account that has left this device with changes still in the queue: what it had then.
constexpr auto LEFT_BEHIND = "runemeadow_holdings_";

// Goes on with the id of an account whose device went over to another player: its levels and results here, by their names in the store.
constexpr auto PROGRESS = "runemeadow_progress_";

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

Value withHoldings(const Value& reply, const Value& holdings) {
    Value record = reply["user"].at(0).object();
    for (const auto& [name, figure] : holdings["user"].object()) record.set(name, figure);
    Value both = reply.object();
    both.set("user", Value::List(1, record));
    both.set("inventory", holdings["inventory"]);
    return both;
}

// The device goes over to another account. Returns what that one had when it left, if its record can't know all of it yet.
Value changeOwner(const std::string& before, const std::string& account, const Value& holdings) {
    auto& store = SharedObjectPersist::getInstance();
    if (!before.empty() && queue().hasChanges(before)) store.setData(LEFT_BEHIND + before, holdings);
    const auto left = store.getData(LEFT_BEHIND + account);
    store.removeData(LEFT_BEHIND + account);
    return queue().hasChanges(account) ? left : Value();
}

// The device has the levels of one player at a time. They are put away when another comes, and are back when their player is.
void changeProgress(const std::string& before, const std::string& account) {
    auto& store = SharedObjectPersist::getInstance();
    Value reached;
    const auto putAway = [&](std::string_view name) {
        if (const auto value = store.getData(name); !value.isNull()) reached.set(name, value);
        store.removeData(name);
    };
    for (int level = States::getData(States::USER_DATA_MAX_LEVEL).toInt(); level > 0; level--) {
        for (const auto result : {States::LEVEL_STARS, States::LEVEL_MAX_POINTS, States::FRIENDS_REQUIREMENT_UNLOCKED})
            putAway(Text::join(result, level));
    }
    putAway(States::USER_DATA_MAX_LEVEL);
    putAway(Text::join(DailyChallengeUtil::COOKIE, DailyChallengeUtil::getDailyId()));  // whether today's challenge is won
    store.setData(PROGRESS + before, reached);
    for (const auto known = store.getData(PROGRESS + account); const auto& [name, value] : known.object()) store.setData(name, value);
    LocalData::loadLevels();
}

// Beyond the account's, when both are the same player's count of the same gold.
int getSurplus(const Value& holdings) { return std::max(holdings["user"]["coins"].toInt() - player().model.coins, 0); }

}

AccountRecord::Stamp AccountRecord::getStamp() { return queue().getStamp(Ledger::getAccount()); }

bool AccountRecord::needsInventory(const Value& reply) {
    const auto& record = reply["user"].at(0);
    return record.isObject() && (record["id"].toText("0") != Ledger::getAccount() || record["has_facebook_connect"].isNull());
}

bool AccountRecord::take(const Value& reply, Stamp stamp) {
    const auto& record = reply["user"].at(0);
    if (!record.isObject()) return false;
    const auto before = Ledger::getAccount();
    const auto account = record["id"].toText("0");
    const bool isSamePlayer = account == before || States::getData(States::USER_DATA_FACEBOOK_ID) == record["facebook_id"].toText("0");
    const auto own = getHoldings();

    Value kept;
    if (account != before) kept = changeOwner(before, account, own);
    if (!before.empty() && !isSamePlayer) changeProgress(before, account);
    if (account == before && !queue().isCurrent(stamp)) kept = own;
    isStale = !kept.isNull();
    Value data = isStale ? withHoldings(reply, kept) : reply.object();
    if (account == before && !data["inventory"].isList()) data.set("inventory", own["inventory"]);
    if (!data["inventory"].isList()) data.set("inventory", Value::List());
    UserDataLoaderHelper::loadUserData(data);
    if (isStale) player().model.countDailyDays();

    if (!isStale && !player().model.hasFacebookConnect) {
        const int gold = before.empty() ? own["user"]["coins"].toInt() : isSamePlayer ? getSurplus(own) : 0;
        connectFirst(before.empty() || isSamePlayer ? own : Value(), gold);
        if (before.empty()) QuestController::getInstance().reportGuestProgress();
    }
    // The level that is being played has cost somebody else a life, and will give it back to this account.
    if (account != before && LevelController::getInstance().holdsLife) player().changeHeartsAmount(-1);

    queue().onAnswer.add({this, &AccountRecord::onAnswer});
    queue().onSettled.add({this, &AccountRecord::refresh});
    queue().open(account, SocialNetworkController::getInstance().getFacebookToken());
    return true;
}

void AccountRecord::takeInventory(const Value& reply, Stamp stamp) {
    if (!reply["inventory"].isList()) return;
    if (queue().isCurrent(stamp)) return UserDataLoaderHelper::loadUserDataInventory(reply);
    isStale = true;
    if (getStamp()) refresh();
}

// What the player brings along comes into the account: the gold, the larger count of lives and of each item, the later daily reward.
void AccountRecord::connectFirst(const Value& brought, int gold) {
    if (std::exchange(marked, Ledger::getAccount()) == Ledger::getAccount()) return;
    auto& server = GameRequestController::getInstance();
    auto& profile = player().model;
    player().changeCoinsAmount(gold, {.updateInterface = false, .reason = "facebook connect"});
    if (const int lives = brought["user"]["hearts"].toInt() - profile.hearts.amount; lives > 0) player().changeHeartsAmount(lives);

    auto& inventory = InventoryController::getInstance();
    for (const auto& item : brought["inventory"].list()) {
        const auto id = item["itemId"].toText();
        const int count = std::max(item["quantity"].toInt(), 0);
        inventory.create(id, count);
        if (const int there = std::max(inventory.getAvailable(id), 0); count > there) inventory.changeAmount(id, count - there);
    }

    if (const auto& daily = brought["user"]["daily"]; daily["last"].toNumber() > profile.getDaily()["last"].toNumber()) {
        profile.setDaily(daily);
        server.saveDaily(daily);
    }
    server.saveFacebookConnectReward();
}

// The server pays for the mark once an account, on whichever device. Its answer may come in a later run.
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
    if (!std::exchange(isStale, false)) return;
    const auto onReply = [this, stamp = getStamp()](const Value& reply) { onRefreshed(reply, stamp); };
    GameRequestController::getInstance().getHoldings({this, onReply}, {this, [this] { isStale = true; }});
}

void AccountRecord::onRefreshed(const Value& reply, Stamp stamp) {
    const auto& record = reply["user"].at(0);
    if (record["id"].toText() != Ledger::getAccount()) return;
    if (!queue().isCurrent(stamp)) {
        isStale = true;
        if (getStamp()) refresh();
        return;
    }
    const auto own = getHoldings();
    const auto shown = [] { return std::pair(player().model.coins, player().model.hearts.amount); };
    const auto before = shown();
    player().setHoldings(record);
    if (reply["inventory"].isList()) UserDataLoaderHelper::loadUserDataInventory(reply);
    if (record["has_facebook_connect"].isNull()) connectFirst(own, getSurplus(own));
    if (shown() != before) UserDataLoaderHelper::showProfile();
}
