#pragma once
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/PieceView.h"
#include "runtime/core/Random.h"

// A level file with these rows, that asks for ten letters in ten moves; `changes` replace members, or remove them when they are null.
Value levelFile(std::string_view rows, const Value::Object& changes = {});
// The text with one to three random faults: a piece lost, a piece repeated, a wrong sign.
std::string damage(std::string text, Random& dice);

// A board drawn as text, a cell code for each cell: the letters are those that the codes name, or Z.
//
//     Board board("A  0  b \n"
//                 "x  r  s1");
struct Board {
    explicit Board(const char* rows, const Value::Object& changes = {}) : Board(levelFile(rows, changes)) {}
    explicit Board(const Value& file);  // throws when it is refused
    ~Board();

    PieceView* at(int x, int y) const { return pieces->at({x, y}); }
    // Those on the cells of these letters, in that order.
    std::vector<Ref<PieceView>> word(std::string_view letters) const;
    // Lets everything fall, and as many new tiles after it as fit: letters from `letters`, over and over. Columns from the left, each from
    // below.
    void fall(std::string_view letters = "");
    // Plays a word as the board does, but all at once: blasts, boxes, points, moves, the coloured tile that it leaves.
    void play(const std::vector<Ref<PieceView>>& word);
    // What stands where: letters, and "." on free cells.
    std::string text() const;

    Ref<LevelModel> level;
    std::unique_ptr<LevelInstancePieces> pieces;
};
