#pragma once
#include "meta/ui/Popup.h"

// Presents the word of the day and its gold, with cheering virivids at the foot of the screen. It waits for the server's words.
class WordDayView : public Owner {
public:
    void build();
    void hide();
    void destroy();

private:
    void createContent();
    void createRuzu();
    void onClosed();

    Ref<Popup> popup;
    Ref<DisplayObject> ruzus;
};
