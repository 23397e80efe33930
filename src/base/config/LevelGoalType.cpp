/*
 * Turns the type of a goal into a localized noun by way of a table that pairs each listed type
 * with a singular and a plural text key. Goals for words leave the common path, since their text
 * also depends on the length of word asked for.
 */
#include "base/config/LevelGoalType.h"

#include "base/language/LanguageData.h"
#include "runtime/core/Text.h"

std::string LevelGoalType::getTextByType(std::string_view type, int wordSize, bool singular) {
    using namespace LanguageKey;
    // LevelGoalType and LanguageKey share names such as WORDS and MOSS. Inside this member
    // function the bare name is the goal type, so the text key must be written with LanguageKey::
    // in front.
    static constexpr struct {
        std::string_view type, one, many;
    } NAMES[] = {
        {CHARS, LETTER_RMW, LETTERS_RMW},
        {MOSS, LanguageKey::MOSS, MOSSP},
        {POINTS, SCORE, SCORE},
        {LevelGoalType::WORDS, WORD, LanguageKey::WORDS},
        {VOGAL, VOWEL, VOWELS},
        {CONSONANT, LanguageKey::CONSONANT, CONSONANTS},
        {BOXES, LanguageKey::BOX, LanguageKey::BOXES},
        {HOLES, TOP_HAT, TOP_HATS},
        {GREEN_SPECIAL, GREEN_LETTER, GREEN_LETTERS},
        {BLUE_SPECIAL, BLUE_LETTER, BLUE_LETTERS},
        {MUTATOR, ILLUSION, ILLUSIONS},
    };
    for (const auto& name : NAMES) {
        if (name.type != type) continue;
        const auto text = LanguageData::localize(singular ? name.one : name.many);
        // With wordSize 5 the result is the noun, "5" and the plural for letters, in this order.
        // Without a size the text is cut at its first blank; a text without a blank stays whole.
        if (type != LevelGoalType::WORDS) return text;
        if (wordSize > 0) return Text::join(text, " ", wordSize, " ", LanguageData::localize(LETTERS_RMW));
        return text.substr(0, text.find(' '));
    }
    // Types without a row, such as WALKER, ICE_BLOCK or PINK_SPECIAL, end here with an empty text.
    return "";
}
