#include "game/level/rules/LevelChallengeType.h"

#include "base/language/LanguageData.h"

std::string LevelChallengeType::getTextByType(std::string_view type) {
    if (type == TIME) return LanguageData::localize(LanguageKey::TIME_LEFT);
    if (type == PLAYS) return LanguageData::localize(LanguageKey::PLAYS_LEFT);
    return "";
}
