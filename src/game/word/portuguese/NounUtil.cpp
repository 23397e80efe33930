/*
 * Derives the feminine and plural of Portuguese nouns from their endings, with special endings
 * tested before general ones. getPlural looks in the table of exceptions first, then lets the
 * stress, read from the accents in the syllables, decide about -IL and -S, and at last goes by the
 * final letter. Nouns come without accents, so one letter is one byte and endings can be cut by
 * count.
 */
#include "game/word/portuguese/NounUtil.h"

#include <map>

#include "game/word/portuguese/WordTransliterateToAscii.h"
#include "runtime/core/Text.h"

namespace {

// Nouns that don't follow their ending.
const std::map<std::string_view, std::string_view> PLURALS = {
    {"UM", "UMS"},     {"DOIS", "DOISS"},       {"TRES", "TRESS"}, {"QUATRO", "QUATROS"},  {"CINCO", "CINCOS"},   {"SEIS", "SEISS"},
    {"SETE", "SETES"}, {"OITO", "OITOS"},       {"NOVE", "NOVES"}, {"DEZ", "DEZS"},        {"CEM", "CEMS"},       {"MIL", "MILS"},
    {"MAO", "MAOS"},   {"CIDADAO", "CIDADAOS"}, {"CAO", "CAES"},   {"PAO", "PAES"},        {"ALEMAO", "ALEMAES"}, {"BALAO", "BALOES"},
    {"FAX", "FAXES"},  {"FENIX", "FENIXES"},    {"MAL", "MALES"},  {"CONSUL", "CONSULES"}, {"MEL", "MEIS"},       {"FEL", "FEIS"},
    {"CAL", "CAIS"},   {"AVAL", "AVAIS"},       {"MOL", "MOIS"},
};

// UNKNOWN means several syllables with no accent on the last three.
enum class Stress { MONOSYLLABLE, LAST, BEFORE_LAST, THIRD_LAST, UNKNOWN };

// "lá.pis" gives BEFORE_LAST, as the accent is on the second syllable from the end. A single
// syllable needs no accent to be recognised.
Stress stressOf(const std::vector<std::string>& syllables) {
    const auto hasAccent = [&](size_t fromEnd) {
        // Without this test the unsigned index below would wrap around for short words.
        if (syllables.size() < fromEnd) return false;
        const std::string& syllable = syllables[syllables.size() - fromEnd];
        for (size_t i = 0; i < Text::length(syllable); ++i) {
            if (WordTransliterateToAscii::hasCharAccent(Text::part(syllable, i, 1))) return true;
        }
        return false;
    };
    if (syllables.size() == 1) return Stress::MONOSYLLABLE;
    if (hasAccent(3)) return Stress::THIRD_LAST;
    if (hasAccent(1)) return Stress::LAST;
    return hasAccent(2) ? Stress::BEFORE_LAST : Stress::UNKNOWN;
}

}

std::string NounUtil::getFeminine(std::string_view noun) {
    const auto without = [&](size_t letters) { return noun.substr(0, noun.size() - letters); };
    // EUROPEU becomes EUROPEIA.
    if (noun.ends_with("EU")) return Text::join(without(2), "EIA");
    if (noun.ends_with('Z') || noun.ends_with('S') || noun.ends_with('R')) return Text::join(noun, "A");
    // MENINO becomes MENINA; a noun in -AO gets no feminine.
    if (noun.ends_with('O') && !noun.ends_with("AO")) return Text::join(without(1), "A");
    return "";
}

std::string NounUtil::getPlural(std::string_view noun, const std::vector<std::string>& syllables) {
    if (noun.empty()) return "";
    if (const auto own = PLURALS.find(noun); own != PLURALS.end()) return std::string(own->second);

    const auto without = [&](size_t letters) { return noun.substr(0, noun.size() - letters); };
    const Stress stress = stressOf(syllables);
    const bool isShort = stress == Stress::MONOSYLLABLE || stress == Stress::LAST;
    // Must come before the test for -AO, which would match too: RAZAO has the one plural RAZOES.
    if (noun.ends_with("ZAO")) return Text::join(without(2), "OES");
    // IRMAO gives ",IRMAOS,IRMAES,IRMOES". The comma in front makes an empty first part when
    // split, which callers have to skip.
    if (noun.ends_with("AO")) return Text::join(",", noun, "S,", without(1), "ES,", without(2), "OES");
    // VIL, a single syllable, becomes VIS.
    if (noun.ends_with("IL") && isShort) return Text::join(without(1), "S");
    // FACIL, from "fá.cil", becomes FACEIS. With unknown stress, -IL falls through to the rule for
    // L.
    if (noun.ends_with("IL") && stress != Stress::UNKNOWN) return Text::join(without(2), "EIS");
    switch (noun.back()) {
        case 'M': return Text::join(without(1), "NS");
        case 'L': return Text::join(without(1), "IS");
        // MES becomes MESES, while LAPIS, stressed before the last syllable, stays as it is.
        case 'S': return Text::join(noun, isShort ? "ES" : "");
        case 'R':
        case 'Z': return Text::join(noun, "ES");
        case 'N':
        case 'A':
        case 'E':
        case 'I':
        case 'O':
        case 'U': return Text::join(noun, "S");
    }
    return std::string(noun);
}
