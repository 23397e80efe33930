#pragma once
#include "meta/ui/Popup.h"
#include "runtime/display/MovieClip.h"

class Clip;
class LevelModel;
class TransactionRequest;

// After a loss: on with the level, for gold, or the end. It decides once, and not before it can be seen.
class LevelResultContinueView : public Owner {
public:
    // For LevelUtil::CONTINUE_COST. The callback hears whether the player goes on; whoever it belongs to charges that.
    LevelResultContinueView(Ref<LevelModel> level, CallbackWith<bool> callback);
    void build();

    std::string getContinueText() const;  // "3 plays"
    void freeContinue();                  // a video has paid
    bool pauseTimer = false;              // while the player is in the store for its price. The offer has no countdown at present

protected:
    // For a window that builds on this one: before its clip is drawn, and after.
    virtual void createExtraStuff();
    virtual void createRuzuAnim();
    virtual void onClickEnd();

    // A clip that runs in a circle, at a place of the window.
    void addAnimation(Clip& clip, Point place);

    const Ref<Clip> content;
    Ref<Popup> popup;

private:
    void setTexts();
    void setOffer();
    void onShown();

    void onClickContinue();
    void onGoldAnswer(bool isBought);
    void decide(bool goesOn);

    const Ref<LevelModel> level;
    const CallbackWith<bool> callback;
    Ref<TransactionRequest> request;  // for gold that is missing
    bool isShown = false, isPaid = false;
};
