/*
 * Reads the word lists from a resource and then moves them into memory, in two passes from A to Z.
 * init starts a chain of delayed calls: wait until the resource exists, readNext for one letter at
 * a time, then storeNext, which each WordsMobileObject calls back when its letter is stored. Both
 * passes use letter as their cursor.
 */
#include "game/word/WordsMobile.h"

#include "base/language/LanguageData.h"
#include "engine/device/Settings.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "game/word/WordsController.h"
#include "game/word/WordsMobileObject.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

// Portuguese words have no K, W and Y.
bool isUsed(char letter) { return LanguageData::LANGUAGE != "pt" || std::string_view("KWY").find(letter) == std::string_view::npos; }

}

void WordsMobile::init(Callback whenDone, Ref<Tweenable> shown) {
    // For a language already in the set nothing happens, and whenDone isn't called.
    if (!loaded.insert(LanguageData::LANGUAGE).second) return;
    done = std::move(whenDone);
    bar = std::move(shown);
    lists.clear();
    completed = allCompleted = false;
    steps = 0;
    letter = 'A';
    wait();
}

void WordsMobile::wait() {
    const bool isThere = ResourceManager::getInstance().exists(Resource::WORD);
    delayedCall(isThere ? Settings::TIME_STEP : 0.1, {this, isThere ? &WordsMobile::readNext : &WordsMobile::wait});
}

void WordsMobile::refreshBar() {
    // readNext makes 26 of the 29 steps, which is a scale of about 0.9; the other three must come
    // from callers of refreshBar.
    const double part = std::min(++steps / 29.0, 1.0);
    if (bar) tween(bar, part < 1 ? 1 : 10).to(Prop::scaleX, part);
}

void WordsMobile::read(char letter) {
    // An entry stays in the map even after its lines were moved out, so no letter is read twice.
    // After finish, a readNext still under way thus no longer asks the resource.
    if (!isUsed(letter) || lists.contains(letter)) return;
    lists[letter] = Text::split(ResourceManager::getInstance().retrieve(Resource::WORD)[Text::join("WordList", letter)].toText(), "\n");
}

void WordsMobile::readNext() {
    read(letter);
    refreshBar();
    if (letter++ < 'Z') {
        delayedCall(1.0 / 30, {this, &WordsMobile::readNext});
        return;
    }
    completed = true;
    // Tells the caller after a second that all is read; storing may still be going on then.
    delayedCall(1, done);
    letter = 'A';
    storeNext();
}

void WordsMobile::storeNext() {
    while (letter <= 'Z' && !isUsed(letter)) ++letter;
    if (letter > 'Z') {
        allCompleted = true;
        WordsController::getInstance().complete();
        return;
    }
    // The cursor moves on first, so the callback finds the next letter however soon it comes.
    const char next = letter++;
    make<WordsMobileObject>(std::move(lists[next]), next, Callback(this, &WordsMobile::storeNext));
}

void WordsMobile::finish() {
    for (char each = 'A'; each <= 'Z'; ++each) read(each);
    ResourceManager::getInstance().clean(std::string(Resource::WORD));
}
