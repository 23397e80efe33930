#pragma once
#include "meta/ui/Popup.h"

// On the map, after the last level of all: there are no more.
class LevelChapterCompleteView : public Owner {
public:
    // Once a run, when the player has just won the last level. The map asks for it when it opens.
    static void showAfterLastLevel();
    static void destroyChapterComplete();  // at once; it may then come again

    static inline bool isOpen = false;

    void build();
};
