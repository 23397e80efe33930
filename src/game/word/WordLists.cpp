/*
 * Fills word lists in memory letter by letter from A to Z, in slices that timers chain together.
 * deserialize sorts lines by first letter and hands each letter to a WordsMobileObject; addWord
 * puts words and feminines into the trie itself and collects nouns, whose plurals come last by way
 * of WordsController::addPlural. Both ways share waiting and currentLetter, so one must be through
 * before the other begins. Verbs are stored as infinitives first and conjugated only on demand,
 * for one letter at a time.
 */
#include "game/word/WordLists.h"

#include "base/player/UserDataController.h"
#include "game/word/WordsController.h"
#include "game/word/WordsMobileObject.h"
#include "game/word/portuguese/NounUtil.h"
#include "game/word/portuguese/VerbUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

std::map<char, std::vector<std::string>> byFirstLetter(const std::vector<std::string>& lines) {
    std::map<char, std::vector<std::string>> sorted;
    for (const auto& line : lines) {
        if (!line.empty()) sorted[line[0]].push_back(line);
    }
    return sorted;
}

}

// Words with the same beginning share nodes: after MAR, adding MARE makes only an E below the R.
// Adding a word twice changes nothing.
void WordLists::Trie::add(std::string_view word) {
    Trie* node = this;
    for (const char letter : word) node = &(*node)[letter];
    (*node)[ENDING_CHAR];
}

bool WordLists::Trie::has(std::string_view word) const {
    const Trie* node = this;
    for (const char letter : word) {
        const auto next = node->find(letter);
        if (next == node->end()) return false;
        node = &next->second;
    }
    // MA is reached on the way to MAR, but without the ending below it, it is no word.
    return node->contains(ENDING_CHAR);
}

void WordLists::deserialize(std::string_view text) {
    waiting = byFirstLetter(Text::split(text, "\n"));
    currentLetter = 'A';
    storeLetter();
}

// A slice lasts about 6.7 ms for a player whose highest level is 1, else about 33.3 ms.
void WordLists::storeLetter() {
    // Who plays for the first time is looking at a lesson, which must not judder.
    const double budget = UserDataController::getInstance().model.maxLevel == 1 ? 1000.0 / 150 : 1000.0 / 30;
    const auto onStored = [this] {
        auto& controller = WordsController::getInstance();
        // Set after each letter, so the words count as ready when A is stored, while the others
        // still follow.
        controller.isInitialized = controller.initialDataComplete = true;
        // Compares before it counts on: Y still starts Z, and after Z the chain ends.
        if (currentLetter++ < 'Z') timeout(100, {this, &WordLists::storeLetter});
    };
    make<WordsMobileObject>(std::move(waiting[currentLetter]), currentLetter, Callback(this, onStored), budget);
}

void WordLists::addWord(const std::vector<std::string>& lines) {
    waiting = byFirstLetter(lines);
    currentLetter = 'A';
    addLines();
}

void WordLists::addLines() {
    auto& lines = waiting[currentLetter];
    // Lines are taken from the back, which is cheap and leaves the rest in place for the next
    // slice.
    for (int i = 0; i < dataPerFrame && !lines.empty(); ++i) {
        const auto fields = Text::split(lines.back(), ",");
        lines.pop_back();
        const std::string& word = fields[0];
        const std::string kind = fields.size() > 2 ? fields[2] : "";
        dWords.add(word);
        if (word.size() == WordsModel::WORD_SIZE) WordsController::getInstance().model.dVWords[word[0]].push_back(word);
        const bool isDescribing = kind.starts_with("adj") || kind.starts_with("pron");
        if (!isDescribing && !kind.starts_with("s")) continue;
        // A kind was found, so there are at least three fields and fields[1] exists.
        nouns.push_back({word, Text::split(fields[1], ".")});
        // "MENINO,me.ni.no,sm" adds MENINA here; a noun of another kind is only kept for its
        // plural.
        const std::string feminine = isDescribing || kind.starts_with("sm") ? NounUtil::getFeminine(word) : "";
        if (!feminine.empty()) dWords.add(feminine);
    }
    if (!lines.empty()) {
        // The same letter goes on after 3.3 ms; a new letter starts after 100 ms, even when it has
        // no lines.
        timeout(3.3, {this, &WordLists::addLines});
    } else if (currentLetter++ < 'Z') {
        timeout(100, {this, &WordLists::addLines});
    } else {
        WordsController::getInstance().addPlural();
    }
}

// Asks the model and not the trie, so the answer depends on the current level and lesson as well
// as on the dictionary.
void WordLists::addMissing(const std::string& word) {
    if (!WordsController::getInstance().model.isValidWord(word)) dWords.add(word);
}

void WordLists::addPlurals() {
    for (int i = 0; i < 100 && !nouns.empty(); ++i) {
        const Noun noun = std::move(nouns.back());
        nouns.pop_back();
        // getPlural may give several forms with a comma in front, hence the split and the test for
        // empty parts.
        for (const auto& plural : Text::split(NounUtil::getPlural(noun.word, noun.syllables), ",")) {
            if (!plural.empty()) addMissing(plural);
        }
    }
    if (!nouns.empty()) {
        timeout(3.3, {this, &WordLists::addPlurals});
        return;
    }
    auto& controller = WordsController::getInstance();
    controller.isInitialized = controller.initialDataComplete = true;
}

void WordLists::addVerb(const std::vector<std::string>& lines) {
    for (const auto& line : lines) {
        const std::string verb = Text::split(line, ",")[0];
        if (verb.empty()) continue;
        dWords.add(verb);
        dVVerbs[verb[0]].push_back(verb);
    }
}

// Runs in one go, without slices. Verbs for which getConjugation gives nothing add nothing.
void WordLists::addVerbsByChar(char letter) {
    for (const auto& verb : dVVerbs[letter]) {
        for (const auto& form : VerbUtil::getConjugation(verb)) addMissing(form);
    }
}
