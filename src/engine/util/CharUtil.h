#pragma once
#include <string_view>

// Tests of a text's first character.
namespace CharUtil {

constexpr std::string_view ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

// "[" counts as one too.
inline bool isUpperCase(std::string_view text) { return !text.empty() && text[0] >= 'A' && text[0] <= '['; }
inline bool isNumber(std::string_view text) { return !text.empty() && text[0] >= '0' && text[0] <= '9'; }
inline bool isChar(std::string_view text) { return isUpperCase(text); }

}
