#include "game/word/WordsModel.h"

#include <algorithm>

#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/MobileWordsController.h"
#include "meta/mode/word/WordDayController.h"

namespace {

using Few = std::array<std::string_view, 3>;

bool isOneOf(std::string_view word, const auto& words) { return std::find(words.begin(), words.end(), word) != words.end(); }

// What the lessons of levels 2 and 4 and the power hint of level 8 ask for.
constexpr struct {
    std::string_view language;
    Few level2, level4, level8;
} LESSONS[] = {
    {"en", {"TREE", "BYE"}, {"WHITE", "TEA"}, {"KART"}},
    // The coloured tile that RUZU leaves is a U, which MEU uses and ECO can't.
    {"pt", {"RUZU", "MEU", "ECO"}, {"LETRA", "PAI"}, {"PENA"}},
    {"es", {"MONO", "ECO"}, {"SIETE", "MES"}, {"CENA"}},
    {"fr", {"ROBE", "FIE"}, {"POMME", "LES"}, {}},
    {"de", {"KIND", "UND"}, {"JUNGE", "DER"}, {}},
};

bool isValidinTutorial(std::string_view word, int level, int step) {
    for (const auto& lesson : LESSONS) {
        if (lesson.language != LanguageData::LANGUAGE) continue;
        if (level == 2) return step >= 2 || isOneOf(word, lesson.level2);
        if (level == 4) return isOneOf(word, lesson.level4);
        if (level == 8) return isOneOf(word, lesson.level8);
    }
    return true;
}

// The board of the first level has words for everybody, whatever the language.
constexpr std::array<std::string_view, 15> FIRST_WORDS = {"DIX", "UNE", "LES", "ICH", "DAS", "EIN", "LAR", "COR",
                                                          "BOM", "SUN", "RED", "HOT", "MAR", "UNO", "MAL"};

}

bool WordsModel::isValidWord(std::string_view word) const {
    const auto& dayWords = WordDayController::getInstance().model;
    if (LevelMode::acceptsDayWords() && dayWords && dayWords->hasWord(word)) return true;

    const auto current = LevelController::getInstance().model.getCurrentLevelModel();
    if (!current) return false;
    const int level = current->number;
    const auto& lesson = TutorialController::getInstance().level;
    if (lesson && !isValidinTutorial(word, level, lesson->current)) return false;

    // While the player is there for the first time:
    if (level == UserDataController::getInstance().model.maxLevel) {
        if (level == 1 && isOneOf(word, FIRST_WORDS)) return true;
        if (level == 2 && isOneOf(word, Few{"ICO", "OCI"})) return false;
        if (level == 5 && lesson && isOneOf(word, Few{"TRA", "ARTE", "ART"})) return false;
    }
    return MobileWordsController::getInstance().checkWord(word);
}
