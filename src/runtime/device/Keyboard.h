#pragma once
#include <string>
#include <string_view>

#include "runtime/core/CallList.h"

// What is typed on a computer's keyboard.
struct Keyboard {
    static constexpr std::string_view ENTER = "\n", BACKSPACE = "\b";

    static inline CallList<const std::string&> onType;  // letters, or one of the two keys
};
