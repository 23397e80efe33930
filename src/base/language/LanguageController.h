#pragma once
#include <optional>

#include "runtime/value/Value.h"

class DisplayObject;

// Chooses the language and its texts.
struct LanguageController {
    // Speaks `language` from now on. Without its file, or with a damaged one, the texts are Portuguese.
    static void init(const std::string& language);

    // Takes codes such as "pt_BR"; whatever the game doesn't speak becomes English. Loads nothing.
    static void setLanguage(std::string language);

    // From now on the texts come from `table`; without one, from the built-in one.
    static void setData(const Value& table = {});

    // For a language whose letters need another look than the drawings give them. None of the five has one.
    struct Format {
        double size;
        uint32_t color;
    };
    static inline std::optional<Format> FORMAT;
    static void checkForeign(DisplayObject& texts);  // a text, or a clip with all its texts
};
