#pragma once
#include "runtime/core/Callback.h"
#include "runtime/display/TextField.h"

// The time that an offer has left, "02:54:30", as a text of its own above the offer's picture. It keeps real time, also over a stay in the
// background.
class PackCountdown : public Owner {
public:
    // `box` and `size` are in units of a clip that is drawn at `scale`. `onEnd` is called as the last second is shown.
    PackCountdown(int seconds, const Rect& box, double size, double scale, Callback onEnd = {});
    void build();
    void destroy();

    const Ref<TextField> textField;  // its owner puts it on the stage

    int getSeconds() const;

private:
    void refreshTime();

    const double endsAt;  // run time, in milliseconds
    Callback onEnd;
};
