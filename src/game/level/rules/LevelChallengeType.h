#pragma once
#include <string>

// What runs out while a level is played.
struct LevelChallengeType {
    static constexpr std::string_view TIME = "time";    // seconds
    static constexpr std::string_view PLAYS = "plays";  // moves

    // The caption of its counter; that of moves has a form for the last one.
    static std::string getTextByType(std::string_view type, bool singular = false);
};
