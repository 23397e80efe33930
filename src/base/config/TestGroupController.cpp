/*
 * Asks the game server for the test groups of a device and keeps them in the model that
 * getUserGroup() reads. The reply comes later, so groups asked for before it are those the model
 * held until then.
 */
#include "base/config/TestGroupController.h"

#include "base/net/GameRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

void TestGroupController::init(std::string_view deviceId) {
    const auto onReply = [this](const Value& reply) {
        trace("[TEST] scenarios loaded: ", Json::write(reply));
        model.deserialize(reply["tests"]);
    };
    // Offline the same handler runs at once with an empty value, so the model is still
    // deserialized, only without tests.
    if (!DeviceNetController::getInstance().hasInternet()) return onReply({});
    GameRequestController::getInstance().getMobileTestScenarioData(deviceId, {this, onReply});
}
