#pragma once
#include "runtime/core/Owner.h"

class HeartsOverView;

// Opens the window where lives are bought: from the top bar, and for whoever wants to play without any.
class HeartsOverController : public Owner {
public:
    static HeartsOverController& getInstance() { return single<HeartsOverController>(); }

    Ref<HeartsOverView> view;  // while it is open
    bool isShowCross = true;   // closing it without a life leads to our other word game

    void loadAndShow();
    void show();  // as HeartGlobal has it; not while all lives are there
    void hide();
};
