#pragma once
#include "runtime/value/Value.h"

// The player's account with the social network.
class SocialNetworkController : public Owner {
public:
    static SocialNetworkController& getInstance() { return single<SocialNetworkController>(); }

    // What the network gave the player who is logged in; nothing without one.
    Value getFacebookToken() const { return token; }

    Value token;
};
