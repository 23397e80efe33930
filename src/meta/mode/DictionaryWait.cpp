#include "meta/mode/DictionaryWait.h"

#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "runtime/time/Calls.h"

namespace {

void prepareWords() {
    auto& words = WordsController::getInstance();
    if (!words.isInitialized) words.loadList();
    if (!words.verbsInit) words.initVerbs();
}

void finish(const Callback& start) {
    auto& words = WordsController::getInstance();
    if (!words.verbsStarted) words.onContentLoaderComplete("runemeadow_verbs");
    MobileWordsController::getInstance().createGridWords();
    start();
}

}

void DictionaryWait::then(const Callback& start) {
    auto& words = WordsController::getInstance();
    if (words.isComplete) return finish(start);
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    const auto lookAgain = [start] {
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
        then(start);
    };
    delayedCall(0.1, {&words, prepareWords});
    delayedCall(1, {&words, lookAgain});
}
