#pragma once
#include <string>

// Going on for free after a video, once a day.
struct LevelResultContinueUtil {
    // The video has been seen. The offer that is open accepts itself; without one, the next offer is free.
    static void maskAsUsed();
    static bool canUseRewardedContinue();
    static std::string getPlays();  // what it brings, in one word
};
