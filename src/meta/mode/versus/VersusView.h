#pragma once
#include "meta/ui/Popup.h"

// Introduces friend challenges, and leads on to the choice of an opponent.
class VersusView : public Owner {
public:
    void build();

    void hide() { popup->hide(); }
    void destroy();

private:
    void onChallenge();

    Ref<Popup> popup;
};
