/*
 * Loads a level's JSON for the player's language; any language but "pt" and "es" gets the "en"
 * file.
 */
#include "game/level/rules/LevelLoader.h"

#include "data/JSONManager.h"
#include "engine/util/NumberUtil.h"
#include "language/LanguageData.h"

Value LevelLoader::load(int id) {
    const auto& spoken = LanguageData::LANGUAGE;
    const std::string language = spoken == "pt" || spoken == "es" ? spoken : "en", number = NumberUtil::getTextByNumber(id, 100);
    return JSONManager::load("json/levels/level_" + language + number + ".json", "level_" + language + number);
}
