#pragma once
#include "engine/screen/AbstractView.h"
#include "meta/ui/Popup.h"

// Offers one gold package, beside a higher price that is struck out.
class StorePromotionView : public AbstractView {
public:
    // The offer, set before show().
    int amountInt = 0, free = 0;  // gold bars, and those on top
    std::string cost;             // "4.99"

    Ref<Clip> content;

    void show(Container& parent) override;
    void hide() override { popup->hide(); }

private:
    void onClickBuy();
    void onTransactionComplete();

    Ref<Popup> popup;
};
