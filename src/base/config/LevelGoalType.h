#pragma once
#include <string>

// What a goal counts. The same words name obstacles and tile machines.
struct LevelGoalType {
    static constexpr std::string_view CHARS = "chars";          // letters
    static constexpr std::string_view VOGAL = "vogal";          // vowels
    static constexpr std::string_view CONSONANT = "consonant";  // consonants
    static constexpr std::string_view WORDS = "words";
    static constexpr std::string_view POINTS = "points";
    static constexpr std::string_view BOX = "boxes", BOXES = "boxes";
    static constexpr std::string_view MOSS = "remove";          // on the ground
    static constexpr std::string_view MOSS_OVER = "moss_over";  // over a tile
    static constexpr std::string_view HOLES = "holes";          // hats brought out
    static constexpr std::string_view MUTATOR = "mutator";      // illusions
    static constexpr std::string_view BLUE_SPECIAL = "blue_special";
    static constexpr std::string_view GREEN_SPECIAL = "green_special";
    static constexpr std::string_view PINK_SPECIAL = "pink_special";  // machines only
    static constexpr std::string_view WALKER = "walker";              // obstacles only, as the next one
    static constexpr std::string_view ICE_BLOCK = "ice_block";

    // What is counted, in the player's language: "letters", "5 letters words".
    static std::string getTextByType(std::string_view type, int wordSize = 0, bool singular = false);
};
