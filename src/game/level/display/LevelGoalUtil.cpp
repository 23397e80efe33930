/*
 * Turns a level's goals into a sentence and an icon. For the sentence, getKey() picks a language
 * key by goal and level, getText() fills in its placeholders, and getTextByGoalType() joins the
 * first two goals. Two modes have a sentence of their own and skip the goals. showIcon() chooses a
 * frame by the goal's type, letter and season.
 */
#include "game/level/display/LevelGoalUtil.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "engine/util/StringUtil.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

using Type = LevelGoalType;

std::string_view getKey(const LevelModel& level, const LevelGoalModel& goal) {
    using namespace LanguageKey;
    static constexpr struct {
        std::string_view type, one, many;
    } SENTENCES[] = {
        {Type::POINTS, REACH_X_POINTS, REACH_X_POINTS},
        {Type::BOXES, BREAK_THE_BOXES, BREAK_THE_BOXES},
        {Type::HOLES, BRING_ONE_HAT_TO_THE_BOTTOM, BRING_X_HATS_TO_THE_BOTTOM},
        {Type::WORDS, FIND_ONE_WORD, FIND_X_WORDS},
        {Type::CHARS, MATCH_X_PIECES, MATCH_X_PIECES},
        {Type::MOSS, OCCUPY_ALL_TILES_WITH_MOSS, OCCUPY_ALL_TILES_WITH_MOSS},
        {Type::MOSS_OVER, OCCUPY_ALL_TILES_WITH_MOSS, OCCUPY_ALL_TILES_WITH_MOSS},
        {Type::BLUE_SPECIAL, REMOVE_ONE_BLUE_LETTER, REMOVE_X_BLUE_LETTERS},
        {Type::GREEN_SPECIAL, REMOVE_ONE_GREEN_LETTER, REMOVE_X_GREEN_LETTERS},
        {Type::PINK_SPECIAL, REMOVE_ONE_GREEN_LETTER, REMOVE_X_GREEN_LETTERS},
        {Type::MUTATOR, REMOVE_ONE_ILLUSION, REMOVE_X_ILLUSIONS},
        {Type::VOGAL, MATCH_X_VOWELS, MATCH_X_VOWELS},
        {Type::CONSONANT, MATCH_X_CONSONANTS, MATCH_X_CONSONANTS},
    };
    // The special cases must come before the table, since their types have rows there as well and
    // would get the general sentence.
    if (goal.type == Type::POINTS && level.isBoss()) return LEAVE_OWL_WITH_NO_ENERGY;
    if (goal.type == Type::WORDS && level.wordSize > 0) return FIND_X_WORDS_OF_Y_LETTERS;
    if (goal.type == Type::CHARS && goal.letter) return MATCH_LETTER_X_TIMES;
    for (const auto& sentence : SENTENCES) {
        if (sentence.type == goal.type) return goal.amount == 1 ? sentence.one : sentence.many;
    }
    // A type without a row has no sentence, and getText() passes the empty string on.
    return "";
}

std::string getText(const LevelModel& level, const LevelGoalModel& goal) {
    const auto key = getKey(level, goal);
    if (key.empty()) return "";
    // The values for the three placeholders are handed over together, whichever of them the
    // sentence has.
    return StringUtil::fill(
        LanguageData::localize(key),
        {{"[number]", std::to_string(goal.amount)}, {"[wordsize]", std::to_string(level.wordSize)}, {"[letter]", {&goal.letter, 1}}});
}

}

std::string_view LevelGoalUtil::getAndText() {
    const auto& language = LanguageData::LANGUAGE;
    // Languages not named here get the English word.
    return language == "pt" ? "e" : language == "es" ? "y" : language == "fr" ? "et" : language == "de" ? "und" : "and";
}

std::string LevelGoalUtil::getTextByGoalType(const LevelModel& level) {
    if (LevelMode::is(LevelMode::words)) return LanguageData::localize(LanguageKey::FIND_THE_WORD_OF_THE_DAY_RMW);
    if (LevelMode::is(LevelMode::versus)) return "Faça o maximo de pontos em 10 jogadas";
    // Outside the two modes above, the level must have at least one goal.
    const auto first = getText(level, level.vGoals.front());
    if (level.vGoals.size() == 1) return first;
    // The breaks are laid out for a sentence that stands alone, so they become spaces in a joined
    // one.
    const auto second = Text::replace(getText(level, level.vGoals[1]), "<br>", " ");
    // "Find 12 words" and "Break the boxes" become "Find 12 words and break the boxes": only the
    // beginning of the second is put in lower case.
    return Text::join(Text::replace(first, "<br>", " "), " ", getAndText(), " ", Text::lower(Text::part(second, 0, 1)),
                      Text::part(second, 1));
}

void LevelGoalUtil::showIcon(Clip& icon, const LevelGoalModel& goal, int wordSize) {
    const auto seasonal = goal.type + "_valentines";  // banner and result have it for hats, boxes and vowels
    const bool isSeasonal = LevelMode::hasSeasonalLook() && icon.hasFrame(seasonal);
    // The seasonal frame goes first, if the clip has it. Otherwise a goal for a certain letter
    // takes the "_$" frame, and the rest the one named like their type.
    icon.goToAndStop(isSeasonal ? seasonal : goal.letter ? goal.type + "_$" : goal.type);
    if (goal.letter) icon.text("$char").setText(std::string(1, goal.letter));
    // Written for each goal, so that a number from an earlier one doesn't stay behind.
    icon.text("$number").setText(goal.type == Type::WORDS && wordSize > 0 ? std::to_string(wordSize) : "");
}
