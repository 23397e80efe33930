#pragma once
#include "runtime/core/Owner.h"

class Popup;

// "Play with friends": tells a guest what signing in is good for.
class FacebookConnectView : public Owner {
public:
    static inline bool isCreated = false;  // it is open

    // Once a run, for a guest who has come some way and has just won for the second time; from the third win on the rating prompt has
    // this place.
    static bool isDue();

    void build();
    void hide();
    void destroy();

private:
    void onClickClose();
    void onClickConnect();

    static inline bool wasShown = false;

    Ref<Popup> popup;
};
