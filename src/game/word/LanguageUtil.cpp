/*
 * init() passes LanguageData::LANGUAGE on as it stands, while getLanguage() answers "en" for an
 * unsupported one and leaves the field unchanged.
 */
#include "game/word/LanguageUtil.h"

#include <algorithm>

#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "game/level/rules/LevelPieceUtil.h"

void LanguageUtil::init() {
    LanguageController::init(LanguageData::LANGUAGE);
    LevelPieceUtil::setWeight(LanguageData::LANGUAGE);
}

std::string LanguageUtil::getLanguage() {
    return std::ranges::count(LanguageData::SUPPORTED_LANGUAGES, LanguageData::LANGUAGE) ? LanguageData::LANGUAGE : "en";
}
