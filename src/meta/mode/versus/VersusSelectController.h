#pragma once
#include "meta/mode/versus/VersusSelectModel.h"
#include "runtime/core/Callback.h"

class VersusSelectView;

// The choice of an opponent for a new friend challenge: its friends and its window.
class VersusSelectController : public Owner {
public:
    static VersusSelectController& getInstance() { return single<VersusSelectController>(); }

    VersusSelectModel model;
    Ref<VersusSelectView> view;  // while it is open

    // Fills the list of friends, unless it has some and isn't forced. A guest has none, and is not called back.
    void mountInvite(const Callback& callback = {}, bool force = false);

    // Opens the window, whose movie the inbox has loaded. Not in a level, and not without a friend.
    void loadAndShowInvite();
    void hide();
    void destroyView();  // at once, also while it slides out

private:
    std::weak_ptr<VersusSelectView> last;
};
