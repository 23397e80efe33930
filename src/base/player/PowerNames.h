#pragma once
#include <algorithm>
#include <array>
#include <string_view>

// The helpers in a level, by the ids under which the inventory and the server know them.
namespace PowerNames {

constexpr std::string_view GET_HELP = "get_help";  // a hint
constexpr std::string_view SHUFFLE = "power_suffle";
constexpr std::string_view SPECIAL_PIECE = "magic_piece";  // the wand
constexpr std::string_view HAMMER = "power_hammer";
constexpr std::string_view RAINBOW = "rainbow";
constexpr std::string_view SWITCH = "power_switch";
constexpr std::string_view PLUS_ONE = "plus_one";  // only ever in the inventory

inline constexpr std::array LIST = {HAMMER, SHUFFLE, SPECIAL_PIECE, GET_HELP, RAINBOW, PLUS_ONE, SWITCH};

// Those that have a button, from left to right: in the order in which the player gets them.
inline constexpr std::array SHOWN = {SHUFFLE, HAMMER, SPECIAL_PIECE, SWITCH};

// The powers by their numbers, which count from 1; 0 is none of them.
inline constexpr std::array ORDER = {GET_HELP, SHUFFLE, SPECIAL_PIECE, HAMMER, RAINBOW, SWITCH};
constexpr int getPowerId(std::string_view name) {
    const auto* const found = std::find(ORDER.begin(), ORDER.end(), name);
    return found == ORDER.end() ? 0 : int(found - ORDER.begin()) + 1;
}
// The same order, counted from 0.
constexpr std::string_view getPowerNameByOrder(int slot) { return slot >= 0 && slot < int(ORDER.size()) ? ORDER[size_t(slot)] : "none"; }

}
