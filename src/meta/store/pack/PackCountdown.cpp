/*
 * Shows the time left until a fixed end and calls onEnd when it gets down to one second. Each
 * refresh works the time out anew from the clock, so late timer calls don't add up.
 */
#include "meta/store/pack/PackCountdown.h"

#include <cmath>

#include "engine/time/TimeUtil.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

PackCountdown::PackCountdown(int seconds, const Rect& box, double size, double scale, Callback onEnd)
    : textField(make<TextField>(box.width * scale, box.height * scale, "", "PackFont", size * scale)),
      endsAt(Steps::now() + seconds * 1000.0),
      onEnd(std::move(onEnd)) {
    textField->name = "countdown";
    textField->x = std::round(box.x * scale);
    textField->y = std::round(box.y * scale);
    textField->touchable = false;
    textField->text = TimeUtil::getTimeBySeconds(getSeconds());
}

void PackCountdown::build() { delayedCall(getSeconds() > 1 ? 1 : 0, {this, &PackCountdown::refreshTime}); }

// Never less than 1, so an offer that is long over still meets the test in refreshTime() and ends.
int PackCountdown::getSeconds() const { return std::max(1, int(std::round((endsAt - Steps::now()) / 1000))); }

void PackCountdown::refreshTime() {
    textField->text = TimeUtil::getTimeBySeconds(getSeconds());
    // No further call is scheduled here, so onEnd runs once.
    if (getSeconds() == 1) return onEnd();
    delayedCall(1, {this, &PackCountdown::refreshTime});
}

void PackCountdown::destroy() {
    textField->destroy();
    onEnd = {};  // it holds the window, which holds this
    end();
}
