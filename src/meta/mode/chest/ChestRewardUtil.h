#pragma once
#include <array>
#include <string_view>
#include <vector>

namespace ChestRewardUtil {

constexpr int CHESTS = 3;

// How many levels beyond the one where the player met the event each chest stands.
constexpr std::array<int, CHESTS> DISTANCE = {2, 4, 8};

// One of each of these powers and boosters.
inline const std::array<std::vector<std::string_view>, CHESTS> REWARD = {{
    {"power_suffle", "extra_blue_pieces"},
    {"power_hammer", "magic_piece", "extra_moves"},
    {"power_suffle", "power_hammer", "extra_green_pieces", "extra_moves"},
}};

}
