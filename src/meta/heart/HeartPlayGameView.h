#pragma once
#include "meta/ui/Popup.h"

// Suggests our other word game to a player who has no life left. While that game isn't promoted, nothing opens.
class HeartPlayGameView : public Owner {
public:
    void build();
    void hide();

private:
    Ref<Popup> popup;
};
