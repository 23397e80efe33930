#include "meta/mode/word/VirividChallengeUtil.h"

#include "base/config/LevelGlobal.h"
#include "base/language/LanguageData.h"
#include "engine/util/CharUtil.h"
#include "meta/mode/word/WordDayController.h"
#include "runtime/core/Random.h"

namespace {

const Ref<WordDayModel>& day() { return WordDayController::getInstance().model; }

}

std::string VirividChallengeUtil::getTitle() { return LanguageData::localize(LanguageKey::DAILY__CHALLENGE); }

std::string VirividChallengeUtil::getLetters(int amount) {
    if (!day()) return "";
    std::string useful, letters;
    for (const char letter : CharUtil::ALPHABET) {
        const auto hasLetter = [&](auto& word) { return !day()->hasWordComplete(word) && word.find(letter) != word.npos; };
        if (std::ranges::any_of(day()->words, hasLetter)) useful += letter;
    }
    while (!useful.empty() && int(letters.size()) < amount) letters += useful[size_t(Random::rules().below(int(useful.size())))];
    return letters;
}

void VirividChallengeUtil::isValidWord(const std::string& word) { WordDayController::getInstance().checkWord(word); }

bool VirividChallengeUtil::isWordIDComplete(int id) { return day() && day()->hasWordComplete(getWordFromID(id)); }

std::string VirividChallengeUtil::getWordFromID(int id) {
    return day() && size_t(id) < day()->words.size() ? day()->words[size_t(id)] : "";
}

void VirividChallengeUtil::resetProgress() {
    WordDayController::getInstance().reset();
    LevelGlobal::isDailyChallengeComplete = false;
}

std::string VirividChallengeUtil::getPurchaseContext() {
    return "daily_challenge_ " + getWordFromID(0) + "_" + getWordFromID(1) + "_" + getWordFromID(2);
}
