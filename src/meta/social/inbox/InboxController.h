#pragma once
#include "base/player/FriendGiftsModel.h"

// Lives and requests from friends that wait for the player. It has no window yet: they stay with the server until it has.
class InboxController : public Owner {
public:
    static InboxController& getInstance() { return single<InboxController>(); }

    Ref<FriendGiftsModel> model;  // none before the server has told, and for a guest

    // Takes what the profile has received, as soon as there is a profile.
    void mountInbox();

    int getUnreadEntries() const { return model ? int(model->vGifts.size()) : 0; }
    // A friend waits for help with a level.
    bool hasToShowInbox() const;
    void loadAndShowInbox(bool usingButton);
};
