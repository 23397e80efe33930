#pragma once
#include "runtime/core/Callback.h"

class ClipText;

// Writes the time that the seasonal event has left into a text: whole days, and on the last ones a running clock.
class SeasonCountdown : public Owner {
public:
    enum Form { hours, daysAndHours };  // "95:59:59" or "3:23:59:59"

    // `onEnd` is called when the time is up, but never before the next step.
    SeasonCountdown(ClipText& text, Form form, Callback onEnd);
    void build() { tick(); }

    int seconds = 0;

private:
    void tick();

    const Ref<ClipText> text;
    const Form form;
    const Callback onEnd;
};
