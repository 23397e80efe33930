#pragma once
#include <string>

// What friends send each other, by the ids that the game server knows.
namespace Gift {

constexpr std::string_view HEART = "4";
constexpr std::string_view HEART_REQUEST = "5";                                            // also the answer to one
constexpr std::string_view HEART_NO_RETURN = "6";                                          // thanks for a life
constexpr std::string_view ENERGY = "-4", ENERGY_REQUEST = "-5", ENERGY_NO_RETURN = "-6";  // as above; only ever received

// All other ids ask for help with a locked level. This is its number, "021" to "681"; "000" for the ids above.
std::string getLevelFromGiftId(std::string_view id);

}
