#pragma once
#include "runtime/core/Owner.h"

class ClassicButton;
class Clip;

// Starts the promotion in which packages hold half as much gold again, and counts down to its end at midnight in the clip's `$time`.
class StorePromotionTag : public Owner {
public:
    // With `hasClick` the clip is a button that opens the store.
    explicit StorePromotionTag(const Ref<Clip>& clip, bool hasClick = false) : clip(clip), hasClick(hasClick) {}
    void build();

    // The promotion goes on without it.
    void destroy();

private:
    void refreshTime();

    const Ref<Clip> clip;
    const bool hasClick;
    Ref<ClassicButton> button;
    double endsAt = 0;  // run time, in milliseconds: it goes on in the background
};
