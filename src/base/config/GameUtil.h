#pragma once
#include <string>

#include "runtime/core/Random.h"

struct GameUtil {
    static inline std::string platform;  // "ANDROID" from the start-up on

    // Which edition this is.
    static constexpr bool isFacebook = true, isTernwave = false, isVK = false;

    // Set while these windows are open. Level details wait for the first two.
    static inline bool dailyOpen = false, notificationRequestOpen = false;
    static inline bool inviteOpen = false, inboxOpen = false;

    // A whole number from min to max, both included.
    static int random(int min, int max) { return Random::rules().below(max - min + 1) + min; }
};
