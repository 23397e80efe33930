#pragma once
#include "meta/ui/Popup.h"

// Tells the player what was won, or that a prize is no longer to be had. Its button is the only way out.
class RewardView : public Owner {
public:
    // `collect` is called once, when the button is pressed.
    RewardView(int type, int amount, Callback collect) : type(type), amount(amount), collect(std::move(collect)) {}
    void build();

private:
    void onClickButton();

    const int type;  // of RewardType
    const int amount;
    const Callback collect;
    Ref<Popup> popup;
};
