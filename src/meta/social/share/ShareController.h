#pragma once
#include <string>

#include "runtime/core/Owner.h"

// Offers the player posts for the social network: a title, a text, a picture and the link to the game. Nobody hears what comes of them.
class ShareController : public Owner {
public:
    static ShareController& getInstance() { return single<ShareController>(); }

    void shareLevelPass(int level);
    void sharePointsPass(const std::string& friendName, int level, int points, int friendPoints);
    void shareThankYouUnlock(const std::string& friendName, int level);
    void askForShare();
};
