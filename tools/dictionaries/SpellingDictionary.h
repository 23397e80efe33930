#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// A spelling dictionary in two files: stems with flags (.dic), and what each flag puts before or behind a stem (.aff).
// Writes out the words that the stems stand for, without compounds.
class SpellingDictionary {
public:
    struct Stem {
        std::u32string word;
        std::u32string flags;
    };
    using Visitor = std::function<void(const std::u32string& word)>;

    // `path` without its ending. Throws when a file can't be read.
    explicit SpellingDictionary(const std::string& path);

    void forEachStem(const std::function<void(const Stem& stem)>& visit) const;
    void forEachWord(const Stem& stem, const Visitor& visit) const;

private:
    struct Affix {
        bool isPrefix = false;
        bool crosses = false;  // may stand on a word that has an affix at its other end
        std::u32string cut, add, condition;
        std::u32string flags;  // of the longer word
    };

    void readAffixes();
    std::u32string readFlags(std::string_view text) const;
    bool isWord(const std::u32string& flags) const;
    void addPrefixes(const Stem& stem, const Visitor& visit) const;
    void addEndings(const Stem& stem, bool addsMore, const Visitor& visit) const;

    std::string affixText, words;
    bool hasLongFlags = false;      // of two characters each
    bool mayCutAll = false;         // an ending may take the place of the whole stem
    std::u32string partFlags;       // of what is no word by itself
    std::u32string forbiddenFlags;  // of what is no word, or a crude one
    std::unordered_map<char32_t, std::vector<Affix>> affixes;
};
