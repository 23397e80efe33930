#pragma once
#include "meta/reward/dailyspin/DailySpinPrize.h"
#include "meta/ui/Popup.h"

// What the lucky wheel has stopped on. Collecting it is the only way out.
class DailySpinRewardView : public Owner {
public:
    // `onCollected` is called when the window has gone.
    DailySpinRewardView(Callback onCollected, const DailySpinPrize& prize, double delay = 0)
        : onCollected(std::move(onCollected)), prize(prize), delay(delay) {}
    void build();

private:
    void onClickCollect();
    void destroy();

    const Callback onCollected;
    const DailySpinPrize prize;
    const double delay;
    Ref<Popup> popup;
};
