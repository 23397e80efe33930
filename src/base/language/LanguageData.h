#pragma once
#include <array>

#include "base/language/LanguageKey.h"
#include "base/language/LanguageModel.h"

// The language that the game speaks.
struct LanguageData {
    static constexpr std::array<std::string_view, 5> SUPPORTED_LANGUAGES = {"pt", "en", "es", "fr", "de"};

    static inline std::string LANGUAGE;       // one of these five
    static inline std::string FULL_LANGUAGE;  // as it was asked for, perhaps "pt_BR"
    static inline Ref<LanguageModel> DATA;    // none until the first texts are loaded

    // The text of a LanguageKey; empty until the first texts are loaded.
    static std::string localize(std::string_view key) { return DATA ? DATA->localize(key) : ""; }
};
