#pragma once
#include <algorithm>
#include <array>
#include <string_view>

// What a transaction is for. The spellings are those that server and analytics know.
namespace Transaction {

// Gold, or something that costs gold.
constexpr std::string_view COINS = "coins";
constexpr std::string_view HEARTS = "hearts";  // so many lives
constexpr std::string_view HEARTS_1 = "hearts_1";
constexpr std::string_view FRIENDS = "friends";                      // to unlock levels
constexpr std::string_view NEW_CHANCE = "new_chance";                // to go on after a loss
constexpr std::string_view NEW_CHANCE_BEFORE = "new_chance_before";  // more moves before it
constexpr std::string_view COINS_FOR_POWER = "power";
constexpr std::string_view COINS_FOR_BOOSTER = "booster";
constexpr std::string_view REMOVE_AD = "remove_ad";

// Products, which cost money.
constexpr std::string_view INFINITE_LIVES = "infinite_lives";
constexpr std::string_view STARTER_PACK = "starter_pack";
constexpr std::string_view SUPER_PACK = "super_pack";
constexpr std::string_view CHAMPIONS_PACK = "champions_pack";
constexpr std::string_view VALENTINES_PACK = "valeintes_pack";
constexpr std::string_view CHRISTMAS_GIFT = "christmas_gift";
constexpr std::string_view SALES_PACK = "sales_pack";

constexpr bool isProduct(std::string_view type) {
    constexpr std::array PRODUCTS = {INFINITE_LIVES, STARTER_PACK, SUPER_PACK, CHAMPIONS_PACK, VALENTINES_PACK, CHRISTMAS_GIFT, SALES_PACK};
    return std::ranges::find(PRODUCTS, type) != PRODUCTS.end();
}

constexpr bool isHearts(std::string_view type) { return type == HEARTS || type == HEARTS_1; }

// One life alone is dearer.
constexpr int getHeartsPrice(int lives) { return lives == 1 ? 300 : lives * 240; }

}
