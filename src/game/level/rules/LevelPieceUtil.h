#pragma once
#include <string>

class LevelInstancePieces;

// Chooses the letters of new tiles: some by weight, so that vowels are never short, some as whole words, so that there is something to
// find.
struct LevelPieceUtil {
    // Each language has its own weights.
    static void setWeight(std::string_view language);

    // Letters for `total` new tiles, in the order in which they come; `onBoard` are the tiles that are there already.
    static std::string getPieceValues(const LevelInstancePieces* onBoard, int total);
    // A single one, other than `lastUsed` where that can be had.
    static char getPieceValue(const LevelInstancePieces* onBoard, char lastUsed);
    // The next letter of an illusion.
    static char getPieceValueWithVogalSelection(const LevelInstancePieces* onBoard, char lastUsed, bool vogal);
    // -1 for what is no capital letter.
    static int getCharWeight(char letter);
    static int getCharIndex(char letter);  // A is 0
};
