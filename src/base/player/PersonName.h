#pragma once
#include "runtime/core/Text.h"
#include "runtime/value/Value.h"

// The name of a player or a friend as it came from outside, cut to more than any window can show.
inline std::string readPersonName(const Value& name) {
    constexpr size_t LONGEST = 80;
    return Text::part(name.toText(), 0, LONGEST);
}
