#pragma once
#include <string_view>

// The name of the player's key-value store.
struct SharedObjectIDUtil {
    static constexpr std::string_view getID(bool isTouch) { return isTouch ? "runemeadow_000" : "runemeadow_037"; }
};
