/*
 * Looks up words in the dictionary databases of five languages, both those that must be known and
 * those that must not. Each language has its own file, opened once per case, and all words are
 * upper case without accents, as on the tiles.
 */
#include <gtest/gtest.h>

#include "runtime/storage/Database.h"

namespace {

// The dictionaries that ship.
class Dictionary {
public:
    // The path is relative, so the tests have to run from the folder that holds build, after the
    // package has been put together.
    explicit Dictionary(const std::string& language) : database("build/package/assets/runemeadow_" + language + ".db") {}

    bool has(const std::string& word) {
        // Words are spread over tables by first letter: SUN is looked up in words_s. The word must
        // not be empty and must start with A to Z. A table name can't be bound as a parameter, so
        // it is joined into the query, while the word is bound.
        const std::string table = std::string("words_") + char(word[0] - 'A' + 'a');
        return !database.run("SELECT word FROM " + table + " WHERE word = :word", Value::Object{{":word", word}}).empty();
    }

private:
    Database database;
};

std::vector<std::string> words(const std::string& line) {
    std::istringstream text(line);
    // Splits at white space of any length; the empty braces are the iterator that marks the end of
    // the stream.
    return {std::istream_iterator<std::string>(text), {}};
}

}

TEST(Dictionaries, KnowWordsAsTilesSpellThemAndNothingElse) {
    const struct {
        // Longer lists are written as several literals, which the compiler joins without a gap.
        // The space at the end of a piece is needed, or CORGI and BLOKE would become one word.
        std::string language, words, others;
    } cases[] = {
        // The words of the lessons; plurals, verbs, feminines; names, abbreviations, nonsense, crude words.
        {"en",
         "SUN RED HOT TREE BYE WHITE TEA KART SEA OWL DAY SIT CHILDREN WENT COLOR COLOUR CAFE NOIR LOCATOR FILENAME SEAGULL PYJAMA CORGI "
         "BLOKE PAELLA MOORHEN",
         "LONDON THOMAS XIV DEPT APPROX QZXJ TEH SHIT BOLLOCKS"},
        {"pt",
         "LAR COR BOM RUZU MEU ECO LETRA PAI PENA MAR SOL DIA PAZ AMOR ANDA MOLA CORACOES PROFESSORA FIZEMOS INTERNET MADAME GARCONETE "
         "CADE BROCOLIS",
         "LISBOA PEDRO VAMO XIV QZXJ MERDA"},
        {"es", "MAR UNO MAL MONO ECO SIETE MES CENA SOL DIA PAZ NINOS DUENA PINGUINO HICIMOS KIWI TUCAN MARIQUITA",
         "MADRID CARLOS SRTA QZXJ MIERDA"},
        {"fr", "DIX UNE LES ROBE FIE POMME MER SEL JEU BON COEUR GARCONS CHEVAUX ACTRICE ETAIENT POPCORN",
         "MARSEILLE NICOLAS JANV QZXJ MERDE"},
        {"de",
         "ICH DAS EIN KIND UND JUNGE DER SEE TOR TAG RAD MADCHEN MAEDCHEN STRASSE HAUSER HAEUSER LEHRERIN GING PANDA OPAL BAHNHOF "
         "SMOOTHIE",
         "BERLIN PETER IOWA USW QZXJ SCHEISSE"},
    };
    for (const auto& [language, known, unknown] : cases) {
        Dictionary dictionary(language);
        // German words are expected in both spellings, with the umlaut reduced to its vowel and
        // with an added E: HAUSER and HAEUSER.
        for (const std::string& word : words(known)) EXPECT_TRUE(dictionary.has(word)) << language << " " << word;
        for (const std::string& word : words(unknown)) EXPECT_FALSE(dictionary.has(word)) << language << " " << word;
    }
}
