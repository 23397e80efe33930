/*
 * Tests the rules that derive Portuguese word forms: plural and feminine of nouns, the conjugation
 * of verbs, and the removal of accents. Words go in and come out in upper case without accents,
 * while the syllables of a noun keep theirs.
 */
#include <gtest/gtest.h>

#include "game/word/portuguese/NounUtil.h"
#include "game/word/portuguese/VerbUtil.h"
#include "game/word/portuguese/WordTransliterateToAscii.h"
#include "runtime/core/Text.h"

TEST(Portuguese, InflectsNouns) {
    const struct {
        std::string noun;
        // The syllables carry the stress that the noun has lost: with an accent on the first,
        // FACIL becomes FACEIS, while FUNIL, stressed at its end, becomes FUNIS.
        std::vector<std::string> syllables;
        // Where several plurals are possible they come as one text with a comma before each, as
        // for LIMAO. An empty feminine means that none is formed. It is derived from the noun
        // alone, without the syllables.
        std::string plural, feminine;
    } cases[] = {
        {"CIDADAO", {"ci", "da", "dão"}, "CIDADAOS", ""},
        {"RAZAO", {"ra", "zão"}, "RAZOES", ""},
        {"LIMAO", {"li", "mão"}, ",LIMAOS,LIMAES,LIMOES", ""},
        {"HOMEM", {"ho", "mem"}, "HOMENS", ""},
        {"ANIMAL", {"a", "ni", "mal"}, "ANIMAIS", ""},
        {"FACIL", {"fá", "cil"}, "FACEIS", ""},
        {"FUNIL", {"fu", "níl"}, "FUNIS", ""},
        {"MES", {"mês"}, "MESES", "MESA"},
        {"LAPIS", {"lá", "pis"}, "LAPIS", "LAPISA"},
        {"PROFESSOR", {"pro", "fes", "sor"}, "PROFESSORES", "PROFESSORA"},
        {"MENINO", {"me", "ni", "no"}, "MENINOS", "MENINA"},
        {"EUROPEU", {"eu", "ro", "peu"}, "EUROPEUS", "EUROPEIA"},
    };
    for (const auto& [noun, syllables, plural, feminine] : cases) {
        EXPECT_EQ(NounUtil::getPlural(noun, syllables), plural);
        EXPECT_EQ(NounUtil::getFeminine(noun), feminine);
    }
}

TEST(Portuguese, ConjugatesVerbs) {
    const struct {
        std::string verb;
        // Place of the first expected form in the flat list of 66. The present starts at 0, the
        // simple past at 12, the present subjunctive at 36 and the imperative at 54; gerund and
        // participle are the last two, 64 and 65.
        size_t from;
        std::string forms;
    } cases[] = {
        {"PARTIR", 0, "PARTO PARTES PARTE PARTIMOS PARTIS PARTEM"},
        {"PARTIR", 64, "PARTINDO PARTIDO"},
        {"AMAR", 12, "AMEI AMASTE AMOU AMAMOS AMASTES AMARAM AMARA"},
        {"VENDER", 36, "VENDA VENDAS VENDA VENDAMOS VENDAIS VENDAM VENDESSE"},
        {"POLIR", 0, "PULO PULES PULE PULIMOS PULIS PULEM POLIA"},
        {"POLIR", 54, "PULE PULA PULAMOS PULI PULAM PULAS"},
        {"AGREDIR", 54, "AGRIDE AGRIDA AGRIDAMOS AGREDI AGRIDAM AGRIDAS"},
        {"EXTORQUIR", 0, "EXTURCO EXTURQUES EXTURQUE EXTORQUIMOS EXTORQUIS EXTURQUEM"},
        {"FRIGIR", 0, "FRIGO FRIJES FRIGE"},
        {"ROER", 0, "ROO ROIS ROI ROEMOS"},
    };
    for (const auto& [verb, from, expected] : cases) {
        const auto forms = VerbUtil::getConjugation(verb);
        // This has to stop the test, since the loop below reads by index and a shorter list would
        // be overrun.
        ASSERT_EQ(forms.size(), 66u) << verb;
        const auto wanted = Text::split(expected, " ");
        for (size_t i = 0; i < wanted.size(); ++i) EXPECT_EQ(forms[from + i], wanted[i]) << verb;
    }
    // An irregular verb such as FAZER gives an empty list instead of wrong forms.
    EXPECT_TRUE(VerbUtil::getConjugation("FAZER").empty());
}

TEST(Portuguese, TakesAccentsAway) {
    // Only small letters are changed here, the capital É stays. The text can grow, as ß becomes
    // ss.
    EXPECT_EQ(WordTransliterateToAscii::getWordWithoutAccent("coração, straße, łódź É"), "coracao, strasse, lodz É");
    for (const char* accented : {"é", "Ç", "þ"}) EXPECT_TRUE(WordTransliterateToAscii::hasCharAccent(accented));
    // The question is about a single character, so an empty text and the pair "éç" are refused, as
    // is a sign that lies outside ASCII but has no accent.
    for (const char* plain : {"e", "C", "", "éç", "日"}) EXPECT_FALSE(WordTransliterateToAscii::hasCharAccent(plain));
}
