#pragma once
#include "meta/mode/versus/VersusInboxModel.h"
#include "runtime/core/Owner.h"

class VersusInboxView;

// The inbox of friend challenges: its entries and its window.
class VersusInboxController : public Owner {
public:
    static VersusInboxController& getInstance() { return single<VersusInboxController>(); }

    VersusInboxModel model;
    Ref<VersusInboxView> view;  // while it is open

    // Makes the entries anew from the lists of challenges.
    void mountInbox();

    // Opens it on the map. Who has no challenge yet picks an opponent instead.
    void loadAndShowInbox();
    void hide();
    void destroyView();  // at once

private:
    void onMovieLoaded();
    void onMovieMissing();
};
