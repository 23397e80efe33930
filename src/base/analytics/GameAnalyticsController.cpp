/*
 * Turns purchases, level progress, gold and presses into events of the categories that the service
 * knows, and sends them through one gate, send(). The gate opens when the service answers init()
 * with success. Until then, and after a failed start, events are dropped and not kept for later.
 */
#include "base/analytics/GameAnalyticsController.h"

#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "runtime/core/Log.h"

void GameAnalyticsController::init() {
    trace("[GAMEANALYTICS] Game Analytics INIT");
    const Value::Object details = {{"build", MobileUtil::getAppVersion()}, {"currencies", Value::List{"GoldBars"}}};
    // The answer sets `enabled` either way, so a failed start keeps the gate closed.
    client->start({Settings::gameAnalyticsKey, Settings::gameAnalyticsSecret}, details,
                  {this, [this](bool success) { enabled = success; }});
}

void GameAnalyticsController::trackBusinessEvent(std::string_view itemType, std::string_view itemId, double price,
                                                 std::string_view currency, std::string_view reason, const Value& receipt) {
    // The price as it is written, without its point: 4.99 is 499, and 5 is 5.
    const int amount = Value(Text::replace(Text::of(price), ".", "")).toInt();
    send("business", {{"currency", currency},
                      {"amount", amount},
                      {"itemType", itemType},
                      {"itemId", itemId},
                      {"cartType", reason},
                      {"receipt", receipt["receipt"]},
                      {"signature", receipt["signature"]}});
}

void GameAnalyticsController::trackProgressionEvent(std::string_view action, std::string_view level, int score) {
    // A status that is neither "Fail" nor "Start" falls through to "complete", so a misspelt
    // action is counted as a win.
    Value::Object event = {{"status", action == "Fail" ? "fail" : action == "Start" ? "start" : "complete"}, {"progression01", level}};
    // A score of 0, the default, is left out of the event, and so is a negative one.
    if (score > 0) event["score"] = score;
    send("progression", std::move(event));
}

void GameAnalyticsController::trackResourceEvent(int amount, std::string_view flow, std::string_view currency, std::string_view itemType,
                                                 std::string_view itemId) {
    // Only the exact text "Source" counts as income; any other flow is sent as "sink".
    send("resource", {{"flow", flow == "Source" ? "source" : "sink"},
                      {"currency", currency},
                      {"amount", amount},
                      {"itemType", itemType},
                      {"itemId", itemId}});
}

void GameAnalyticsController::trackDesignEvent(std::string_view name, double value) {
    Value::Object event = {{"eventId", name}};
    // 0 stands for "no value" here, so a real 0 cannot be reported.
    if (value > 0) event["value"] = value;
    send("design", std::move(event));
}

void GameAnalyticsController::send(std::string_view category, Value::Object event) {
    // Returns trace()'s void result, which ends the method before the client is used.
    if (!enabled) return trace("[GA] not initialized");
    client->send(category, std::move(event));
}
