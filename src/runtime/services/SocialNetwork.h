#pragma once
#include <string>

#include "runtime/core/Callback.h"
#include "runtime/time/Steps.h"

// The player's account with the social network, as the device offers it. A desktop has no sign-in window of its own: whoever has a token
// in the settings is signed in, everybody else plays as a guest.
struct SocialNetwork {
    static inline std::string token;  // of the player who is signed in; empty without one

    // Opens the network's own window, and tells once and later whether the player has signed in there.
    static inline std::function<void(const CallbackWith<bool>&)> signIn = [](auto& callback) {
        Steps::answer([callback] { callback(false); });
    };
};
