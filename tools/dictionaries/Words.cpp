/*
 * Builds the set of playable words for a language, and ranks words by how often they are used.
 * Words from all sources become tiles through `add`, which turns away those with capitals in the
 * wrong place. readWords first gathers the lists, then takes out German names and refused words,
 * and adds its own extra words last. readMostFrequent works from a file of counts alone and shares
 * the tests for capitals and names.
 */
#include "Words.h"

#include <glib.h>

#include <algorithm>
#include <functional>
#include <map>
#include <sstream>

#include "SpellingDictionary.h"
#include "Text.h"

namespace {

const std::string GERMAN = "de";

bool isCapital(char32_t letter) { return g_unichar_isupper(letter); }

// Names and abbreviations have capitals; in German every noun begins with one.
bool mayBeWord(const std::string& code, const std::u32string& word) {
    // In German the comparison adds 1 and so skips the first letter: "Haus" passes, "GmbH"
    // doesn't. The test for an empty word has to come first, or begin() + 1 would lie past the
    // end.
    return !word.empty() && std::none_of(word.begin() + (code == GERMAN), word.end(), isCapital);
}

void add(Words& words, const std::string& code, const std::u32string& word) {
    if (!mayBeWord(code, word)) return;
    for (const std::string& tiles : tileSpellings(word, code == GERMAN)) words.insert(tiles);
}

std::vector<std::u32string> readLines(const std::string& path) {
    std::vector<std::u32string> result;
    std::istringstream lines(readFile(path));
    for (std::string line; std::getline(lines, line);) {
        if (!line.empty() && line[0] != '#') result.push_back(letters(line));
    }
    return result;
}

// OWN_LISTS has to be a string literal, as it is joined with the "/" before the name is added.
std::vector<std::u32string> readOwnList(const std::string& name) { return readLines(OWN_LISTS "/" + name + ".txt"); }

// German names can't be told by their capital. The spelling dictionaries let all other nouns stand in compounds (flag m), but places too.
Words readGermanNames() {
    Words names, others;
    for (const std::string edition : {"de_DE", "de_AT"}) {
        const SpellingDictionary spelling("/usr/share/hunspell/" + edition);
        spelling.forEachStem([&](const SpellingDictionary::Stem& stem) {
            // forEachStem passes no empty words, so there is a first letter.
            const bool isName = isCapital(stem.word[0]) && stem.flags.find(U'm') == stem.flags.npos;
            spelling.forEachWord(stem, [&](const std::u32string& word) { add(isName ? names : others, GERMAN, word); });
        });
    }
    // Waits for both editions, since a name in one may be an ordinary word in the other. The own
    // list comes after it, so its names stay even if they are words too.
    std::erase_if(names, [&](const std::string& name) { return others.contains(name); });
    for (const std::u32string& name : readOwnList("names_de")) add(names, GERMAN, name);
    return names;
}

// A star stands for any ending. A line with ~ is written thirteen letters on, so that nobody has to read it.
void refuse(Words& words, const std::string& code) {
    std::vector<std::string> beginnings;
    for (std::u32string line : readOwnList("refused_" + code)) {
        if (line[0] == U'~') {
            line.erase(0, 1);
            for (char32_t& letter : line) {
                // n is 13 letters behind a: (13 + 13) % 26 = 0 gives a again. The star isn't a
                // letter and survives, so it can be looked for afterwards.
                if (letter >= U'a' && letter <= U'z') letter = U'a' + (letter - U'a' + 13) % 26;
            }
        }
        const bool isBeginning = line.back() == U'*';
        if (isBeginning) line.pop_back();
        for (const std::string& tiles : tileSpellings(line, code == GERMAN)) {
            words.erase(tiles);
            // Beginnings of fewer than three tiles never get here, because tileSpellings drops
            // them. The others are gathered so that the words are gone through once.
            if (isBeginning) beginnings.push_back(tiles);
        }
    }
    std::erase_if(words, [&](const std::string& word) {
        return std::ranges::any_of(beginnings, [&](const std::string& beginning) { return word.starts_with(beginning); });
    });
}

}

Words readWords(const std::string& code, const std::vector<std::string>& lists) {
    Words words;
    for (const std::string& list : lists) {
        if (!list.ends_with(".dic")) {
            for (const std::u32string& word : readLines(list)) {
                // The Brazilian list has verbs as they stand before "-nos" (vamo-nos), which are no words by themselves.
                if (!list.ends_with("/brazilian") || !word.ends_with(U"mo")) add(words, code, word);
            }
            continue;
        }
        const SpellingDictionary spelling(list.substr(0, list.size() - 4));
        spelling.forEachStem([&](const SpellingDictionary::Stem& stem) {
            // A stem that fails is skipped with all its forms; `add` tests the longer words once
            // more.
            if (mayBeWord(code, stem.word)) spelling.forEachWord(stem, [&](const std::u32string& word) { add(words, code, word); });
        });
    }
    if (code == GERMAN) {
        for (const std::string& name : readGermanNames()) words.erase(name);
    }
    refuse(words, code);
    // Comes after the refusals, so a word that is in both lists stays.
    for (const std::u32string& word : readOwnList("extra_" + code)) add(words, code, word);
    return words;
}

std::vector<std::string> readMostFrequent(const std::string& code, const std::string& counts, size_t amount) {
    struct Count {
        long all = 0, most = 0;
        std::u32string written;  // as most people write it: names with a capital
    };
    std::map<std::string, Count> found;
    std::istringstream lines(readFile(counts));
    std::string line;
    while (std::getline(lines, line) && line != "\\1-grams:") continue;
    while (std::getline(lines, line) && line != "\\2-grams:") {
        const size_t space = line.find(' ');
        if (space == line.npos) continue;
        const std::u32string word = letters(line.substr(space + 1));
        // Not as German, even for German: a word then has one spelling at most, and its count goes
        // to a single entry, "schön" to SCHON.
        const std::vector<std::string> spellings = tileSpellings(word, false);
        if (spellings.empty()) continue;
        const long times = std::stol(line);
        Count& count = found[spellings[0]];
        count.all += times;
        // With "Paris" 90 times and "paris" 10 times, PARIS has 100 in all but is judged as
        // "Paris", which the test for capitals turns away outside German. On a tie the first one
        // stays.
        if (times > count.most) {
            count.most = times;
            count.written = word;
        }
    }

    const Words names = code == GERMAN ? readGermanNames() : Words();
    std::vector<std::pair<long, std::string>> ranked;
    for (const auto& [word, count] : found) {
        if (mayBeWord(code, count.written) && !names.contains(word)) ranked.push_back({count.all, word});
    }
    // The highest count comes first; equal counts stand in reverse order of the alphabet.
    std::ranges::sort(ranked, std::greater());
    // Without the minimum, a large amount would fill the list up with empty words.
    ranked.resize(std::min(amount, ranked.size()));
    std::vector<std::string> words;
    for (const auto& [times, word] : ranked) words.push_back(word);
    return words;
}
