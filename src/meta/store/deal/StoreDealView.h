/*
 * A popup and a countdown make up this window; hide() only closes the popup, and the cleaning up
 * is left to destroy().
 */
#pragma once
#include "engine/screen/AbstractView.h"
#include "meta/ui/Popup.h"

class DealCountdown;

// Offers infinite lives until midnight, for money.
class StoreDealView : public AbstractView {
public:
    void show(Container& parent) override;
    void hide() override { popup->hide(); }
    void destroy() override;

private:
    void onClickBuy();
    void onClickClose();

    Ref<Popup> popup;
    Ref<DealCountdown> countdown;
};
