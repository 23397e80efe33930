#pragma once
#include <cmath>
#include <string_view>

#include "runtime/core/Owner.h"

// The pages and clicks that the engine could count. It counts nothing: the game's analytics have services of their own.
class AnalyticsController {
public:
    static AnalyticsController& getInstance() { return single<AnalyticsController>(); }

    void trackPageview(std::string_view, bool = false) {}
    void trackEvent(std::string_view, std::string_view = "", std::string_view = "", double = NAN) {}
};
