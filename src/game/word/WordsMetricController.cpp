/*
 * Collects the words of one level and sends them together. send also ends the tracking, so addWord
 * does nothing until the next startTrack.
 */
#include "game/word/WordsMetricController.h"

#include "base/config/GameState.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "runtime/core/Log.h"

void WordsMetricController::startTrack(int number) {
    if (GameState::hasState(GameState::VALID_WORDS_TEST)) return;
    // Must come before the level is overwritten, since send reads it.
    send();
    words.clear();
    level = number;
    tracking = true;
    trace("Word tracking started for level ", number);
}

void WordsMetricController::addWord(std::string_view word) {
    if (!tracking) return;
    words.push_back(word);
    trace("Word added to tracker: ", word);
}

// A level without words is sent too; a second call in a row does nothing.
void WordsMetricController::send() {
    if (!tracking) return;
    GameRequestController::getInstance().sendWordMetric(level, LanguageData::LANGUAGE, words);
    trace("Word tracking sent. Words tracked: ", words.size());
    words.clear();
    level = 0;
    tracking = false;
}
