#pragma once
#include <string>

// Lines for the server's log that tell whose game they come from, by the id in the social network.
struct GlobalDebugData {
    static inline std::string PRELOADER_USER_FACEBOOK_ID;  // only a web page that shows the game knows it

    static bool isTestUser();
    static void logForTestUsers(std::string_view text);
    static void logForAllUsers(std::string_view text);
};
