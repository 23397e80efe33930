#pragma once
#include "engine/screen/AbstractScreen.h"

// What a main screen does: the controller of an AbstractScreen.
class IMainScreen : public Owner {
public:
    virtual void init(Container& root, AbstractScreen& screen) = 0;  // its screen has just been shown, or asked for again
    virtual void hide() = 0;                                         // its screen is about to leave
};
