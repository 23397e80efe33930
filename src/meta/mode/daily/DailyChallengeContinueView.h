#pragma once
#include "game/level/result/LevelResultContinueView.h"

// "Are you sure?" Who declines to go on with the second or third stage sees what he would lose, and the same offer again.
class DailyChallengeContinueView : public LevelResultContinueView {
public:
    DailyChallengeContinueView(const Ref<LevelModel>& level, CallbackWith<bool> callback);

private:
    void createExtraStuff() override;
    void createRuzuAnim() override;
    void onClickEnd() override;

    const Ref<Clip> daily;  // lies over the ordinary offer
};
