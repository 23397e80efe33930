/*
 * Conjugates a verb by joining its stem, the infinitive without its last two letters, to the
 * endings of one of three tables. Forms are known by their place in the table: regular forms are
 * built first, then OWN_STEMS rebuilds some places with another stem, and OWN_FORMS replaces
 * single forms last. So the three tables must keep the same order and number of endings.
 */
#include "game/word/portuguese/VerbUtil.h"

#include "game/word/portuguese/VerbIrregular.h"
#include "runtime/core/Text.h"

namespace {

// "+" stands for the verb's own vowel.
constexpr std::string_view IN_AR =
    "O AS A AMOS AIS AM  AVA AVAS AVA AVAMOS AVEIS AVAM  EI ASTE OU AMOS ASTES ARAM  +RA +RAS +RA +RAMOS +REIS +RAM "
    "+REI +RAS +RA +REMOS +REIS +RAO  +RIA +RIAS +RIA +RIAMOS +RIEIS +RIAM  E ES E EMOS EIS EM  +SSE +SSES +SSE +SSEMOS +SSEIS +SSEM "
    "+R +RES +R +RMOS +RDES +REM  A E EMOS AI EM  ES E EMOS EIS EM  +NDO ADO";
// Places count from 0, six to a tense up to 53. Commands are at 54 to 58, negative ones at 59 to
// 63, the gerund at 64 and the participle at 65. Leaving out an ending would shift all places
// behind it.
constexpr std::string_view IN_ER =
    "O ES E EMOS EIS EM  IA IAS IA IAMOS IEIS IAM  I ESTE EU EMOS ESTES ERAM  +RA +RAS +RA +RAMOS +REIS +RAM "
    "+REI +RAS +RA +REMOS +REIS +RAO  +RIA +RIAS +RIA +RIAMOS +RIEIS +RIAM  A AS A AMOS AIS AM  +SSE +SSES +SSE +SSEMOS +SSEIS +SSEM "
    "+R +RES +R +RMOS +RDES +REM  E A AMOS EI AM  AS A AMOS AIS AM  +NDO IDO";
// Also taken for a vowel that is neither A nor E.
constexpr std::string_view IN_IR =
    "O ES E IMOS IS EM  IA IAS IA IAMOS IEIS IAM  I ISTE IU IMOS ISTES IRAM  +RA +RAS +RA +RAMOS +REIS +RAM "
    "+REI +RAS +RA +REMOS +REIS +RAO  +RIA +RIAS +RIA +RIAMOS +RIEIS +RIAM  A AS A AMOS AIS AM  +SSE +SSES +SSE +SSEMOS +SSEIS +SSEM "
    "+R +RES +R +RMOS +RDES +REM  E A AMOS I AM  AS A AMOS AIS AM  +NDO IDO";

// Where a verb may have another stem: numbers of forms.
using Places = std::vector<size_t>;
const Places O = {0}, E = {1, 2, 5}, WE_AND_YOU = {3, 4};                   // "I do"; "you, he, they do"; "we, you all do"
// This holds for IN_ER and IN_IR; in IN_AR the endings at these places begin with E.
const Places A = {36, 37, 38, 39, 40, 41, 55, 56, 58, 59, 60, 61, 62, 63};  // wishes and commands whose ending begins with A
const Places DO = {54}, DO_ALL = {57};                                      // the other commands
constexpr size_t PARTICIPLE = 65;

// DORMIR takes DURM at O and A, which gives DURMO and DURMA, while DORME keeps the regular stem. A
// verb with two other stems has two rows: EXTORQUIR has EXTURCO but EXTURQUE.
const struct {
    std::string_view verb, stem;
    std::vector<Places> places;
} OWN_STEMS[] = {
    {"ABRANGER", "ABRANJ", {O, A}}, {"DIVERGIR", "DIVERJ", {O, A}},      {"FRIGIR", "FRIJ", {A}},
    {"ERGUER", "ERG", {O, A}},      {"EXTINGUIR", "EXTING", {O, A}},     {"POLIR", "PUL", {O, E, WE_AND_YOU, A, DO, DO_ALL}},
    {"DORMIR", "DURM", {O, A}},     {"AGREDIR", "AGRID", {O, E, A, DO}}, {"SEGUIR", "SIG", {O, A}},
    {"MENTIR", "MIN", {O, A}},      {"EXTORQUIR", "EXTURC", {O, A}},     {"EXTORQUIR", "EXTURQU", {E}},
};

// Whole forms that no stem and ending would give: CONDUZIR has CONDUZ at place 2 instead of
// CONDUZE.
const struct {
    std::string_view verb;
    size_t place;
    std::string_view form;
} OWN_FORMS[] = {
    {"FRIGIR", 1, "FRIJES"}, {"FRIGIR", PARTICIPLE, "FRITO"}, {"EXTINGUIR", PARTICIPLE, "EXTINTO"}, {"ROER", 1, "ROIS"}, {"ROER", 2, "ROI"},
    {"ROER", 54, "ROI"},     {"CONDUZIR", 2, "CONDUZ"},
};

}

// The second letter from the end, so A for CANTAR; 0 when there are fewer than two letters.
char VerbUtil::getChar(std::string_view infinitive) { return infinitive.size() < 2 ? 0 : infinitive[infinitive.size() - 2]; }

std::vector<std::string> VerbUtil::getConjugation(std::string_view infinitive) {
    const char vowel = getChar(infinitive);
    // Fewer than three letters would leave no stem.
    if (infinitive.size() < 3 || VerbIrregular::isIrregular(infinitive)) return {};
    const std::string_view stem = infinitive.substr(0, infinitive.size() - 2);
    std::vector<std::string> endings, forms;
    for (const std::string& ending : Text::split(vowel == 'A' ? IN_AR : vowel == 'E' ? IN_ER : IN_IR, " ")) {
        // The double spaces between tenses make empty parts, which must not count as places.
        if (ending.empty()) continue;
        // For CANTAR, "+RA" becomes ARA and the form CANTARA. The finished ending is kept at the
        // same place as its form, because another stem may need it below.
        endings.push_back(Text::replace(ending, "+", std::string(1, vowel)));
        forms.push_back(Text::join(stem, endings.back()));
    }
    for (const auto& own : OWN_STEMS) {
        if (own.verb != infinitive) continue;
        for (const Places& places : own.places) {
            for (const size_t place : places) forms[place] = Text::join(own.stem, endings[place]);
        }
    }
    // Comes after the stems, so that a form given here wins over one built from another stem.
    for (const auto& own : OWN_FORMS) {
        if (own.verb == infinitive) forms[own.place] = own.form;
    }
    return forms;
}
