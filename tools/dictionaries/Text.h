#pragma once
#include <string>
#include <string_view>
#include <vector>

// The whole text of a file, without a byte order mark. Throws when it can't be read.
std::string readFile(const std::string& path);

// The letters of a UTF-8 text; none when it isn't valid.
std::u32string letters(std::string_view text);

// A word as tiles spell it, A to Z without accents; none when it is no such word of three letters or more.
// German umlauts have two spellings: Ä is A or AE.
std::vector<std::string> tileSpellings(const std::u32string& word, bool isGerman);
