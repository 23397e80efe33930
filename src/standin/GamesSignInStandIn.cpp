/*
 * Signs in from a posted step, where self keeps the object alive until the callback has run, and
 * merely logs achievements.
 */
#include "standin/GamesSignInStandIn.h"

#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"

void GamesSignInStandIn::signIn(const OnServiceAnswer& then) {
    Steps::post([=, this, self = refTo(this)] {
        signedIn = true;
        then({});
    });
}

void GamesSignInStandIn::unlockAchievement(const std::string& id) { trace("[GAMES] achievement: ", id); }
