#pragma once
#include <string>
#include <string_view>

// What a quest counts; the server knows the goals by the same names.
namespace QuestType {

constexpr std::string_view CHARS = "chars", VOGAL = "vogal", CONSONANT = "consonant";  // cleared letters
constexpr std::string_view BOX = "boxes", BLUE = "blue", GREEN = "green", ILLUSIONS = "illusions", MOSS = "moss";
constexpr std::string_view STARS = "stars", FRIENDS = "friends";  // nothing counts these

// Cleared tiles of one letter: the capital, then LETTER.
constexpr std::string_view LETTER = "LETTER", ALETTER = "ALETTER", SLETTER = "SLETTER";
inline std::string ofLetter(char capital) { return capital + std::string(LETTER); }

}
