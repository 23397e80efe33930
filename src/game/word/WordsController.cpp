#include "game/word/WordsController.h"

#include "language/LanguageData.h"
#include "runtime/core/Text.h"

void WordsController::loadList() {
    language = LanguageData::LANGUAGE;
    if (listStartedLoad) return;
    listStartedLoad = isInitialized = isComplete = true;
}

void WordsController::initVerbs(bool force) {
    if (verbsInit && !force) return;
    verbsInit = verbsFinished = true;
    complete();
}

void WordsController::onContentLoaderComplete(std::string_view content) {
    if (content == Text::join("runemeadow_words_", language)) return;
    if (WordsModel::situation().maxLevel > 2) verbsStarted = verbsFinished = true;
    complete();
}
