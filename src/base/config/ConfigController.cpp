/*
 * Fetches the game configuration and turns it into the level limit and the configured feature
 * switches. init() sends the request; then either a reply or stopWaiting() ends the wait through
 * finish(), and onLoaded tells whether that has happened. A usable reply that comes after it is
 * applied too, without calling back again.
 */
#include "base/config/ConfigController.h"

#include "base/config/Configuration.h"
#include "base/config/FeatureUtil.h"
#include "base/config/LevelData.h"
#include "base/net/ApiRequest.h"
#include "base/player/UserDataController.h"
#include "engine/resource/JSONManager.h"
#include "engine/storage/States.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {

constexpr int CONFIG_ATTEMPTS = 3;
constexpr int MOST_LEVELS = 100000;                // a larger number is a mistake
constexpr auto KEPT = "runemeadow_server_config";  // the last that the server sent

Value readShipped() {
    trace("[CONFIG] Fallback loading");
    try {
        return JSONManager::load("config.json", "pondwick_config_file");
    } catch (const Json::ReadError&) {
        return {};  // the log has it
    }
}

// A max_level of 0 or 250000 gives way to the default, and `leastLevels` then raises the result if
// it is higher.
void use(const Value& configuration, int leastLevels) {
    trace("[CONFIG] data loaded: ", Json::write(Value::Object{{"config", configuration}}));
    const int level = configuration["max_level"].toInt();
    LevelData::setMaxLevel(std::max(level > 0 && level <= MOST_LEVELS ? level : LevelData::DEFAULT_MAX_LEVEL, leastLevels));
    FeatureUtil::setConfigured(configuration["features"]);
}

}

void ConfigController::init(const Callback& callback) {
    onLoaded = callback;
    make<ApiRequest>(Configuration::api().gateway(), "game/config", Value::Object(), OnReply(this, &ConfigController::onReply),
                     CONFIG_ATTEMPTS, OnError(this, &ConfigController::stopWaiting));
}

void ConfigController::onReply(const Value& reply) {
    const auto& configuration = reply["config"];
    if (!configuration.isObject()) {
        if (onLoaded) finish(readShipped());
        return;
    }
    States::setData(KEPT, Value::Object{{"max_level", configuration["max_level"]}, {"features", configuration["features"]}});
    if (onLoaded) return finish(configuration);
    const int before = LevelData::MAX_LEVEL;
    // Once the player's data is loaded the limit can't fall: with 500 before, a late 400 leaves
    // 500.
    use(configuration, UserDataController::getInstance().isLoaded ? before : 0);
    if (LevelData::MAX_LEVEL > before) onMoreLevels.call(before);
}

void ConfigController::stopWaiting() {
    if (!onLoaded) return;
    const auto kept = States::getData(KEPT);
    finish(kept.isObject() ? kept : readShipped());
}

void ConfigController::finish(const Value& configuration) {
    // The settings are in place before the callback runs, and onLoaded is emptied first so that it
    // can't be called twice.
    use(configuration, 0);
    (*std::exchange(onLoaded, {}))();
}
