/*
 * Keeps the flags that say whether words are ready, and passes work on to the WordLists. loadList,
 * initVerbs and onContentLoaderComplete only set state; setListData waits for a resource by asking
 * again on a timer. Only setData, when forced, and addPlural reach the WordLists.
 */
#include "game/word/WordsController.h"

#include "base/config/GameUtil.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/resource/ResourceManager.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/word/WordLists.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

void WordsController::loadList() {
    language = LanguageData::LANGUAGE;
    LevelPieceUtil::setWeight(language);
    // The language and its weights are taken on every call, the flags are set only on the first.
    if (listStartedLoad) return;
    listStartedLoad = isInitialized = isComplete = true;
}

// Reads no verbs: force merely sets the flags again.
void WordsController::initVerbs(bool force) {
    if (verbsInit && !force) return;
    verbsInit = verbsFinished = true;
    complete();
}

void WordsController::onContentLoaderComplete(std::string_view content) {
    // Compares with the language of the last loadList, which must have run for the name to match.
    // Other content completes the loading.
    if (content == Text::join("runemeadow_words_", language)) {
        wordsLoaded = true;
        return;
    }
    if (UserDataController::getInstance().model.maxLevel > 2) verbsStarted = verbsFinished = true;
    complete();
}

void WordsController::setListData() {
    if (initialDataComplete || setListDataSet) return;
    const auto name = Text::join("runemeadow_words_", LanguageData::LANGUAGE);
    // Looks again every 100 ms until the resource exists, then lets it go without reading it.
    if (!ResourceManager::getInstance().exists(name)) {
        timeout(100, {this, &WordsController::setListData});
        return;
    }
    setListDataSet = isInitialized = initialDataComplete = true;
    ResourceManager::getInstance().clean(name);
}

void WordsController::setData(std::string_view words, bool force) {
    // Without force the text is dropped.
    if (force) WordLists::getInstance().deserialize(words);
}

void WordsController::addPlural(bool force) {
    isInitialized = initialDataComplete = true;
    // A player whose highest level is 1 gets no plurals unless they are forced.
    if (force || UserDataController::getInstance().model.maxLevel != 1) WordLists::getInstance().addPlurals();
}

std::string WordsController::getMovie(std::string_view language, std::string_view type) {
    // isVK goes before the language. Portuguese has no ending, and languages not named here, such
    // as "fr", take "_en".
    const std::string_view ending = GameUtil::isVK     ? "_ru"
                                    : language == "pt" ? ""
                                    : language == "es" ? "_es"
                                    : language == "jp" ? "_jp"
                                                       : "_en";
    return Text::join("runemeadow_", type, ending);
}
