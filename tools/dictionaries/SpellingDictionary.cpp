/*
 * Expands the stems of a spelling dictionary into the words that they stand for. The constructor
 * reads both texts, brings Latin-1 to UTF-8 and only then turns the affix lines into rules, kept
 * by their flag. A caller takes stems from forEachStem and hands them to forEachWord, which visits
 * the stem, its forms with endings and its forms with a prefix. Nothing is collected, so a word
 * may be visited more than once.
 */
#include "SpellingDictionary.h"

#include <algorithm>
#include <sstream>

#include "Text.h"

namespace {

// The number of letters that a condition such as "[^aeiou]y" looks at.
size_t lengthOf(std::u32string_view condition) {
    // A set in brackets counts as one letter: in "[^aeiou]y", i jumps from 0 to 7, the closing
    // bracket, and the y behind it makes the length 2.
    size_t length = 0;
    for (size_t i = 0; i < condition.size(); ++i, ++length) {
        if (condition[i] == U'[') i = condition.find(U']', i);
    }
    return length;
}

// Eats the condition from the front, one part for each letter. Callers pass as many letters as
// lengthOf counts, so condition[0] is there; an empty condition gets no letters and fits.
bool fits(std::u32string_view letters, std::u32string_view condition) {
    for (const char32_t letter : letters) {
        if (condition[0] != U'[') {
            if (condition[0] != U'.' && condition[0] != letter) return false;
            condition.remove_prefix(1);
            continue;
        }
        const size_t end = condition.find(U']');
        const bool others = condition[1] == U'^';
        // `others` adds 1 here to skip the caret: "[^aeiou]" has its end at 7, so the set is the 5
        // letters from index 2.
        const std::u32string_view set = condition.substr(1 + others, end - 1 - others);
        if ((set.find(letter) != set.npos) == others) return false;
        condition.remove_prefix(end + 1);
    }
    return true;
}

bool shareOne(std::u32string_view one, std::u32string_view other) { return one.find_first_of(other) != one.npos; }

std::string toUtf8(const std::string& latin1) {
    std::string text;
    for (const unsigned char letter : latin1) {
        if (letter >= 0x80) text += char(0xC0 | letter >> 6);
        text += char(letter >= 0x80 ? 0x80 | (letter & 0x3F) : letter);
    }
    return text;
}

}

SpellingDictionary::SpellingDictionary(const std::string& path) : affixText(readFile(path + ".aff")), words(readFile(path + ".dic")) {
    if (affixText.find("SET ISO8859-1") != affixText.npos) {
        affixText = toUtf8(affixText);
        words = toUtf8(words);
    }
    readAffixes();
}

// hasLongFlags holds from its own line on, so FLAG has to stand ahead of the lines that name
// flags.
void SpellingDictionary::readAffixes() {
    std::istringstream lines(affixText);
    bool crosses = false;
    for (std::string line; std::getline(lines, line);) {
        std::istringstream parts(line);
        std::string kind, flag, cut, add, condition;
        parts >> kind >> flag >> cut >> add >> condition;
        if (kind == "FLAG") hasLongFlags = flag == "long";
        if (kind == "FULLSTRIP") mayCutAll = true;
        if (kind == "NEEDAFFIX" || kind == "ONLYINCOMPOUND") partFlags += readFlags(flag);
        if (kind == "FORBIDDENWORD" || kind == "NOSUGGEST") forbiddenFlags += readFlags(flag);
        if (kind != "PFX" && kind != "SFX") continue;
        // "SFX S Y 4" has four parts, "SFX S y ies [^aeiou]y" has five. The Y or N of the first
        // holds for the rules up to the next such line.
        if (condition.empty()) {  // the first line of a flag, with a count
            crosses = cut == "Y";
            continue;
        }
        Affix affix;
        affix.isPrefix = kind == "PFX";
        affix.crosses = crosses;
        if (const size_t slash = add.find('/'); slash != add.npos) {
            affix.flags = readFlags(std::string_view(add).substr(slash + 1));
            add.resize(slash);
        }
        if (cut != "0") affix.cut = letters(cut);
        if (add != "0") affix.add = letters(add);
        if (condition != ".") affix.condition = letters(condition);
        if (!shareOne(affix.add, U"-'’")) affixes[readFlags(flag)[0]].push_back(std::move(affix));
    }
}

// A flag of two characters becomes one number.
std::u32string SpellingDictionary::readFlags(std::string_view text) const {
    std::u32string flags = letters(text);
    if (!hasLongFlags) return flags;
    // "Ab" becomes 0x41 << 16 | 0x62 = 0x410062. Writing in place works because i / 2 never passes
    // i; an odd character at the end is dropped.
    for (size_t i = 0; i + 1 < flags.size(); i += 2) flags[i / 2] = flags[i] << 16 | flags[i + 1];
    flags.resize(flags.size() / 2);
    return flags;
}

void SpellingDictionary::forEachStem(const std::function<void(const Stem&)>& visit) const {
    std::istringstream lines(words);
    for (std::string line; std::getline(lines, line);) {
        // What stands behind a blank is no part of the word. The count on the first line comes
        // through as a stem, but its digits have no tiles.
        line.resize(std::min(line.find_first_of(" \t\r"), line.size()));
        const size_t slash = std::min(line.find('/'), line.size());
        const Stem stem{letters(std::string_view(line).substr(0, slash)),
                        readFlags(std::string_view(line).substr(std::min(slash + 1, line.size())))};
        // A forbidden stem takes all its longer forms with it.
        if (!stem.word.empty() && !shareOne(stem.flags, forbiddenFlags)) visit(stem);
    }
}

void SpellingDictionary::forEachWord(const Stem& stem, const Visitor& visit) const {
    if (isWord(stem.flags)) visit(stem.word);
    addEndings(stem, true, visit);
    addPrefixes(stem, visit);
}

bool SpellingDictionary::isWord(const std::u32string& flags) const {
    return !shareOne(flags, partFlags) && !shareOne(flags, forbiddenFlags);
}

void SpellingDictionary::addPrefixes(const Stem& stem, const Visitor& visit) const {
    for (const char32_t flag : stem.flags) {
        const auto found = affixes.find(flag);
        if (found == affixes.end()) continue;
        for (const Affix& affix : found->second) {
            const size_t length = lengthOf(affix.condition);
            if (!affix.isPrefix || stem.word.size() < length || !stem.word.starts_with(affix.cut)) continue;
            if (!fits(std::u32string_view(stem.word).substr(0, length), affix.condition)) continue;
            // The stem's flags stay, so that its endings can follow the prefix. The test below
            // looks at the prefix's flags alone, as the stem may be no word without it.
            const Stem longer{affix.add + stem.word.substr(affix.cut.size()), stem.flags + affix.flags};
            if (isWord(affix.flags)) visit(longer.word);
            if (affix.crosses) addEndings(longer, true, visit);
        }
    }
}

// An ending may allow further ones behind it, such as a plural.
void SpellingDictionary::addEndings(const Stem& stem, bool addsMore, const Visitor& visit) const {
    for (const char32_t flag : stem.flags) {
        const auto found = affixes.find(flag);
        if (found == affixes.end()) continue;
        for (const Affix& affix : found->second) {
            const size_t length = lengthOf(affix.condition);
            if (affix.isPrefix || stem.word.size() < length || !stem.word.ends_with(affix.cut)) continue;
            if (stem.word.size() == affix.cut.size() && !mayCutAll) continue;
            if (!fits(std::u32string_view(stem.word).substr(stem.word.size() - length), affix.condition)) continue;
            // With the rule "y ies [^aeiou]y", city ends in "ty", which fits, and becomes cit +
            // ies. The stem's flags are gone: a further ending has to be allowed by this one.
            const Stem longer{stem.word.substr(0, stem.word.size() - affix.cut.size()) + affix.add, affix.flags};
            if (isWord(affix.flags)) visit(longer.word);
            // The false ends the recursion, so a word gets two endings at most.
            if (addsMore) addEndings(longer, false, visit);
        }
    }
}
