#pragma once
#include <string>

// What a reward can be; the server knows them by the same numbers.
namespace RewardType {

constexpr int PLAYS = -1;  // a free continue
constexpr int GOLD = 1, LIFE = 2;
constexpr int HINT = 3, SHUFFLE = 4, WAND = 5, HAMMER = 6, RAINBOW = 7, SWITCH = 8;
constexpr int EXPIRED = 9, USED = 10;  // nothing any more
constexpr int CONTINUE = 11;

// The id of the power that it is; empty for other rewards.
std::string_view getPower(int type);

// The words of a prize's window, in the game's language.
std::string getTitle();  // "You won", with a break
std::string getTitleUp();
std::string getUsedText();
std::string getExpiredText();
std::string getButton();
// "100 bars"; a blank where there is nothing to count.
std::string getAmountText(int amount, int type);

}
