#pragma once
#include <string_view>

struct LanguageGenderUtil {
    // Whether a word takes the masculine article: in Portuguese and Spanish, unless it ends in "a".
    static bool isMale(std::string_view word);
};
