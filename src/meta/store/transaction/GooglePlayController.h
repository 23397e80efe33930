#pragma once
#include "runtime/services/GamesSignIn.h"

// The phone's games service. The game is ready for it, but has no achievements and asks nobody to sign in.
class GooglePlayController : public Owner {
public:
    static GooglePlayController& getInstance() { return single<GooglePlayController>(); }

    void init() { service = GamesSignIn::client; }

    bool loggedIn() const { return service && service->isSignedIn(); }
    void signIn() {
        if (service) service->signIn({});
    }
    void completeAchievement(const std::string& id) {
        if (loggedIn()) service->unlockAchievement(id);
    }

private:
    Ref<GamesSignIn> service;  // none before init(), and on phones without one
};
