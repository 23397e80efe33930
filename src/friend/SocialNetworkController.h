#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// The player's account with the social network.
class SocialNetworkController : public Owner {
public:
    static SocialNetworkController& getInstance() { return single<SocialNetworkController>(); }

    void init();

    bool isConnected() const;             // somebody is logged in on this device
    Value getFacebookToken() const;       // what the network gave them; nothing without one
    Value getSavedFacebookToken() const;  // from an earlier login in this game

    // Hears whether somebody is logged in: at once when that is so already, else after the network's login window has closed. Nobody
    // calls it when the window stays open, or when a later call brings a callback of its own.
    void connectFacebook(const CallbackWith<bool>& callback);

    // While a window of the network covers the game, the game counts as being played.
    bool facebookLoginFlow = false;
    static inline bool facebookRequest = false;
    bool connecting = false;  // by a button in the game

private:
    CallbackWith<bool> onResult;
};
