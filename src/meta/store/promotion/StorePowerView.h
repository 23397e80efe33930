#pragma once
#include "engine/screen/AbstractView.h"
#include "meta/ui/Popup.h"

// Offers three of a power, or of a booster, for less gold than they used to cost. StoreData says which.
class StorePowerView : public AbstractView {
public:
    Ref<Clip> content;

    void show(Container& parent) override;
    void hide() override { popup->hide(); }

private:
    void onClickBuy();
    void onClickClose();

    Ref<Popup> popup;
    std::string_view powerName;
    int cost = 0;  // gold bars
};
