#pragma once
#include <optional>

#include "meta/reward/dailyspin/DailySpinPrize.h"
#include "meta/reward/dailyspin/WheelMotion.h"
#include "meta/ui/Popup.h"

// The lucky wheel. It spins once; the disc and the pointer are live clips above the picture of the window.
class DailySpinWheelView : public Owner {
public:
    using OnPrize = CallbackWith<const DailySpinPrize&>;

    // `onPrize` is called when the wheel has stopped and the window has gone.
    explicit DailySpinWheelView(OnPrize onPrize, double delay = 0) : onPrize(std::move(onPrize)), delay(delay) {}
    void build();

    void update();  // for the frame loop

private:
    void fill(Clip& clip);
    void onClickSpin();
    void animEnd();
    Clip& item(int index);
    void destroy();

    const OnPrize onPrize;
    const double delay;
    Ref<Popup> popup;
    Ref<Clip> wheel, arrow, spinButton;
    int entry = -1;  // of the prize, once it is drawn
    std::optional<WheelMotion> motion;
};
