#pragma once
#include "meta/ui/Popup.h"

// The prize for all levels of the seasonal event. It is owed already, and paid when the player collects it.
class ChrismasEventRewardView : public Owner {
public:
    static inline bool isOpen = false;  // until the gold has arrived

    void build();

private:
    void onCollect();
    void pay();

    Ref<Clip> content;
    Ref<Popup> popup;
};
