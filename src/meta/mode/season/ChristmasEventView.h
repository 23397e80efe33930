#pragma once
#include "meta/ui/Popup.h"

class SeasonCountdown;

// The window of the seasonal event: its twenty levels, how far the player has come, and the time that is left.
class ChristmasEventView : public Owner {
public:
    void build();

    Ref<Clip> content;

    void hide() { popup->hide(); }
    void destroy();

private:
    void addLevelRow(int first, int current);
    void showProgress(int won);
    void onClose();

    Ref<Popup> popup;
    Ref<SeasonCountdown> countdown;
};
