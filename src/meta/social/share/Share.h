#pragma once
#include <string_view>

// The kinds of posts, by the names under which the server counts them.
namespace Share {

constexpr std::string_view USER_LEVEL_PASS = "user_level_pass";      // the player has overtaken a friend on the map
constexpr std::string_view USER_RANKING_PASS = "user_ranking_pass";  // has beaten a friend's points
constexpr std::string_view UNLOCK_THANK_YOU = "unlock_thank_you";    // for help with a locked level
constexpr std::string_view ASK_FOR_SHARE = "ask_for_share";          // just the game, when the rating prompt asks

}
