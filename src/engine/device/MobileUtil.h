/*
 * Tells which version runs, and on what machine and system.
 */
#pragma once
#include <string>

namespace MobileUtil {

inline std::string getAppVersion() { return "1.0.0"; }

struct DeviceDetails {
    std::string deviceManufacturer, deviceModel, deviceName, deviceOS;
};
const DeviceDetails& getDeviceDetails();

}
