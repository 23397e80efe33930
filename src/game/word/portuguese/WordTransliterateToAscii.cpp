/*
 * Replaces accented small letters by plain ASCII ones, a character at a time. A table decides
 * whether a character counts as accented at all; then a short list of special spellings is asked,
 * and GLib takes the mark off the rest.
 */
#include "game/word/portuguese/WordTransliterateToAscii.h"

#include <glib.h>

#include <map>

#include "runtime/core/Text.h"

namespace {

constexpr std::string_view SMALL =
    "àôďḟëšơßăřțňāķŝỳņĺħṗóúěéçẁċõṡøģŧșėĉśîűćęŵṫūčöèŷąłųůşğļƒžẃḃåìïḋťŗäíŕêüòēñńĥĝđĵÿũŭưţýőâľẅżīãġṁōĩùįźáûþðæµĕı";
constexpr std::string_view CAPITAL =
    "ÀÔĎḞËŠƠĂŘȚŇĀĶĔŜỲŅĹĦṖÓÚĚÉÇẀĊÕṠØĢŦȘĖĈŚÎŰĆĘŴṪŪČÖÈŶĄŁŲŮŞĞĻƑŽẂḂÅÌÏḊŤŖÄÍŔÊÜÒĒÑŃĤĜĐĴŸŨŬƯŢÝŐÂĽẄŻĪÃĠṀŌĨÙĮŹÁÛÞÐÆİ";

// Those that are no plain letter with a mark.
const std::map<std::string_view, std::string_view> OTHERS = {{"ß", "ss"}, {"ħ", "h"},  {"ø", "o"},  {"ŧ", "t"},  {"ł", "l"}, {"ƒ", "f"},
                                                             {"đ", "d"},  {"þ", "th"}, {"ð", "dh"}, {"æ", "ae"}, {"µ", "u"}, {"ı", "i"}};

// Asks for exactly one character because a run of neighbours such as "àô" would be found in the
// table too. Plain ASCII letters have one byte and fail the size test.
bool isOneOf(std::string_view character, std::string_view table) {
    return Text::length(character) == 1 && character.size() > 1 && table.find(character) != table.npos;
}

}

bool WordTransliterateToAscii::hasCharAccent(std::string_view character) {
    return isOneOf(character, SMALL) || isOneOf(character, CAPITAL);
}

// "ç" splits into "c" and its cedilla, and the mark is dropped. The cast keeps one byte, so a
// letter added to SMALL that doesn't split into an ASCII letter and a mark needs an entry in
// OTHERS.
std::string WordTransliterateToAscii::getCharWithoutAccent(std::string_view character) {
    if (!isOneOf(character, SMALL)) return std::string(character);
    if (const auto other = OTHERS.find(character); other != OTHERS.end()) return std::string(other->second);
    gunichar plain = 0, mark = 0;
    g_unichar_decompose(g_utf8_get_char(character.data()), &plain, &mark);
    return std::string(1, char(plain));
}

// The result can have more letters than the word: "ß" gives "ss". "ação" becomes "acao", while
// "Água" keeps its capital.
std::string WordTransliterateToAscii::getWordWithoutAccent(std::string_view word) {
    std::string plain;
    for (size_t i = 0; i < Text::length(word); ++i) plain += getCharWithoutAccent(Text::part(word, i, 1));
    return plain;
}
