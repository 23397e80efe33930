#pragma once
#include <algorithm>
#include <array>

#include "base/language/LanguageKey.h"

// What the phone says to players who stay away. The server knows each by its code, the phone by its id.
struct NotificationsType {
    std::string_view code;
    int id;
    int days;  // after the player has left; 0 when it is due at another time
    std::string_view text;

    static constexpr std::string_view LIVES = "lives", UNLOCK_LEVEL = "unlock_level";
    static const std::array<NotificationsType, 13> ALL;

    static const NotificationsType* find(std::string_view code) {
        const auto* const found = std::ranges::find(ALL, code, &NotificationsType::code);
        return found == ALL.end() ? nullptr : found;
    }
    static int getIdFromAction(std::string_view code) { return find(code) ? find(code)->id : 0; }
};

inline constexpr std::array<NotificationsType, 13> NotificationsType::ALL = {{
    {LIVES, 101, 0, LanguageKey::LIVES_FULL_PLAY_NOW},
    {"day_01", 102, 1, LanguageKey::READY_FOR_MORE_VIRIVIDS_ARE},
    {"day_03", 103, 3, LanguageKey::OWLS_THINK_YOU_ARE_WEAK},
    {"day_05", 104, 5, LanguageKey::SADNESS_VIRIVIDS_MISS_YOU},
    {"day_07", 105, 7, LanguageKey::OWLS_THINK_YOU_ARE_WEAK},
    {"day_09", 106, 9, LanguageKey::READY_FOR_MORE_VIRIVIDS_ARE},
    {"day_11", 107, 11, LanguageKey::SADNESS_VIRIVIDS_MISS_YOU},
    {"day_14", 108, 14, LanguageKey::READY_FOR_MORE_VIRIVIDS_ARE},
    {"day_17", 109, 17, LanguageKey::OWLS_THINK_YOU_ARE_WEAK},
    {"day_20", 110, 20, LanguageKey::SADNESS_VIRIVIDS_MISS_YOU},
    {"day_24", 111, 24, LanguageKey::OWLS_THINK_YOU_ARE_WEAK},
    {"day_28", 112, 28, LanguageKey::SADNESS_VIRIVIDS_MISS_YOU},
    {UNLOCK_LEVEL, 113, 0, LanguageKey::MOBILE_UNLOCK_NOTIFICATION},
}};
