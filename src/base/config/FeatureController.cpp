/*
 * Loads the feature switches from the server and hands them to FeatureUtil, keeping the last list
 * in the local database. init() must come first, as it sets the database that stopWaiting() reads.
 * The first of reply and stopWaiting() to reach finish() calls back; a later reply still adds its
 * switches.
 */
#include "base/config/FeatureController.h"

#include "base/config/Configuration.h"
#include "base/net/ApiRequest.h"
#include "engine/storage/DatabaseManager.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {

constexpr int FEATURE_ATTEMPTS = 3;

// The list is wrapped in an object under "features", the shape that stopWaiting() unwraps.
void save(DatabaseManager& database, const Value& features) {
    try {
        database.executeQuery("INSERT OR REPLACE INTO config (key, value) VALUES ('mobile_features', :value)",
                              Value::Object{{":value", Json::write(Value::Object{{"features", features}})}});
    } catch (const Database::Error& error) {
        trace("[FeatureController] ", error.what());
    }
}

Value saved(DatabaseManager& database) {
    try {
        const auto rows = database.resultQuery("SELECT value FROM config WHERE key = 'mobile_features'");
        return rows.empty() ? Value() : Json::read(rows.front()["value"].toText());
    } catch (const std::runtime_error& error) {
        trace("[FeatureController] ", error.what());
        return {};
    }
}

}

void FeatureController::init(DatabaseManager& records, const Callback& callback) {
    trace("[FeatureController] Loading mobile features");
    // Borrowed, so it must outlive the request.
    database = &records;
    onLoaded = callback;
    const auto onReply = [this](const Value& reply) {
        trace("[FeatureController] data loaded: ", Json::write(reply));
        const auto& features = reply["features"];
        // A reply without a list leaves the remembered one alone.
        if (features.isList()) save(*database, features);
        finish(features);
    };
    const auto onError = [this](const RequestError& error) {
        trace("[FeatureController] Error loading features: ", error.message);
        stopWaiting();
    };
    make<ApiRequest>(Configuration::api().gateway(), "mobile/features", Value::Object(), OnReply(this, onReply), FEATURE_ATTEMPTS,
                     OnError(this, onError));
}

void FeatureController::stopWaiting() {
    if (onLoaded) finish(saved(*database)["features"]);
}

void FeatureController::finish(const Value& features) {
    // Switches of a late reply go before the remembered ones and so overrule them.
    FeatureUtil::setData(features);
    if (const auto callback = std::exchange(onLoaded, {})) (*callback)();
}
