/*
 * Supplies the localized texts of the word of the day's window and the place its movie is loaded
 * from.
 */
#include "meta/mode/word/WordDayData.h"

#include "base/config/Configuration.h"
#include "base/config/GameState.h"
#include "base/language/LanguageData.h"
#include "engine/resource/Resource.h"
#include "runtime/core/Text.h"

std::string WordDayData::getTitle() { return LanguageData::localize(LanguageKey::WORD_OF_THE_DAY); }

std::string WordDayData::getSubTitle() { return LanguageData::localize(LanguageKey::NEW_WORDS_EVERY_DAY); }

std::string WordDayData::getURL() {
    // A local test reads the movie from a relative folder and needs no configured assets.
    if (GameState::isLocalTest()) return Text::join("shared/", Resource::WORD_OF_THE_DAY, ".svg");
    return Configuration::assets().movie(Resource::WORD_OF_THE_DAY);
}
