/*
 * Checks names and turns a person into a token and back, or into a number worked out from the name
 * alone, so nothing is stored.
 */
#include "standin/Person.h"

#include <algorithm>
#include <cstdint>

#include "runtime/core/Text.h"

namespace {
constexpr std::string_view TOKEN_PREFIX = "stand-in:";
constexpr size_t LONGEST_NAME = 40;
}

bool Person::isName(std::string_view name) {
    // As plain char, bytes beyond ASCII may be negative and would pass for controls.
    const bool hasControls = std::ranges::any_of(name, [](unsigned char letter) { return letter < ' '; });
    return !name.empty() && !hasControls && Text::isValid(name) && Text::length(name) <= LONGEST_NAME;
}

std::optional<Person> Person::ofToken(std::string_view token) {
    if (!token.starts_with(TOKEN_PREFIX)) return {};
    token.remove_prefix(TOKEN_PREFIX.size());
    if (!isName(token)) return {};
    return Person{std::string(token)};
}

// FNV-1a: unlike std::hash it is the same in every build, and accounts are kept under it.
std::string Person::id() const {
    constexpr uint64_t FIRST_ID = 100'000'000'000'000;
    uint64_t hash = 0xCBF29CE484222325;
    for (const unsigned char letter : name) hash = (hash ^ letter) * 0x100000001B3;
    // The remainder is at most 899,999,999,999,999, so the sum never grows to a 16th digit.
    return std::to_string(FIRST_ID + hash % (9 * FIRST_ID));
}

std::string Person::token() const { return Text::join(TOKEN_PREFIX, name); }
