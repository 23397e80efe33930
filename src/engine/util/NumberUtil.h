#pragma once
#include <string>
#include <string_view>

namespace NumberUtil {

// Groups a number's digits as the game's language does: "1234567" becomes "1,234,567".
std::string round(std::string_view digits);

// What stands between the groups. It changes with the language, see LanguageController.
inline std::string_view separator = ",";

// With as many zeros in front as `max` has digits: 7 of 100 becomes "007", as in the names of level files.
std::string getTextByNumber(int number, int max = 10);

bool isCharNumber(std::string_view text);

}
