#pragma once
#include "game/level/result/LevelResultContinueView.h"

class ClassicButton;

// The offer to go on after a loss, whose button can be a live clip: for TutorialContinue to lift.
class ClassicContinueView : public LevelResultContinueView {
public:
    ClassicContinueView(Ref<LevelModel> level, CallbackWith<bool> callback);

    // In the place of the picture of that button, and of the live one that it has.
    void createContinueButton();

    const Ref<Clip> continueClip;

private:
    Ref<ClassicButton> button;
};
