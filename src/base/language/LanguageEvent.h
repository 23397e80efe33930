#pragma once
#include <string>

#include "engine/event/Event.h"

// The player has chosen another language; its texts are there.
struct LanguageEvent : Event {
    static constexpr std::string_view CHANGE_LANGUAGE = "onChangeLanguage";

    LanguageEvent(std::string_view type, std::string_view language) : Event(type), language(language) {}

    std::string language;
};
