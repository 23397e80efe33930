#pragma once
#include <string_view>

// The ids of the main screens.
namespace Screen {
constexpr std::string_view MAP = "map";
constexpr std::string_view GAME = "game";
constexpr std::string_view LOADING = "loading";  // none is registered under it
}
