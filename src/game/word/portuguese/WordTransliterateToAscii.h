#pragma once
#include <string>
#include <string_view>

// Letters with accents, and what they are without.
namespace WordTransliterateToAscii {

bool hasCharAccent(std::string_view character);

// Small letters; others stay as they are.
std::string getCharWithoutAccent(std::string_view character);
std::string getWordWithoutAccent(std::string_view word);

}
