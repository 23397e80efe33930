#pragma once

// What a reward can be; the server knows them by the same numbers.
namespace RewardType {

constexpr int PLAYS = -1;  // a free continue
constexpr int GOLD = 1, LIFE = 2;
constexpr int HINT = 3, SHUFFLE = 4, WAND = 5, HAMMER = 6, RAINBOW = 7, SWITCH = 8;
constexpr int EXPIRED = 9, USED = 10;  // nothing any more
constexpr int CONTINUE = 11;

}
