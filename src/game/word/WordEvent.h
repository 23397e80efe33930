/*
 * Carries a word along with an event, held as a string of its own.
 */
#pragma once
#include <string>

#include "engine/event/Event.h"

struct WordEvent : Event {
    static constexpr std::string_view CHECK_WORD = "onCheckWord";

    WordEvent(std::string_view type, std::string_view word) : Event(type), word(word) {}

    std::string word;
};
