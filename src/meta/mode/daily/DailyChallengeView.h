#pragma once
#include "meta/ui/Popup.h"

// The daily challenge's window: the weekday's virivid, how far the player has come, and the prize. Its button plays the next stage, or
// collects the prize when all three are won.
class DailyChallengeView : public Owner {
public:
    DailyChallengeView();
    void build();
    void hide();
    void destroy();

private:
    void showPrize();
    void setTexts();
    void onShown();

    void onClickPlay();
    void startStage();
    void givePrize();
    void onClickClose();

    const int frame;        // of the weekday
    const bool isFinished;  // the prize waits
    const Ref<Clip> content;
    Ref<Popup> popup;
    bool isClose = false;  // the map follows
};
