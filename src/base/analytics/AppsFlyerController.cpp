/*
 * Passes first times and purchases on to the advertising service and keeps what that service tells
 * of the installation's origin. The origin arrives as JSON, is held in memory and in the
 * persistent store, and goes on from there to MixpanelController. The traffic runs the other way
 * for the user id, which this code reads from States.
 */
#include "base/analytics/AppsFlyerController.h"

#include "base/analytics/MixpanelController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {
constexpr auto CONVERSION_DATA = "USER_CONVERSION_DATA";
}

void AppsFlyerController::init(const std::string& developerKey) {
    // Listens before the client starts, so that an origin told during the start is not missed.
    client->onOrigin.add({this, &AppsFlyerController::onOrigin});
    client->start({developerKey, ""}, Value::Object{{"collectAndroidID", true}, {"collectIMEI", true}});
    client->send("trackAppLaunch", {});
    client->send("sendDeepLinkData", {});
    setUser();
    trace("[APPSFLYER] AppsFlyer initialized ", client->installId());
}

// Waits for the device's id, which comes from the product analytics.
void AppsFlyerController::setUser() {
    const auto id = States::getData(States::USER_DEVICE_ID);
    if (!id.toBool()) {
        // MixpanelController::install stores the id once its event has arrived; until then this
        // looks again every 0.1 s.
        delayedCall(0.1, {this, &AppsFlyerController::setUser});
        return;
    }
    client->send("setAppUserId", Value::Object{{"id", id.toText()}});
    trace("[APPSFLYER] AppsFlyer UserId set");
}

void AppsFlyerController::track(std::string_view name, const Value& details) {
    trace("[APPSFLYER] Tracking event: ", name);
    client->send(name, details);
    trace("[APPSFLYER] Tracked event: ", name);
}

void AppsFlyerController::trackEvent(std::string_view name, std::string_view value, bool funnel) {
    auto& store = SharedObjectPersist::getInstance();
    const auto key = Text::join("APPSFLYER_", name);
    if (funnel && !store.getData(key).isNull()) return;
    // The mark is stored before the event goes out, and nothing here takes it back.
    // "LEVEL_001_START" is marked as "APPSFLYER_LEVEL_001_START".
    if (funnel) store.setData(key, true);
    track(name, Value::Object{{"value", value}});
}

void AppsFlyerController::trackPurchase(std::string_view itemId, std::string_view type, double price, std::string_view currency) {
    // The quantity is 1, so price and revenue are the same number.
    const Value purchase = Value::Object{{"af_price", price},       {"af_revenue", price},     {"af_content_type", type},
                                         {"af_content_id", itemId}, {"af_currency", currency}, {"af_quantity", 1}};
    trace("[APPSFLYER] AppsFlyer Tracking Purchase: ", Json::write(purchase));
    track("af_purchase", purchase);
}

Value AppsFlyerController::getConversionData() {
    // Falls back on the origin stored in an earlier session. A null is looked up again at the next
    // call.
    if (conversionData.isNull()) conversionData = SharedObjectPersist::getInstance().getData(CONVERSION_DATA);
    return conversionData;
}

void AppsFlyerController::onOrigin(const std::string& json) {
    try {
        const auto data = Json::read(json);
        // JSON that is no object leaves the earlier origin in place.
        if (!data.isObject()) return;
        conversionData = data;
        SharedObjectPersist::getInstance().setData(CONVERSION_DATA, data);
    } catch (const Json::ReadError& error) {
        return trace("[APPSFLYER] conversion data: ", error.what());
    }
    trace("[APPSFLYER] conversion data: ", json);
    // registerAdData() reads the origin back through getConversionData(), so it has to be set by
    // now.
    MixpanelController::getInstance().setSource(conversionData["adset"]);
    MixpanelController::getInstance().registerAdData();
}
