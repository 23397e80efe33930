#pragma once
#include "meta/ui/Popup.h"

// Sells all the lives that are missing. Somebody whom the social network knows can also ask friends for them.
class HeartsOverView : public Owner {
public:
    explicit HeartsOverView(int lives) : lives(lives) {}
    void build();

    void hide();

private:
    void addArrow();
    void pointAtBuy();
    void onClickBuy();
    void onClickAsk();
    void onComplete();
    void stopListening();

    const int lives;  // that are missing
    bool hasActivity = false;
    Ref<Popup> popup;
    Ref<DisplayObject> arrow;
};
