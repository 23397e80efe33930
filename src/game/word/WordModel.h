#pragma once
#include <string>
#include <string_view>

// An entry of a printed dictionary.
struct WordModel {
    explicit WordModel(std::string word, std::string reference = "")
        : word(std::move(word)), reference(reference.empty() ? this->word : std::move(reference)) {}

    std::string word;
    std::string reference;    // the form it is listed under
    std::string description;  // the word and its first meaning

    // Takes the first of the meanings 1, 2 … of an entry.
    void addDescription(std::string_view entry) {
        entry = entry.substr(0, entry.find('2'));
        if (const auto first = entry.find('1'); first != entry.npos) entry = entry.substr(first + 1);
        description = word + ": " + std::string(entry.substr(0, entry.find_first_of(".;")));
    }
};
