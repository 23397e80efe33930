#pragma once
#include "meta/ui/Popup.h"

// Asks whether the player really wants to leave: a level, which may cost a life, or the game. A level's countdown waits for the answer.
class LevelQuitView : public Owner {
public:
    static inline bool isOpen = false;

    explicit LevelQuitView(bool isQuitLevel = true) : isQuitLevel(isQuitLevel) {}
    void build();

    void hide();
    void destroy();

private:
    void onOk();
    void onCancel();
    void onScreenLock();

    const bool isQuitLevel;
    Ref<Popup> popup;
};
