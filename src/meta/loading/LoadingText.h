#pragma once
#include "base/language/LanguageData.h"

// "Loading..." in the player's language, or in English while no texts are there yet.
inline std::string loadingText() { return (LanguageData::DATA ? LanguageData::localize(LanguageKey::LOADING) : "Loading") + "..."; }
