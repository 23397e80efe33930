#pragma once
#include "friend/FriendGiftsModel.h"

// Lives and requests from friends that wait for the player.
class InboxController : public Owner {
public:
    static InboxController& getInstance() { return single<InboxController>(); }

    Ref<FriendGiftsModel> model;  // none before the server has told

    // Takes what the profile has received, as soon as there is a profile.
    void mountInbox();
};
