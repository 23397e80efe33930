#pragma once
#include <string>

// What friends send each other, by the ids that the game server knows.
namespace Gift {

constexpr std::string_view HEART = "4";
constexpr std::string_view HEART_REQUEST = "5";                                            // also the answer to one
constexpr std::string_view HEART_NO_RETURN = "6";                                          // thanks for a life
constexpr std::string_view ENERGY = "-4", ENERGY_REQUEST = "-5", ENERGY_NO_RETURN = "-6";  // as above; only ever received

constexpr std::string_view NOTHING = "-1";  // no gift: in place of one, where nothing is sent back

// Requests for help with a locked level; only ever received.
constexpr std::string_view REQUEST_LEVEL_21_UNLOCK = "25";
constexpr std::string_view REQUEST_LEVEL_41_UNLOCK = "7";
constexpr std::string_view REQUEST_LEVEL_61_UNLOCK = "8";
constexpr std::string_view REQUEST_LEVEL_81_UNLOCK = "9";
constexpr std::string_view REQUEST_LEVEL_101_UNLOCK = "10";
constexpr std::string_view REQUEST_LEVEL_121_UNLOCK = "11";
constexpr std::string_view REQUEST_LEVEL_141_UNLOCK = "12";
constexpr std::string_view REQUEST_LEVEL_161_UNLOCK = "13";
constexpr std::string_view REQUEST_LEVEL_181_UNLOCK = "14";
constexpr std::string_view REQUEST_LEVEL_201_UNLOCK = "15";
constexpr std::string_view REQUEST_LEVEL_221_UNLOCK = "16";
constexpr std::string_view REQUEST_LEVEL_241_UNLOCK = "17";
constexpr std::string_view REQUEST_LEVEL_261_UNLOCK = "18";
constexpr std::string_view REQUEST_LEVEL_281_UNLOCK = "19";
constexpr std::string_view REQUEST_LEVEL_301_UNLOCK = "20";
constexpr std::string_view REQUEST_LEVEL_321_UNLOCK = "21";
constexpr std::string_view REQUEST_LEVEL_341_UNLOCK = "22";
constexpr std::string_view REQUEST_LEVEL_361_UNLOCK = "23";
constexpr std::string_view REQUEST_LEVEL_381_UNLOCK = "24";
constexpr std::string_view REQUEST_LEVEL_401_UNLOCK = "26";
constexpr std::string_view REQUEST_LEVEL_421_UNLOCK = "27";
constexpr std::string_view REQUEST_LEVEL_441_UNLOCK = "28";
constexpr std::string_view REQUEST_LEVEL_461_UNLOCK = "29";
constexpr std::string_view REQUEST_LEVEL_481_UNLOCK = "30";
constexpr std::string_view REQUEST_LEVEL_501_UNLOCK = "31";
constexpr std::string_view REQUEST_LEVEL_521_UNLOCK = "32";
constexpr std::string_view REQUEST_LEVEL_541_UNLOCK = "33";
constexpr std::string_view REQUEST_LEVEL_561_UNLOCK = "34";
constexpr std::string_view REQUEST_LEVEL_581_UNLOCK = "35";
constexpr std::string_view REQUEST_LEVEL_601_UNLOCK = "36";
constexpr std::string_view REQUEST_LEVEL_621_UNLOCK = "37";
constexpr std::string_view REQUEST_LEVEL_641_UNLOCK = "38";
constexpr std::string_view REQUEST_LEVEL_661_UNLOCK = "39";
constexpr std::string_view REQUEST_LEVEL_681_UNLOCK = "40";

constexpr bool isHeart(std::string_view id) { return id == HEART || id == HEART_REQUEST || id == HEART_NO_RETURN; }

// The level that a request is about, "021" to "681"; "000" for any other id.
std::string getLevelFromGiftId(std::string_view id);

}
