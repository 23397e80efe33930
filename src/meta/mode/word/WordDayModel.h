#pragma once
#include <algorithm>

#include "runtime/value/Value.h"

// The words of the day: few, the same for everybody who plays in a language.
struct WordDayModel {
    std::string id;
    std::vector<std::string> words;
    bool received = false;                   // the player has found them all and has his reward
    std::vector<std::string> wordsComplete;  // found so far

    void deserialize(const Value& record) {
        id = record["id"].toText();
        words.clear();
        for (const Value& word : record["words"].list()) words.push_back(word.toText());
        received = record["received"].toText() == "true";
        wordsComplete.clear();
    }

    // Three different words that tiles can spell.
    bool isPlayable() const {
        const auto isWord = [&](const std::string& word) {
            const auto isLetter = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
            return word.size() >= 3 && std::ranges::all_of(word, isLetter) && std::ranges::count(words, word) == 1;
        };
        return words.size() == 3 && std::ranges::all_of(words, isWord);
    }

    bool hasWord(std::string_view word) const { return getIndex(word) > 0; }
    bool hasWordComplete(std::string_view word) const {
        return std::find(wordsComplete.begin(), wordsComplete.end(), word) != wordsComplete.end();
    }
    // From 1; 0 when it is none of them.
    int getIndex(std::string_view word) const {
        const auto found = std::find(words.begin(), words.end(), word);
        return found == words.end() ? 0 : int(found - words.begin()) + 1;
    }

    void addWord(std::string_view word) {
        if (hasWord(word) && !hasWordComplete(word)) wordsComplete.emplace_back(word);
    }
    bool isComplete() const { return wordsComplete.size() == 3; }
};
