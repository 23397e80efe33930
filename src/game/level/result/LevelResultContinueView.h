#pragma once
#include "meta/ui/Popup.h"
#include "runtime/display/MovieClip.h"

class Clip;
class LevelModel;

// After a loss: on with the level, for gold, or the end. It decides once, and not before it can be seen.
class LevelResultContinueView : public Owner {
public:
    // The callback hears whether the player goes on; whoever it belongs to charges LevelUtil::CONTINUE_COST.
    LevelResultContinueView(Ref<LevelModel> level, int cost, CallbackWith<bool> callback);
    void build();

    void freeContinue();  // a video has paid

private:
    void setTexts();
    std::string getContinueText() const;  // "3 plays"
    void setOffer();
    void addAnimation(const std::string& part);
    void onShown();

    void onClickContinue();
    void onClickEnd();
    void onGoldDenied();
    void stopListening();
    void decide(bool goesOn);

    const Ref<LevelModel> level;
    const int cost;
    const CallbackWith<bool> callback;
    const Ref<Clip> content;
    Ref<Popup> popup;
    bool isShown = false, isPaid = false;
};
