#pragma once
#include <array>
#include <string>
#include <vector>

#include "runtime/value/Value.h"

struct Spot {
    int x, y;
    bool operator==(const Spot&) const = default;
};

// A level before it is tuned: its board in the codes of level files, and what it asks for.
struct Sketch {
    struct Goal {
        std::string type;  // as in level files
        int amount = 0;    // 0: all that the board has
        std::string letter;
    };

    int number = 0;
    std::string id;  // where it is not the number
    std::string name;
    std::vector<std::vector<std::string>> board;  // rows from the top
    // Boards that are written in each language; then `board` is empty.
    std::array<std::vector<std::vector<std::string>>, 5> written;
    std::vector<Goal> goals;
    bool areGoalsSwapped = false;  // they stand the other way round than they were wished, for the saucers' sake
    int wordSize = 0, frogs = 0;
    int rainAmount = 0, rainTurn = 0;
    std::vector<std::string> rainKinds;
    Value::List machines;
    std::string land;                     // whose words the board shall be written full of
    std::array<std::string, 5> spelling;  // in each language, the letters for the cells with a "?", in reading order
    int moves = 0;                        // given by the design; 0: as many as it takes

    static constexpr const char* LANGUAGES[] = {"en", "pt", "es", "fr", "de"};

    int cols() const { return board.empty() ? 0 : int(board.front().size()); }
    int rows() const { return int(board.size()); }
    bool isInside(Spot place) const { return place.x >= 0 && place.y >= 0 && place.x < cols() && place.y < rows(); }
    std::string& at(Spot place) { return board[size_t(place.y)][size_t(place.x)]; }
    const std::string& at(Spot place) const { return board[size_t(place.y)][size_t(place.x)]; }
    // Whether tiles can lie there.
    bool isCell(Spot place) const { return isInside(place) && at(place) != "x" && at(place) != "v"; }
    int neighbours(Spot place) const;

    // Letters, words and points do; of other things there are as many as lie on the board.
    static bool comesByItself(const std::string& type);
    // How many things of a goal's type lie on the board.
    int supplyOf(const std::string& type) const;

    // About how many words a middling player sees at one look: they grow with the ways that a finger can take over the free letters.
    double sight() const;

    // A coloured tile where it helps most; `isMirrored` puts its twin on the other side, where there is room. Tells how many that were.
    int addHelp(const std::string& color, bool isMirrored);
    // Makes a drawn board easier by so many steps, or harder below 0, and keeps its picture: coloured tiles join it, or its things get
    // another layer.
    void ease(int steps);
    // Makes one of its goals a step harder.
    void harden(size_t goal);

    using Rows = std::vector<std::vector<std::string>>;
    static Value toLayout(const Rows& rows);
    // The level file, with so many moves, and points for the stars that are still to be found.
    Value toFile(int moves) const;

private:
    void thicken(const std::vector<Goal>& of);
};

// Boxes, rocks and covered letters: they don't fall.
bool isStatic(const std::string& code);

// "b" or "c|s1": whether a code has this part.
bool hasPart(const std::string& code, std::string_view part);
