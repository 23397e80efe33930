#pragma once
#include <string>
#include <string_view>

struct FacebookUtil {
    static inline std::string userToken;
    static void setUserToken(std::string token) { userToken = std::move(token); }

    // The address of a player's public picture, in its own size unless both are given.
    static std::string getPicURL(std::string_view id, int width = 0, int height = 0);
    static std::string getPicURLWithSize(std::string_view id, int width, int height);
};
