#pragma once
#include <array>
#include <string_view>

// What a level can begin with, by the ids under which the inventory and the server know it.
namespace BoosterNames {

constexpr std::string_view EXTRA_MOVES = "extra_moves";
constexpr std::string_view EXTRA_TIME = "extra_time";
constexpr std::string_view EXTRA_BOMB_MOVES = "extra_bomb_moves";
constexpr std::string_view EXTRA_BLUE_PIECES = "extra_blue_pieces";
constexpr std::string_view EXTRA_GREEN_PIECES = "extra_green_pieces";

inline constexpr std::array LIST = {EXTRA_BLUE_PIECES, EXTRA_BOMB_MOVES, EXTRA_GREEN_PIECES, EXTRA_MOVES, EXTRA_TIME};

}
