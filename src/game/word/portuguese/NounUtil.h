#pragma once
#include <string>
#include <string_view>
#include <vector>

// Forms of Portuguese nouns and adjectives. They are written in capitals without accents; their syllables may have accents.
namespace NounUtil {

// Empty when there is none.
std::string getFeminine(std::string_view noun);

// For most nouns in -ÃO three forms, one of which is right, each behind a comma.
std::string getPlural(std::string_view noun, const std::vector<std::string>& syllables);

inline std::string getAugmentative(std::string_view) { return ""; }
inline std::string getDiminutive(std::string_view) { return ""; }

}
