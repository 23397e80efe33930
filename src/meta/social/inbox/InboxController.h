#pragma once
#include <optional>

#include "meta/social/friend/ScreenRuzuHappy.h"
#include "meta/social/inbox/InboxModel.h"

class InboxView;

// Keeps the list of what friends have sent, and opens and closes its window.
class InboxController : public Owner {
public:
    static InboxController& getInstance() { return single<InboxController>(); }

    Ref<InboxModel> model;   // none for a guest
    Ref<InboxView> view;     // none again as soon as it begins to close
    bool isLoading = false;  // the window waits for the map

    // Makes a new list of what the profile has received, as soon as there is a profile. An open window keeps the old one.
    void mountInbox();

    bool hasEntries() const { return model && !model->vEntries.empty(); }
    int getUnreadEntries() const { return model ? model->getUnreadEntries() : 0; }
    // Something in it is worth opening it unasked.
    bool hasToShowInbox() const { return model && model->hasUnreadUnlocksOrCrossPromotion(); }

    // By the player's tap it opens at once; else when the map is free.
    void loadAndShowInbox(bool usingButton);
    void hide();

    // For the analytics, of the window that is open or was last.
    std::string origin = "auto", action;
    int itemsCount = 0, livesAccepted = 0, livesSent = 0, unlocksAccepted = 0;
    void count(InboxEntryType accepted);

private:
    void open();

    std::optional<ScreenRuzuHappy> mascots;
};
