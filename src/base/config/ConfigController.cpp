#include "base/config/ConfigController.h"

#include "base/config/Configuration.h"
#include "base/config/FeatureUtil.h"
#include "base/config/LevelData.h"
#include "base/net/ApiRequest.h"
#include "engine/resource/JSONManager.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {
constexpr int ATTEMPTS = 3;
constexpr int MOST_LEVELS = 100000;  // a larger number is a mistake
}

void ConfigController::init(const Callback& callback) {
    onLoaded = callback;
    const auto onReply = [this](const Value& reply) { reply["config"].isObject() ? apply(reply["config"]) : stopWaiting(); };
    make<ApiRequest>(Configuration::api().gateway(), "game/config", Value::Object(), OnReply(this, onReply), ATTEMPTS,
                     OnError(this, &ConfigController::stopWaiting));
}

void ConfigController::stopWaiting() {
    if (!onLoaded) return;
    trace("[CONFIG] Fallback loading");
    Value shipped;
    try {
        shipped = JSONManager::load("config.json", "pondwick_config_file");
    } catch (const Json::ReadError&) {
        // The log has it.
    }
    apply(shipped);
}

void ConfigController::apply(const Value& configuration) {
    const auto callback = std::exchange(onLoaded, {});
    if (!callback) return;
    trace("[CONFIG] data loaded: ", Json::write(Value::Object{{"config", configuration}}));
    const int level = configuration["max_level"].toInt();
    LevelData::setMaxLevel(level > 0 && level <= MOST_LEVELS ? level : LevelData::DEFAULT_MAX_LEVEL);
    FeatureUtil::setData(configuration["features"]);
    (*callback)();
}
