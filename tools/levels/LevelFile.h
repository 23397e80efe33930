#pragma once
#include <array>
#include <filesystem>

#include "runtime/value/Value.h"

// What a level gives and what it asks for.
struct Terms {
    int moves = 0;                 // at the first try
    std::array<int, 2> amounts{};  // of its goals; 0 when there is no second
    bool operator==(const Terms&) const = default;
};

// Level files as values. Each change gives a copy.
namespace LevelFile {

std::filesystem::path pathOf(const std::filesystem::path& folder, int level);
int numberOf(const Value& file);

Terms termsOf(const Value& file);
Value withTerms(const Value& file, const Terms& terms);
// The moves of the third try: on most levels the game gives four more than at the first.
int lastMoves(const Value& file, const Terms& terms);

// With bombs that go off one move before the last, unless a word takes them; of the saucers' the first. Those from machines have half as
// long.
Value withFuses(const Value& file, int moves);

std::array<int, 3> starsOf(const Value& file);  // the points that they want
Value withStars(const Value& file, std::array<int, 3> points);

// The rows that a speaker of that language plays on; languages count as in Sketch::LANGUAGES.
const Value& layoutOf(const Value& file, size_t language);
// Which places are cells, row by row.
std::string outlineOf(const Value& file);
// What players recognise a board by: all but letters and numbers, row by row.
using Picture = std::vector<std::vector<std::string>>;
Picture pictureOf(const Value& file);
// Whether players take one board for the other, or for its mirror image: a cell or two make no difference to them.
bool areAlike(const Picture& one, const Picture& other);

// The coloured tiles that a language has and another lacks. They help against its letters.
int helpOf(const Value& file, size_t language);
// With so many of them, where they help most.
Value withHelp(const Value& file, size_t language, int tiles);

// People write a cell a column; the tool writes a level a line.
bool isByHand(const std::filesystem::path& path);
// Of a file that was written by hand only moves, goals and stars change.
void write(const std::filesystem::path& path, const Value& file);

}
