/*
 * Empties the words of one letter into the WordLists, in slices of limited time. build drops the
 * letter's old grid words so that loading again doesn't double them; store works from the back and
 * puts itself on a timer while words are left.
 */
#include "game/word/WordsMobileObject.h"

#include <chrono>

#include "game/word/WordLists.h"
#include "game/word/WordsController.h"
#include "runtime/time/Calls.h"

void WordsMobileObject::build() {
    WordsController::getInstance().model.dVWords[letter].clear();
    store();
}

void WordsMobileObject::store() {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double, std::milli>(budget > 0 ? budget : usualBudget);
    for (; !words.empty(); words.pop_back()) {
        // Tested before each word: the one at the back stays for the next slice.
        if (Clock::now() > end) {
            timeout(1000.0 / 32, {this, &WordsMobileObject::store});
            return;
        }
        if (words.back().size() == WordsModel::WORD_SIZE) WordsController::getInstance().model.dVWords[letter].push_back(words.back());
        if (!words.back().empty()) WordLists::getInstance().dBoolean.insert(words.back());
    }
    // Also reached at once with an empty list, so a chain of letters doesn't stop there.
    done();
}
