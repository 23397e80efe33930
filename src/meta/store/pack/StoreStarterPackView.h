#pragma once
#include "meta/store/pack/StorePackView.h"

// The pack for whoever has never paid: gold, shuffles and hammers, as much as the player's test group gets.
class StoreStarterPackView : public StorePackView {
public:
    StoreStarterPackView() : StorePackView("mcStarterPack", "starter") {}
    void build();

private:
    void onClickBuy() override;
};
