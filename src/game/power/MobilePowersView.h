#pragma once
#include "game/power/MobilePowerItemView.h"

// The bar below the board, with the buttons of the powers.
class MobilePowersView : public Owner {
public:
    void build();
    void hide();  // slides out, and ends
    void destroy();

    std::vector<Ref<MobilePowerItemView>> vPower;
    MobilePowerItemView* getPowerItemViewByName(std::string_view name) const;

    // Those that have nothing to do on this board take no taps.
    void refreshItems();
    void disablePowers();
    void setVisible(bool isVisible);
    void setPosition(bool hasBanner = false);  // above a banner, or at the lower edge

    // To another layer, with all buttons.
    void updateParent(Container& parent);

private:
    const Ref<Container> container = make<Container>();
};
