#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/core/Callback.h"

// Words kept in memory, from lists that are read a slice of time at a time: for a device without the dictionaries' databases. This game has
// them and asks none of this.
class WordLists : public Owner {
public:
    static constexpr char ENDING_CHAR = '$';
    static WordLists& getInstance() { return single<WordLists>(); }

    // Letter by letter; ENDING_CHAR where a word ends.
    struct Trie : std::map<char, Trie> {
        void add(std::string_view word);
        bool has(std::string_view word) const;
    };
    Trie dWords;
    std::set<std::string, std::less<>> dBoolean;  // listed as they are
    std::map<char, std::vector<std::string>> dVVerbs;
    static constexpr int DATA_PER_FRAME = 3000;
    int dataPerFrame = DATA_PER_FRAME;  // lines in a slice
    char currentLetter = 'A';

    // Words, one a line.
    void deserialize(std::string_view text);

    // Lines such as "MENINO,me.ni.no,sm": word, syllables, kind. Nouns, adjectives and pronouns bring their feminine, at the end their
    // plural.
    void addWord(const std::vector<std::string>& lines);
    void addPlurals();

    // Lines such as "AMAR,AMAR": a verb and the one that it goes like.
    void addVerb(const std::vector<std::string>& lines);
    void addVerbsByChar(char letter);

private:
    struct Noun {
        std::string word;
        std::vector<std::string> syllables;
    };

    void storeLetter();
    void addLines();
    void addMissing(const std::string& word);

    std::map<char, std::vector<std::string>> waiting;  // lines by first letter
    std::vector<Noun> nouns;
};
