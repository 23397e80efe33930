#pragma once
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/PieceView.h"

// A board drawn as text, a cell code for each cell: the letters are those that the codes name, or Z.
//
//     Board board("A  0  b \n"
//                 "x  r  s1");
struct Board {
    explicit Board(std::string_view rows, const Value::Object& changes = {});

    PieceView* at(int x, int y) const { return pieces->at({x, y}); }
    // Those on the cells of these letters, in that order.
    std::vector<Ref<PieceView>> word(std::string_view letters) const;
    // What stands where: letters, and "." on free cells.
    std::string text() const;

    Ref<LevelModel> level;
    std::unique_ptr<LevelInstancePieces> pieces;
};

// A level file with these rows, that asks for ten letters in ten moves; `changes` replace members, or remove them when they are null.
Value levelFile(std::string_view rows, const Value::Object& changes = {});
