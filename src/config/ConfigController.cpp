/*
 * Asks the server for the game's configuration and applies two parts of it: the highest level and
 * the feature switches. When the request fails, or its reply holds no configuration object, the
 * same values are taken from config.json instead. On each of these ways the callback runs after
 * the values are set.
 */
#include "config/ConfigController.h"

#include "config/Configuration.h"
#include "config/FeatureUtil.h"
#include "data/JSONManager.h"
#include "data/LevelData.h"
#include "net/ApiRequest.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {
constexpr int ATTEMPTS = 3;
constexpr int MOST_LEVELS = 100000;  // a larger number is a mistake
}

void ConfigController::init(const Callback& callback) {
    const auto onReply = [this, callback](const Value& reply) {
        if (reply["config"].isObject()) {
            apply(reply["config"]);
        } else {
            applyFile();
        }
        callback();
    };
    const auto onError = [this, callback] {
        applyFile();
        callback();
    };
    make<ApiRequest>(Configuration::api().gateway(), "game/config", Value::Object(), OnReply(this, onReply), ATTEMPTS,
                     OnError(this, onError));
}

void ConfigController::applyFile() {
    trace("[CONFIG] Fallback loading");
    try {
        apply(JSONManager::load("config.json", "pondwick_config_file"));
    } catch (const Json::ReadError&) {
        // An empty configuration still goes through apply(), so the level limit falls back to its
        // default.
        apply({});  // the log has it
    }
}

void ConfigController::apply(const Value& configuration) {
    trace("[CONFIG] data loaded: ", Json::write(configuration));
    const int level = configuration["max_level"].toInt();
    // Both ends are checked: 100000 is still taken, while 0 (also for a missing entry) and 100001
    // give the default.
    LevelData::setMaxLevel(level > 0 && level <= MOST_LEVELS ? level : LevelData::DEFAULT_MAX_LEVEL);
    FeatureUtil::setData(configuration["features"]);
}
