#pragma once
#include <string>
#include <unordered_set>
#include <vector>

// Words as tiles spell them.
using Words = std::unordered_set<std::string>;

// All that counts as a word in the language `code`. `lists` are plain lists and, ending in .dic, spelling dictionaries;
// extra_xx.txt and refused_xx.txt beside this file add to them and take away.
Words readWords(const std::string& code, const std::vector<std::string>& lists);

// The words that people write most, without names. `counts` is a language model of the package onboard-data.
std::vector<std::string> readMostFrequent(const std::string& code, const std::string& counts, size_t amount);
