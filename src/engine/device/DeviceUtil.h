#pragma once

// What kind of phone this build is for.
struct DeviceUtil {
    static constexpr bool isMobileDevice = true, isTouch = true;
    static constexpr bool isAndroid = true, isIOS = false, isAmazon = false;
    static constexpr bool isFullHD = false;
};
