/*
 * Hands the current language code to the texts and to the level pieces' weights, so
 * LanguageData::LANGUAGE must be set before.
 */
#include "language/LanguageUtil.h"

#include "game/level/rules/LevelPieceUtil.h"
#include "language/LanguageController.h"
#include "language/LanguageData.h"

void LanguageUtil::init() {
    LanguageController::init(LanguageData::LANGUAGE);
    LevelPieceUtil::setWeight(LanguageData::LANGUAGE);
}
