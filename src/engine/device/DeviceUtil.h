#pragma once

// What kind of phone this build is for.
struct DeviceUtil {
    static constexpr bool isMobileDevice = true;
    static inline bool isTouch = true;  // no start-up selects an edition for the mouse
    static constexpr bool isAndroid = true, isIOS = false;
    static inline bool isAmazon = false;  // the edition for Amazon's store, which no start-up selects
    static constexpr bool isFullHD = false;
};
