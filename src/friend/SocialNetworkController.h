#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// The player's account with the social network.
class SocialNetworkController : public Owner {
public:
    static SocialNetworkController& getInstance() { return single<SocialNetworkController>(); }

    bool isConnected() const;
    // What the network gave the player who is logged in; nothing without one.
    Value getFacebookToken() const;
    // What it gave him when he connected in the game, perhaps long ago; empty when he never did.
    std::string getSavedFacebookToken() const;

    // Tells once whether the player is signed in: at once when he already is, else when he has answered the network's window.
    void connectFacebook(const CallbackWith<bool>& callback);

    // The network's own windows put the game into the background; it goes on waiting for them.
    bool facebookLoginFlow = false;              // the one to sign in with
    static inline bool facebookRequest = false;  // one to ask friends with
    bool connecting = false;                     // a button of the game has begun to connect
};
