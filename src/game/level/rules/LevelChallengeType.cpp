/*
 * Picks the localized caption for what runs out; a type other than the two known ones gets an
 * empty text.
 */
#include "game/level/rules/LevelChallengeType.h"

#include "base/language/LanguageData.h"

std::string LevelChallengeType::getTextByType(std::string_view type, bool singular) {
    if (type == TIME) return LanguageData::localize(LanguageKey::TIME_LEFT);
    if (type == PLAYS) return LanguageData::localize(singular ? LanguageKey::PLAY_LEFT : LanguageKey::PLAYS_LEFT);
    return "";
}
