#pragma once
#include <string_view>

// Where a friend challenge stands, seen from the player.
namespace VersusInboxEntryType {

constexpr std::string_view INBOX_ACTIVE = "challenge";  // the friend has played
constexpr std::string_view INBOX_WAITING = "waiting";   // the player has played
constexpr std::string_view INBOX_COMPLETED_LOST = "complete_lose";
constexpr std::string_view INBOX_COMPLETED_WON = "complete_win";

constexpr bool isDecided(std::string_view type) { return type == INBOX_COMPLETED_LOST || type == INBOX_COMPLETED_WON; }

}
