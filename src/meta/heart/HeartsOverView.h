#pragma once
#include "meta/ui/Popup.h"

class TransactionRequest;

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
    void onAnswer(bool isComplete);

    const int lives;  // that are missing
    bool hasActivity = false;
    Ref<Popup> popup;
    Ref<TransactionRequest> request;
    Ref<DisplayObject> arrow;
};
