#pragma once
#include <optional>

#include "meta/social/friend/ScreenRuzuHappy.h"
#include "meta/social/invite/InviteModel.h"

class InviteView;
struct InviteEvent;

// Chooses whether to suggest friends to invite or friends to send lives to, and opens and closes the window for it.
class InviteController : public Owner {
public:
    static InviteController& getInstance() { return single<InviteController>(); }

    Ref<InviteModel> model;     // none before the first mountInvite() of a player who is signed in
    Ref<InviteView> view;       // none again as soon as it begins to close
    bool showedInvite = false;  // in this run

    void init();

    // What the next model suggests; with neither, chance decides.
    bool forceInvite = false, forceSendEnergy = false;
    void setMode(bool invite, bool sendEnergy);

    void mountInvite();
    // Makes a new model on the way. A guest has nobody.
    bool hasFriendsToShow();

    struct Opening {
        bool forceShow = false;                             // also when it has been open in this run
        bool forceInvite = false, forceSendEnergy = false;  // for the model after this one
    };
    // Shows the model as it is. Nothing opens over a level.
    void loadAndShowInvite(const Opening& opening);
    // Once a run, when the map is free and there is somebody to suggest.
    void offerAtStart();
    void hide();

private:
    void onSendInvite(const InviteEvent& event);
    void onSendInviteList(const InviteEvent& event);

    std::optional<ScreenRuzuHappy> mascots;
};
