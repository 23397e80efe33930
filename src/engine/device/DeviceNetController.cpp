/*
 * Answers questions about the network from the device and announces when it becomes reachable; a
 * loss is only logged.
 */
#include "engine/device/DeviceNetController.h"

#include "runtime/core/Log.h"
#include "runtime/device/Device.h"

DeviceNetController& DeviceNetController::getInstance() { return single<DeviceNetController>(); }

void DeviceNetController::init() {
    // Listens before the watch starts, so that a report made at once isn't missed.
    Device::onNetwork.add({this, &DeviceNetController::onChange});
    Device::watchNetwork();
}

bool DeviceNetController::hasInternet() const { return Device::hasNetwork(); }

bool DeviceNetController::isWifi() const { return hasInternet() && Device::hasWirelessNetwork(); }

void DeviceNetController::onChange(bool isReachable) {
    trace("[DeviceNetController] Network status changed to: ", isReachable);
    if (isReachable) onReconnect.call();
}
