#pragma once
#include <algorithm>

// Something that comes back with time, such as lives.
struct TimedObject {
    int maxAmount = 5;
    int amount = 5;
    int rechargeTime = 1800;  // seconds for one
    int timeToNext = 0;       // of these, how many were already over when the profile was loaded; 0 when that isn't known

    void incrementAmount() { amount = std::min(amount + 1, maxAmount); }
};
