#pragma once
#include <string>

// The trail that players leave in a level. It goes to the engine's AnalyticsController, and so nowhere.
struct AnalyticsUtil {
    static constexpr std::string_view LEVEL = "level0001";
    static inline std::string USER = "user_";  // with the player's id in the social network

    static std::string getMaxLevel();                     // "maxlevel_007_"
    static std::string inCamelCase(std::string_view id);  // "power_hammer" is "PowerHammer"
    static void trackEventAction(std::string_view action, std::string_view label);
};
