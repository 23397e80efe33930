/*
 * Builds a challenge level's JSON path and cache key from language and number; any language but pt
 * and es falls back to en.
 */
#include "game/level/flow/LevelLoader.h"

#include "base/language/LanguageData.h"
#include "engine/resource/JSONManager.h"
#include "engine/util/NumberUtil.h"

Value LevelLoader::load(int id) {
    const auto& spoken = LanguageData::LANGUAGE;
    const std::string language = spoken == "pt" || spoken == "es" ? spoken : "en", number = NumberUtil::getTextByNumber(id, 100);
    return JSONManager::load("json/levels/level_" + language + number + ".json", "level_" + language + number);
}
