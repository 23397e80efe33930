#include "game/word/WordsController.h"

#include "data/UserDataController.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "language/LanguageData.h"
#include "runtime/core/Text.h"

void WordsController::loadList() {
    language = LanguageData::LANGUAGE;
    LevelPieceUtil::setWeight(language);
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
    if (UserDataController::getInstance().model.maxLevel > 2) verbsStarted = verbsFinished = true;
    complete();
}
