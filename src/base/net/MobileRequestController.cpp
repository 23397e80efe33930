/*
 * Sends the phone's calls as basic requests, except the starter pack, which goes to
 * GameRequestController. Both purchase checks share a helper that turns a reply of the wrong shape
 * into an error. Redeeming a code keeps state between tries: its key is saved before the request
 * goes out and removed when a reply comes, so the order of these steps matters.
 */
#include "base/net/MobileRequestController.h"

#include "base/config/GameUtil.h"
#include "base/net/BasicRequest.h"
#include "base/net/GameRequestController.h"
#include "engine/device/MobileUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Secrets.h"

using Record = Value::Object;

namespace {

Value deviceId() { return States::getData(States::USER_DEVICE_ID); }

void validate(const std::string& service, Record parameters, OnReply then, OnError otherwise) {
    // `then` expects to look up fields such as "error", so a reply that is a text, a number or
    // null goes to `otherwise` instead, as a RequestError with an empty url.
    const auto tell = [=](const Value& reply) {
        if (reply.isObject()) return then(reply);
        otherwise(RequestError("no object", "", service, parameters));
    };
    make<BasicAMFRequest>(service, parameters, OnReply(&MobileRequestController::getInstance(), tell), otherwise);
}

}

// The server uses a code up also when its answer is lost. Until one has come, the code keeps its key on the device: whoever opens the link
// again gets the same answer.
void MobileRequestController::redeemCode(const Value& code, OnReply then, OnError otherwise) {
    auto& store = SharedObjectPersist::getInstance();
    const auto place = Text::join("runemeadow_redeem_key_", code.toText());
    const auto key = store.getData(place).toText(Secrets::makeId());
    store.setData(place, key);
    const auto onReply = [=, &store](const Value& reply) {
        // Two tries of one code share a key. The first reply removes it, so the second finds no
        // key here, or a newer one, and is dropped.
        if (store.getData(place) != Value(key)) return;  // another try was quicker
        // Removed before `then` runs: if that redeems the same code again, the new try gets a key
        // of its own.
        store.removeData(place);
        then(reply);
    };
    const auto send = [=, this] {
        const Record parameters = {{"code", code}, {"device_id", deviceId()}};
        make<BasicAMFRequest>("mobile/redeem_code", parameters, OnReply(this, onReply), otherwise, false, nullptr, key);
    };
    // The request waits until the key is on the disk. If the game were killed after sending with
    // an unsaved key, the next try would make a new one, and the server couldn't see that it is a
    // repeat.
    store.whenSaved({this, send});
}

void MobileRequestController::validateAndroidPurchase(std::string_view productId, std::string_view purchaseToken, OnReply then,
                                                      OnError otherwise) {
    validate("mobile/validate_android_purchase", {{"productId", productId}, {"purchaseToken", purchaseToken}}, then, otherwise);
}

void MobileRequestController::validateIOSPurchase(std::string_view receipt, OnReply then, OnError otherwise) {
    validate("mobile/validate_ios_purchase", {{"receiptToken", receipt}}, then, otherwise);
}

void MobileRequestController::saveRating(std::string_view description, std::string_view email, OnReply then, OnError otherwise) {
    const auto& device = MobileUtil::getDeviceDetails();
    const Record rating = {{"description", description},
                           {"email", email},
                           {"app_version", MobileUtil::getAppVersion()},
                           {"device", Text::join(device.deviceManufacturer, " ", device.deviceModel, "(", device.deviceName, ")")},
                           {"os_version", device.deviceOS},
                           {"device_id", deviceId()},
                           {"platform", GameUtil::platform}};
    make<BasicAMFRequest>("mobile/save_rating", Record{{"data", rating}}, then, otherwise, true);
}

void MobileRequestController::saveStarterPack() { GameRequestController::getInstance().saveStarterPack(); }

void MobileRequestController::saveLastAction(Value levelId, int index, std::string_view action) {
    make<BasicAMFRequest>("mobile/save_last_action",
                          Record{{"device_id", deviceId()}, {"level_id", levelId}, {"number", index}, {"action", action}});
}

// `type` is the path of the service itself, so the caller chooses where the data goes.
void MobileRequestController::gameAnalyticsRequest(const std::string& type, Value data, std::string_view platform, OnReply then) {
    make<BasicAMFRequest>(type, Record{{"data", data}, {"platform", platform}}, then);
}
