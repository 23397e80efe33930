/*
 * Reads files, splits UTF-8 into characters and spells words with tiles. tileSpellings has spell
 * go through the word letter by letter with tilesOf, and one character without tiles, such as a
 * hyphen, makes the whole spelling empty.
 */
#include "Text.h"

#include <glib.h>

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

// Nothing when `letter` is none of A to Z, with or without an accent.
std::string tilesOf(char32_t letter) {
    if (letter < 128) return g_ascii_isalpha(char(letter)) ? std::string(1, g_ascii_toupper(char(letter))) : "";
    if (letter == U'ß') return "SS";
    if (letter == U'œ' || letter == U'Œ') return "OE";
    if (letter == U'æ' || letter == U'Æ') return "AE";
    gunichar plain = 0, accent = 0;
    // Takes off one accent at a time, so a letter with two needs two rounds. ø has no such parts
    // and gives nothing.
    return g_unichar_decompose(letter, &plain, &accent) ? tilesOf(plain) : "";
}

std::string spell(const std::u32string& word, std::u32string_view withE) {
    std::string tiles;
    for (const char32_t letter : word) {
        const std::string next = tilesOf(letter);
        if (next.empty()) return {};
        tiles += next;
        if (withE.find(letter) != withE.npos) tiles += 'E';
    }
    return tiles;
}

}

std::string readFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("Can't read " + path);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
}

std::u32string letters(std::string_view text) {
    glong count = 0;
    // For invalid text this returns null and leaves count at 0, which makes an empty string;
    // g_free accepts null.
    gunichar* characters = g_utf8_to_ucs4(text.data(), glong(text.size()), nullptr, &count, nullptr);
    const std::u32string result(characters, characters + count);
    g_free(characters);
    return result;
}

std::vector<std::string> tileSpellings(const std::u32string& word, bool isGerman) {
    std::vector<std::string> spellings{spell(word, U"")};
    if (isGerman) spellings.push_back(spell(word, U"äöüÄÖÜ"));
    // Without an umlaut both spellings are the same and one goes. The length is tested on tiles:
    // "Öl" loses OL but keeps OEL.
    spellings.erase(std::unique(spellings.begin(), spellings.end()), spellings.end());
    std::erase_if(spellings, [](const std::string& tiles) { return tiles.size() < 3; });
    return spellings;
}
