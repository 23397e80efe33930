#pragma once
#include <set>
#include <string>

#include "runtime/core/Owner.h"

// Lines about the player for the server's log, by category. All categories are off unless somebody switches them on.
class LogController : public Owner {
public:
    static constexpr std::string_view TUTORIAL_LOG = "tutorial_log";
    static constexpr std::string_view AMF_REQUEST = "AMF";
    static constexpr std::string_view JAVASCRIPT = "JAVASCRIPT";
    static constexpr std::string_view SOCKET = "SOCKET";
    static constexpr std::string_view CONTEXT_PARAM = "CONTEXT_PARAM";
    static constexpr std::string_view DEFAULT = "DEFAULT";
    static constexpr std::string_view ANALYTICS = "ANALYTICS";
    static constexpr std::string_view PURCHASE = "PURCHASE";
    static constexpr std::string_view TEST_USER = "TEST_USER";
    static constexpr std::string_view EMERGENCY = "EMERGENCY";

    static LogController& getInstance() { return single<LogController>(); }

    void sendLog(std::string_view text, std::string_view category = "default") const;

    std::set<std::string, std::less<>> dLogsActivate;  // the categories that are on
};
