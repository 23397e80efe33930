#pragma once
#include "runtime/services/GamesSignIn.h"

// Stands in for the phone's games service: whoever asks is signed in.
class GamesSignInStandIn : public GamesSignIn {
public:
    void signIn(const OnServiceAnswer& then) override;
    bool isSignedIn() const override { return signedIn; }
    void unlockAchievement(const std::string& id) override;

private:
    bool signedIn = false;
};
