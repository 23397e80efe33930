/*
 * Gathers the letters of the day's unfinished words, then draws from them at random, with repeats.
 */
#include "meta/mode/VirividChallengeUtil.h"

#include "engine/util/CharUtil.h"
#include "game/word/WordDayController.h"
#include "runtime/core/Random.h"

std::string VirividChallengeUtil::getLetters(int amount) {
    const auto& day = WordDayController::getInstance().model;
    if (!day) return "";
    std::string useful, letters;
    for (const char letter : CharUtil::ALPHABET) {
        // A letter counts once, however many words contain it: with CAT and CAR open, C is as
        // likely as T.
        const auto hasLetter = [&](auto& word) { return !day->hasWordComplete(word) && word.find(letter) != word.npos; };
        if (std::any_of(day->words.begin(), day->words.end(), hasLetter)) useful += letter;
    }
    while (!useful.empty() && int(letters.size()) < amount) letters += useful[size_t(Random::rules().below(int(useful.size())))];
    return letters;
}
