#pragma once
#include <string_view>

namespace DailyDealData {

// Infinite lives until the end of the day, and for twelve hours.
constexpr std::string_view INFINITE_HEARTS = "infinite_hearts";
constexpr std::string_view INFINITE_HEARTS_HALF = "infinite_hearts_half";

// The deal in the price list.
constexpr std::string_view ORDER_PACKAGE_BRL = "DDBR_1";
constexpr std::string_view ORDER_PACKAGE_USD = "DDEN_1";

}
