#pragma once
#include <array>
#include <string_view>

#include "base/player/BoosterNames.h"
#include "base/player/PowerNames.h"
#include "meta/store/deal/DailyDealData.h"

// One of the three presents that a player can buy for a friend.
struct StoreGiftPackage {
    int number;
    std::string_view priceInReais, priceInDollars;
    int gold;
    std::array<std::string_view, 2> items;  // one of each
    std::string_view deal;                  // infinite lives, or empty

    // By the last character of a product's id, "CRPKEN_2"; none when that is no package's number.
    static const StoreGiftPackage* of(std::string_view packageId);
};

inline constexpr StoreGiftPackage STORE_GIFT_PACKAGES[] = {
    {1, "R$ 3,99", "US$ 1.99", 990, {PowerNames::SHUFFLE, PowerNames::HAMMER}, ""},
    {2, "R$ 9,99", "US$ 4.99", 1250, {BoosterNames::EXTRA_GREEN_PIECES, PowerNames::SHUFFLE}, DailyDealData::INFINITE_HEARTS_HALF},
    {3, "R$ 19,99", "US$ 9.99", 4950, {BoosterNames::EXTRA_MOVES, PowerNames::HAMMER}, DailyDealData::INFINITE_HEARTS},
};

inline const StoreGiftPackage* StoreGiftPackage::of(std::string_view packageId) {
    for (const auto& package : STORE_GIFT_PACKAGES) {
        if (packageId.ends_with(char('0' + package.number))) return &package;
    }
    return nullptr;
}
