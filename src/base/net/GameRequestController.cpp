/*
 * Turns what happens in the game into calls to named services, each with its parameters and a set
 * of gate flags. The calls end in http() or remoting(), the latter mostly through amf(), and both
 * ask findWay() what to do. A queued call goes to SyncController under the account that Ledger
 * gives, a sent one becomes an ApiRequest or AmfRequest, and a dropped one ends silently. The
 * social network's token is added before that choice, so a queued call is handed over with the
 * token of the moment it was made.
 */
#include "base/net/GameRequestController.h"

#include <cmath>

#include "base/config/ABTestController.h"
#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/net/AmfRequest.h"
#include "base/net/ApiRequest.h"
#include "base/net/SyncController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/storage/States.h"
#include "runtime/core/Log.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/storage/Secrets.h"

namespace {

Value accessToken() { return SocialNetwork::getToken(); }

}

// Only LOGIN, QUEUED and OWNED decide the way; TOKEN and READ play no part. LOGIN | QUEUED is 9:
// with an account it gives QUEUE, without one DROP, whatever hasFacebookData says. OWNED alone is
// 16: with an account QUEUE, without one SEND. LOGIN alone never queues: it gives SEND once
// hasFacebookData is set, and DROP before.
GameRequestController::Way GameRequestController::findWay(int gates) {
    const bool isQueued = gates & (QUEUED | OWNED);
    if (isQueued && !Ledger::getAccount().empty()) return QUEUE;
    // Between the login and the record the player is still a guest, and brings everything along at the first connect.
    if (gates & LOGIN && (isQueued || !RankingGlobal::hasFacebookData)) return DROP;
    return SEND;
}

void GameRequestController::http(String service, int gates, Record parameters, OnReply then, OnError otherwise, int attempts) {
    if (gates & TOKEN) parameters["access_token"] = accessToken();
    const auto way = findWay(gates);
    // The queue gets the service under its dotted name, unlike a direct call, which keeps the
    // slash. The false says that the call is not OWNED; remoting() passes the real flag there.
    if (way == QUEUE)
        SyncController::getInstance().send({Ledger::getAccount(), false, ApiRequest::getTarget(service), parameters}, then, otherwise);
    if (way != SEND) return;
    // QUEUED gets this far only without an account and without LOGIN. The key is made once per
    // call, not per attempt, so that all repeats carry the same one.
    const auto key = gates & QUEUED ? Secrets::makeId() : "";
    make<ApiRequest>(Configuration::api().gateway(), std::string(service), std::move(parameters), then, attempts, otherwise, key);
}

void GameRequestController::remoting(String service, int gates, Value parameters, const OnReply& then, const OnError& otherwise) {
    if (gates & TOKEN) parameters.set("access_token", accessToken());
    const auto way = findWay(gates);
    if (way == QUEUE)
        SyncController::getInstance().send({Ledger::getAccount(), bool(gates & OWNED), std::string(service), parameters}, then, otherwise);
    // From here on OWNED means that the device has no account, since with one the call went to the
    // queue. Such a call and a READ go without a key; the others get a fresh one.
    if (way != SEND) return;
    // A guest has no record that would miss a change.
    const auto key = gates & (READ | OWNED) ? "" : Secrets::makeId();
    make<AmfRequest>(Configuration::api().gateway(), std::string(service), std::move(parameters), then, AmfRequest::ATTEMPTS, otherwise,
                     key);
}

void GameRequestController::saveToken(String token, OnReply then, OnError otherwise) {
    trace("[GameRequest] calling save token");
    http("login/in", FREE, data(token), then, otherwise);
}

void GameRequestController::checkLogin() {
    http("login/status", FREE, {}, {this, [this](const Value& reply) {
                                        // The token from the status reply goes straight on to
                                        // "login/in", and nobody is told how that ends.
                                        if (reply["connected"] == "true") saveToken(reply["token"].toText(), {}, {});
                                    }});
}

// "coins" is the change, not the balance, and the totals only grow: 50 sends coins 50 and
// total_obtained_coins 50, while -30 sends coins -30 and total_used_coins 30. A 0 sends neither
// total.
void GameRequestController::saveCoins(int difference, OnReply then) {
    Record change = {{"coins", difference}};
    if (difference > 0) change["total_obtained_coins"] = difference;
    if (difference < 0) change["total_used_coins"] = -difference;
    amf("object/save", TOKEN | LOGIN | OWNED, user(change), then);
}

void GameRequestController::saveDailyReward(int amount, OnReply then) {
    auto& player = UserDataController::getInstance().model;
    auto daily = player.getDaily();
    daily.set("received", true);
    // The record holds the time in whole seconds, as text, while the device's own state below
    // keeps milliseconds.
    daily.set("last", Text::of(std::round(now().milliseconds / 1000)));
    player.setDaily(daily);
    States::setData(States::USER_DATA_DAILY_DATE, now().milliseconds);
    // `then` belongs to this call alone; the log entry that follows goes without a callback.
    saveDaily(daily, then);
    // A copy, so that the amount gets into the log entry but not into the player's daily record.
    auto entry = daily.object();
    entry["amount"] = amount;
    amf("Object/save_daily_log", LOGIN | QUEUED, data(Record{{"daily", entry}}));
}

void GameRequestController::syncLevelResults(const LevelResult& result, OnReply then) {
    Record level = {{"level_id", result.levelId}, {"number", result.number}, {"stars", result.stars}, {"points", result.points}};
    // The server then knows that the level was played without it.
    if (!DeviceNetController::getInstance().hasInternet()) level["skip"] = "true";
    Record player = {{"date", now()}};
    // This assignment replaces the record, so a result with a new maxLevel goes without the "date"
    // set above.
    if (!result.maxLevel.empty()) {
        player = {{"max_level", result.maxLevel},
                  {"last_played_level", result.lastPlayedLevel},
                  {"map", Record{{"current_section_id", result.sectionId}}}};
    }
    amf("object/save", TOKEN | LOGIN | OWNED, data(Record{{"level", Value::List(1, level)}, {"user", player}}), then);
}

void GameRequestController::saveRecord(Value levelId, bool lost, bool isClose) {
    Record entry = {{"level_id", levelId}, {lost ? "loses" : "wins", 1}};
    if (lost) entry["isClose"] = int(isClose);
    // The token is put inside "data" by hand; the TOKEN gate would place it beside "data".
    amf("object/save", LOGIN | QUEUED, data(Record{{"record", Value::List{entry}}, {"access_token", accessToken()}}));
}

void GameRequestController::saveLevelLog(Value levelId, bool lost, bool isClose, OnReply then) {
    Record entry = {{"level_id", levelId}, {"created_at", now()}, {lost ? "loses" : "wins", 1}};
    if (lost) entry["isClose"] = int(isClose);
    // Without QUEUED or OWNED this is not put in the queue beforehand, even if the device has an
    // account: it is dropped until the player's data is there.
    amf("object/save", LOGIN, data(Record{{"level_log", Value::List{entry}}}), then);
}

void GameRequestController::saveLossLog(const Value& record, OnReply then) {
    auto entry = record.object();
    // Replaces a "created_at" that the record may already have; the caller's record stays as it
    // was.
    entry["created_at"] = now();
    amf("object/save_loss", LOGIN, data(entry), then);
}

void GameRequestController::saveHintLog(Value levelId, const HintUse& use, OnReply then) {
    // Hints in a challenge are logged under an id of their own: level 12 becomes "12_challenge".
    const Record entry = {{"level_id", use.isChallenge ? Value(levelId.toText() + "_challenge") : levelId},
                          {"created_at", now()},
                          {"appeared", use.appeared},
                          {"used", use.used},
                          {"amount", use.amount},
                          {"amount_useful", use.amountUseful},
                          {"plays", use.plays},
                          {"victory", use.victory}};
    amf("object/save_abhint", LOGIN, data(entry), then);
}

void GameRequestController::updateInventoryItem(Value id, int amount, bool create, OnReply then) {
    amf("Inventory/update", TOKEN | LOGIN | OWNED, {{"itemId", id}, {"quantity", amount}, {"create", create}}, then);
}

void GameRequestController::saveSource(int maxLevel, String type) {
    // With the platform "Android", the type "level" and maxLevel 12 this gives "android_level_12".
    amf("Mobile/session", FREE, {{"source", Text::join(Text::lower(GameUtil::platform), "_", type, "_", maxLevel)}});
}

void GameRequestController::versusCreate(Value levelId, Value friendId, int challengerScore, String challengeId, OnReply then) {
    Record challenge = {{"level_id", levelId}, {"friend", friendId}, {"score", challengerScore}};
    if (!challengeId.empty()) challenge["challenge_id"] = challengeId;
    amf("Versus/create_challenge", LOGIN, data(challenge), then);
}

void GameRequestController::getDayWord(OnReply then) { amf("Dayword/get_word", READ, {{"language", LanguageData::LANGUAGE}}, then); }

void GameRequestController::saveDayWord(Value id, OnReply then) {
    amf("Dayword/save", FREE, {{"id", id}, {"language", LanguageData::LANGUAGE}}, then);
}

void GameRequestController::trackNotification(Value code, String type, String time, Value accessTime) {
    Record entry = {{"notification_id", code}, {"type", type}, {"created_at", time}};
    // The field is left out, not sent as null, when there was no access.
    if (!accessTime.isNull()) entry["accessed_at"] = accessTime;
    amf("Mobile/notification_track", FREE, entry);
}

void GameRequestController::sendDailyChallengeMetric(String type, String language, String day, int challengeLevel, int level) {
    trace("[METRICS] Daily challenge: ", type, ", language: ", language, " day: ", day, " challengeLevel: ", challengeLevel,
          " level: ", level);
    const auto& player = UserDataController::getInstance();
    const auto group = ABTestController::getInstance().getTestGroup("NewDailyChallengeTest");
    // Sent for guests too, so the user id is empty until the player is loaded, and the test group
    // is null when there is none.
    amf("Metrics/daily_challenge", FREE,
        {{"name", type},
         {"language", language},
         {"day", day},
         {"challenge_level", challengeLevel},
         {"level", level},
         {"user_id", player.isLoaded ? player.model.id : ""},
         {"test_group", group.empty() ? Value() : group}});
}
