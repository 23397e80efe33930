#pragma once
#include "runtime/services/ServiceAnswer.h"

// The phone's games service: who plays, and achievements.
class GamesSignIn : public Owner {
public:
    static inline Ref<GamesSignIn> client;  // none: this phone has no such thing

    virtual void signIn(const OnServiceAnswer& then) = 0;
    virtual bool isSignedIn() const = 0;
    virtual void unlockAchievement(const std::string& id) = 0;
};
