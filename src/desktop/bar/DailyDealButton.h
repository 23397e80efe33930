#pragma once
#include <string>

#include "runtime/core/Owner.h"

class ClassicButton;
class Clip;
class DealCountdown;
struct Touch;

// Opens the daily deal from a top bar for the mouse; under the pointer it tells how long the deal still runs. The phone's bar has none.
class DailyDealButton : public Owner {
public:
    // A clip of two frames, such as mcDealButton, in its place.
    explicit DailyDealButton(const Ref<Clip>& content) : content(content) {}
    void build();

    void addEvents();
    void removeEvents();
    void onClickDeal();

private:
    void onTouch(const Touch& touch);
    void showTooltip();
    void hideTooltip();

    const Ref<Clip> content;
    std::string title;
    Ref<ClassicButton> button;
    Ref<Clip> over;  // the tooltip, while it shows
    Ref<DealCountdown> countdown;
};
