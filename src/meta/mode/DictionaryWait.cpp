/*
 * Gets the words ready before a level starts: at once if they are complete, otherwise behind a
 * waiting screen. The start is called only from finish, after the grid's words are made.
 */
#include "meta/mode/DictionaryWait.h"

#include "engine/device/Settings.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "meta/mode/ServerWait.h"
#include "runtime/time/Calls.h"

namespace {

void prepareWords() {
    auto& words = WordsController::getInstance();
    // Each step has its own flag, so a repeated wait doesn't begin it again.
    if (!words.isInitialized) words.loadList();
    if (!words.verbsInit) words.initVerbs();
}

void finish(const Callback& start) {
    auto& words = WordsController::getInstance();
    if (!words.verbsStarted) words.onContentLoaderComplete("runemeadow_verbs");
    MobileWordsController::getInstance().createGridWords();
    delayedCall(Settings::TIME_STEP, start);  // the words have taken half of this frame
}

}

void DictionaryWait::then(const Callback& start) {
    auto& words = WordsController::getInstance();
    if (words.isComplete) return finish(start);
    // Enters then() anew, which checks completeness again.
    const auto wait = make<ServerWait>(Callback{&words, [start] { then(start); }});
    delayedCall(0.1, {wait, prepareWords});
    delayedCall(1, {wait, &ServerWait::finish});
}
