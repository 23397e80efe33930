/*
 * Fills strings of letters for new tiles by drawing from an urn that holds each capital as often
 * as its weight in the language in use. getPieceValues takes the first source that yields
 * something: the day's letters, words from a word list, or single letters balanced against the
 * vowels on the board. The two single-letter methods pick from its result. The weights and the urn
 * are shared state and belong together, so setWeight changes both, and useWeights calls it when
 * they are first needed.
 */
#include "game/level/rules/LevelPieceUtil.h"

#include <algorithm>
#include <array>

#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PieceView.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/WordsController.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "runtime/core/Log.h"
#include "runtime/core/Random.h"

namespace {

struct Weights {
    std::string_view language;
    double vowelRatio;
    std::array<int, 26> ofLetter;
};

// The last row also serves a language that has none of its own. A weight of 0 keeps a letter out
// of the urn. Each row needs vowels and consonants, or drawLetter(bool) would never end.
constexpr Weights WEIGHTS[] = {
    //            A   B  C  D  E   F  G  H  I   J  K  L  M  N  O   P  Q  R  S  T  U  V  W  X  Y  Z
    {"pt", 0.5, {14, 3, 6, 5, 11, 2, 2, 2, 10, 2, 0, 5, 6, 4, 10, 4, 1, 6, 8, 5, 7, 2, 0, 1, 0, 1}},
    {"es", 0.5, {12, 2, 4, 5, 12, 1, 2, 2, 6, 1, 0, 5, 2, 6, 9, 2, 1, 6, 6, 4, 5, 1, 0, 1, 1, 1}},
    {"fr", 0.5, {9, 2, 2, 3, 15, 2, 2, 2, 8, 1, 1, 5, 3, 6, 6, 2, 1, 6, 6, 6, 6, 2, 1, 1, 1, 1}},
    {"de", 0.35, {6, 2, 2, 4, 15, 2, 3, 4, 6, 1, 2, 3, 4, 9, 4, 1, 1, 6, 7, 6, 6, 1, 1, 1, 1, 1}},
    {"en", 0.35, {9, 2, 2, 4, 12, 2, 3, 2, 9, 1, 1, 4, 2, 6, 8, 2, 1, 6, 4, 6, 4, 2, 2, 1, 2, 1}},
};

const Weights* weights = nullptr;
std::string urn;  // every letter as often as it weighs

void useWeights() {
    if (!weights) LevelPieceUtil::setWeight(LanguageData::LANGUAGE);
}

char drawLetter() { return urn[size_t(Random::rules().below(int(urn.size())))]; }

char drawLetter(bool vogal) {
    char letter;
    do letter = drawLetter();
    while (PieceCharUtil::isVogal(letter) != vogal);
    return letter;
}

// Not more than two doubles and three pairs of vowels side by side, if that can be had.
void mix(std::string& letters) {
    // After a hundred tries the last order stays, whatever it holds, so letters that can't be
    // spread don't hang the loop.
    for (int tries = 0; tries < 100; tries++) {
        Random::rules().shuffle(letters);
        int doubles = 0, vowels = 0;
        for (size_t i = 1; i < letters.size(); i++) {
            // Neighbours are compared, so AAA makes two doubles and two vowel pairs as well.
            doubles += letters[i] == letters[i - 1];
            vowels += PieceCharUtil::isVogal(letters[i]) && PieceCharUtil::isVogal(letters[i - 1]);
        }
        if (doubles < 3 && vowels < 4) return;
    }
}

// Beginners, whoever is stuck and whoever comes back find whole words in a row.
bool isEasy(const LevelModel* level) {
    const auto& player = UserDataController::getInstance().model;
    if (player.maxLevel <= 9 || (player.daysAway >= 7 && player.wins == 0 && player.losts == 0)) return true;
    if (LevelMode::dealsEasyLetters()) return true;
    return level && (level->losts >= 4 || TutorialController::hasTutorial(level->number));
}

std::string balanceVowels(const LevelInstancePieces* onBoard, int total) {
    int usable = 0, vowels = 0;
    if (onBoard) {
        for (const auto& piece : onBoard->vPieces()) {
            if (!piece->isLetter() || piece->isMovingObstacle()) continue;
            usable++;
            vowels += PieceCharUtil::isVogal(piece->letter);
        }
    }
    // With a ratio of 0.35, 20 usable tiles with 5 vowels among them and 10 new ones, 0.35 * 30 -
    // 5 is 5.5, so 5 of the new ones become vowels. The clamp gives 0 when the board has more than
    // enough.
    const int need = std::clamp(int(weights->vowelRatio * (usable + total) - vowels), 0, total);
    std::string letters;
    // The vowels all come last here, which is why mix has to follow.
    for (int i = 0; i < total; i++) letters += drawLetter(i >= total - need);
    mix(letters);
    return letters;
}

bool hasWords(const WordsModel::GridWords& from, char letter) {
    const auto found = from.find(letter);
    return found != from.end() && !found->second.empty();
}

const std::string& drawWord(const WordsModel::GridWords& from) {
    char letter;
    // Ends only if some letter in the urn has words, which seedWords checks before it calls. Words
    // filed under heavy letters are drawn more often.
    do letter = drawLetter();
    while (!hasWords(from, letter));
    const auto& words = from.at(letter);
    return words[size_t(Random::rules().below(int(words.size())))];
}

// As many five-letter words as fit, then single letters. Empty when there are no words to choose from.
std::string seedWords(int total, const WordsModel::GridWords& from, bool lieWhole) {
    if (std::ranges::none_of(urn, [&](char letter) { return hasWords(from, letter); })) return "";
    std::string letters;
    // With words of five letters, 12 tiles get two words here and two single letters from the last
    // loop.
    for (int word = 0; word < total / WordsModel::WORD_SIZE; word++) {
        const std::string* drawn = &drawWord(from);
        // A word counts only once in a level, so two rows shouldn't have the same.
        for (int tries = 0; lieWhole && tries < 9 && letters.find(*drawn) != letters.npos; tries++) drawn = &drawWord(from);
        for (const char letter : *drawn) {
            // Letters that weigh nothing or are no capitals are dropped, and the loop below fills
            // up what is then missing.
            if (LevelPieceUtil::getCharWeight(letter) > 0) letters += letter;
        }
    }
    while (int(letters.size()) < total) letters += drawLetter();
    return letters;
}

}

void LevelPieceUtil::setWeight(std::string_view language) {
    weights = &WEIGHTS[std::size(WEIGHTS) - 1];
    for (const auto& known : WEIGHTS) {
        if (known.language == language) weights = &known;
    }
    urn.clear();
    for (size_t i = 0; i < weights->ofLetter.size(); i++) urn.append(size_t(weights->ofLetter[i]), char('A' + i));
    trace("[LevelPieceUtil] Set weight complete");
    trace("[LevelPieceUtil] Available pieces: ", urn);
}

std::string LevelPieceUtil::getPieceValues(const LevelInstancePieces* onBoard, int total) {
    if (LevelMode::dealsDayLetters()) {
        const auto letters = VirividChallengeUtil::getLetters(total);
        if (!letters.empty()) return letters;
    }
    useWeights();
    const auto level = LevelController::getInstance().model.getCurrentLevelModel();
    // Nine tiles or fewer, and the whole first level, get balanced single letters instead.
    if (total > 9 && !(level && level->number == 1)) {
        auto& words = WordsController::getInstance().model;
        const bool lieWhole = isEasy(level.get());
        auto letters = seedWords(total, lieWhole && !words.everydayWords.empty() ? words.everydayWords : words.dVWords, lieWhole);
        if (!letters.empty()) {
            // For an easy deal the words must stay in one piece; otherwise their letters are
            // scattered.
            if (!lieWhole) mix(letters);
            return letters;
        }
    }
    return balanceVowels(onBoard, total);
}

char LevelPieceUtil::getPieceValue(const LevelInstancePieces* onBoard, char lastUsed) {
    // Ten is the smallest number that reaches the word branch of getPieceValues.
    const auto letters = getPieceValues(onBoard, 10);
    const auto other = letters.find_first_not_of(lastUsed);
    return other == letters.npos ? letters.back() : letters[other];
}

char LevelPieceUtil::getPieceValueWithVogalSelection(const LevelInstancePieces* onBoard, char lastUsed, bool vogal) {
    const auto letters = getPieceValues(onBoard, 20);
    for (const char letter : letters) {
        if (letter != lastUsed && PieceCharUtil::isVogal(letter) == vogal) return letter;
    }
    // Nothing fits, so the last letter is given even if it is lastUsed or of the wrong kind.
    return letters.back();
}

int LevelPieceUtil::getCharWeight(char letter) {
    useWeights();
    const int index = getCharIndex(letter);
    // 0 is a capital that this language doesn't deal, so callers must ask for more than 0, not
    // just for other than -1.
    return index < 0 ? -1 : weights->ofLetter[size_t(index)];
}

int LevelPieceUtil::getCharIndex(char letter) { return letter >= 'A' && letter <= 'Z' ? letter - 'A' : -1; }
