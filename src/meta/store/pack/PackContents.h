#pragma once
#include <string>

// What the packs hold and cost, and how they reach the player.
namespace PackContents {

struct Price {
    double reais, dollars;

    std::string getText(std::string_view currency) const;  // "R$ 1,99", "US$ 0.99"
};

struct Pack {
    int gold, shuffles, wands, hammers;
    Price price, oldPrice;
};

constexpr Pack SUPER = {3150, 3, 2, 2, {9.99, 4.99}, {19.99, 9.99}};  // the gold of these two grows: PackUtil::getGoldAmount
constexpr Pack CHAMPIONS = {6480, 4, 2, 4, {19.99, 9.99}, {29.99, 19.99}};
constexpr Pack SEASONAL = {5500, 3, 0, 2, {19.99, 9.99}, {39.99, 19.99}};  // and a day of infinite lives

struct Starter : Pack {
    char group;  // of the test "starter_pack_value"; 'A' for a player who has none
    int shownGold;
};
const Starter& getStarter();

// Credits the pack of that type of Transaction, ends the offer, and tells the bus by a StoreStarterPackEvent.
void grant(std::string_view type);

}
