#pragma once
#include "runtime/core/Owner.h"

// Whether the player likes the game's page in the social network.
class LikeController : public Owner {
public:
    static LikeController& getInstance() { return single<LikeController>(); }

    // Asks the server, once a run. Only a web page around the game could invite those who don't: on the phone nothing follows.
    void showLike();

private:
    bool wasAsked = false;
};
