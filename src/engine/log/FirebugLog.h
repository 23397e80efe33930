#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "runtime/core/Log.h"

// Log lines with a type, so that a developer can look at one kind alone.
struct FirebugLog {
    static constexpr std::string_view AMF_REQUEST = "AMF", JAVASCRIPT = "JAVASCRIPT", SOCKET = "SOCKET", CONTEXT_PARAM = "CONTEXT_PARAM",
                                      DEFAULT = "DEFAULT", ANALYTICS = "ANALYTICS", PURCHASE = "PURCHASE", EMERGENCY = "EMERGENCY";

    static inline bool enabled = true;  // the game switches the filter off: then every line is written, with its type
    static inline bool traceEnabled = true;

    // Once a type is added, only the added ones are written.
    static void addToShowFilter(std::string_view type) { shown.emplace_back(type); }

    static void log(const std::string& text, std::string_view type = DEFAULT) {
        if (!enabled) return trace(text, " ", type);
        const bool isShown = shown.empty() || std::find(shown.begin(), shown.end(), type) != shown.end();
        if (isShown && traceEnabled) trace(text);
    }

private:
    static inline std::vector<std::string> shown;
};
