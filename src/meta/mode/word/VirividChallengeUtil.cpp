/*
 * Answers the board and the result from the one model that WordDayController holds, and keeps no
 * state of its own. Word ids count from 0 here, while the model's getIndex counts from 1. Before
 * there is a model, the word and letter queries give empty or false. Each attempt has to begin
 * with resetProgress, and createLosePanel ends a lost one with it.
 */
#include "meta/mode/word/VirividChallengeUtil.h"

#include "base/config/LevelGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/Ledger.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/CharUtil.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "meta/mode/word/VirividChallengeView.h"
#include "meta/mode/word/WordDayController.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr std::string_view REWARD_ID = "word_of_the_day";

// A reference to the controller's own Ref, so each call sees the model that setData put there
// last.
const Ref<WordDayModel>& day() { return WordDayController::getInstance().model; }

}

std::string VirividChallengeUtil::getTitle() { return LanguageData::localize(LanguageKey::DAILY__CHALLENGE); }

std::string VirividChallengeUtil::getLetters(int amount) {
    if (!day()) return "";
    std::string useful, letters;
    for (const char letter : CharUtil::ALPHABET) {
        // With AMOR found and ANDA and MOLA left, useful becomes A, D, L, M, N and O. The A of
        // both words goes in once, so it is no likelier than the D.
        const auto hasLetter = [&](auto& word) { return !day()->hasWordComplete(word) && word.find(letter) != word.npos; };
        if (std::ranges::any_of(day()->words, hasLetter)) useful += letter;
    }
    while (!useful.empty() && int(letters.size()) < amount) letters += useful[size_t(Random::rules().below(int(useful.size())))];
    return letters;
}

void VirividChallengeUtil::isValidWord(const std::string& word) {
    if (!WordDayController::getInstance().checkWord(word)) return;
    // getIndex counts from 1 and the strip from 0, so the third word lights mark 2.
    if (const auto& strip = LevelController::getInstance().data) strip->lightWord(day()->getIndex(word) - 1);
}

bool VirividChallengeUtil::isWordIDComplete(int id) { return day() && day()->hasWordComplete(getWordFromID(id)); }

std::string VirividChallengeUtil::getWordFromID(int id) {
    // The cast makes a negative id huge, so one comparison refuses ids at both ends.
    return day() && size_t(id) < day()->words.size() ? day()->words[size_t(id)] : "";
}

void VirividChallengeUtil::resetProgress() {
    WordDayController::getInstance().reset();
    // While this is true, checkWord doesn't save a completion.
    LevelGlobal::isDailyChallengeComplete = false;
}

Ref<Clip> VirividChallengeUtil::createLosePanel() {
    const auto panel = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHALLENGE, "mcResultDailyChallengeLost");
    for (int id = 0; panel && id < 3; id++) {
        auto& row = panel->clip(Text::join("$goal", id + 1));
        row.goToAndStop(isWordIDComplete(id) ? 2 : 1);
        row.text("$goal_value").setText(getWordFromID(id));
    }
    // Comes after the rows, which still need the found words.
    resetProgress();
    return panel;
}

void VirividChallengeUtil::oweReward() { Ledger::owe(REWARD_ID, {.gold = VirividChallengeView::REWARD}); }

void VirividChallengeUtil::payReward() { Ledger::pay(REWARD_ID); }

std::string VirividChallengeUtil::getPurchaseContext() {
    return "daily_challenge_ " + getWordFromID(0) + "_" + getWordFromID(1) + "_" + getWordFromID(2);
}
