#pragma once
#include <algorithm>

#include "runtime/device/Device.h"
#include "runtime/display/Geometry.h"

// The screen, measured once before anything is drawn.
struct DeviceDisplayController {
    static inline Point deviceResolution;  // pixels, the short side across
    static inline double dpi = 0;
    static constexpr int yAdd = 0;  // how much lower the word bar of a level lies

    // Phones of one height have a notch: there, what lies at the top of the screen begins so much lower, in the units of the art.
    static constexpr int IPHONEX_NOTCH_OFFSET = 36;
    static bool isIphoneX() { return std::max(Device::screenWidth, Device::screenHeight) == 2436; }

    static void init() {
        const auto [across, down] = std::minmax(Device::screenWidth, Device::screenHeight);
        deviceResolution = {double(across), double(down)};
        dpi = Device::dotsPerInch;
    }
};
