#pragma once
#include "runtime/display/Container.h"

// The top bar: lives, gold, settings.
class UserInterfaceController {
public:
    static UserInterfaceController& getInstance();

    Ref<Container> view;          // none before it is built
    Ref<DisplayObject> coinIcon;  // in it, where won gold flies to

    // It slides in above everything on its layer, or up and away.
    void show();
    void hide();
};
