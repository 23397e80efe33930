#pragma once
#include "meta/ui/Popup.h"

// Asks the question of RatingData's current step. A yes to the first leads to a new window with the second.
class RatingView : public Owner {
public:
    // With `isAskForShare` the second question is for a recommendation, and not for stars.
    explicit RatingView(bool isAskForShare = false) : isAskForShare(isAskForShare) {}
    void build();

private:
    void onOk();
    void finish();

    const bool isAskForShare;
    Ref<Popup> popup;
};
