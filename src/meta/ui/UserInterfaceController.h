#pragma once
#include "runtime/core/Owner.h"

class DisplayObject;
class MobileUserInterfaceView;

// The top bar with lives and gold, and the settings: whoever opens a window hides it, and shows it again.
class UserInterfaceController {
public:
    static UserInterfaceController& getInstance();

    Ref<MobileUserInterfaceView> view;  // none before the start-up has built it
    Ref<DisplayObject> coinIcon;        // in it, where won gold flies to

    void init();

    // It slides in above everything on its layer, or up and away.
    void show();
    void hide();
    int height() const;  // in pixels; windows that leave it free stand below

    // Makes room for an advertising banner at the lower edge, or takes it back. The game shows none at present.
    void repositionUI(bool hasBanner = false);

    // While a level is played there is no bar.
    void initGame();
    void endGame();
};
