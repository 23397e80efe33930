#pragma once
#include <string_view>

namespace FacebookData {

constexpr int CONNECT_REWARD = 100;  // gold bars, for an account's first sign-in

// What the game calls its own events in the social network.
constexpr std::string_view APP_EVENT_UNLOCK = "barrier_unlock";
constexpr std::string_view CONTINUE_USED = "continue_used";
constexpr std::string_view POWER_USED = "power_used";
constexpr std::string_view BOOSTER_USED = "booster_used";
constexpr std::string_view CROSSPROMOTION = "crosspromotion_clicked";
constexpr std::string_view PLAY_DAILY_CHALLENGE = "play_daily_challenge";
constexpr std::string_view WIN_DAILY_CHALLENGE = "win_daily_challenge";
constexpr std::string_view SHARE = "share";

}
