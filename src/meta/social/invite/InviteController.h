#pragma once
#include "runtime/core/Owner.h"

// Suggests friends to invite, or to send lives to. It has no window yet.
class InviteController : public Owner {
public:
    static InviteController& getInstance() { return single<InviteController>(); }

    // What it is to suggest the next time.
    bool forcedInvite = false, forceInvite = false, forceSendEnergy = false;
    void setMode(bool invite, bool sendEnergy) {
        forcedInvite = forceInvite = invite;
        forceSendEnergy = sendEnergy;
    }

    bool hasFriendsToShow() const;  // a guest has none
    void loadAndShowInvite(bool invite, bool sendEnergy);
};
