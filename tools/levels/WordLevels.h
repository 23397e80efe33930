#pragma once
#include <filesystem>

// The seven levels of the words of the day. Their letters come from the words, so level and words can only be judged together.
namespace WordLevels {

// The middle robot plays each day's words so many times, on one weekday's level after the other. Prints how often it has found all three,
// by language and level, and the words that it wins with least. False when a level or a day's words win no more than every other play.
bool report(const std::filesystem::path& assets, int plays);

}
