#pragma once
#include "game/level/rules/LevelModel.h"

class PieceView;

// The live tiles of the board being played, in the order in which they came, and who stands on which cell.
class LevelInstancePieces {
public:
    explicit LevelInstancePieces(Ref<LevelModel> level);
    ~LevelInstancePieces();
    LevelInstancePieces(const LevelInstancePieces&) = delete;

    const Ref<LevelModel> level;
    const int col, row;

    // Whoever lets tiles come or go while walking along them walks along a copy.
    const std::vector<Ref<PieceView>>& vPieces() const { return pieces; }

    void add(const Ref<PieceView>& piece);
    // Takes the tile off the board; it keeps its cell. Nothing when it has left before.
    void splice(PieceView& piece);

    // Who stands there, of two the one who came first; none on an empty cell and beyond the board.
    PieceView* at(Cell grid) const { return isOnBoard(grid) ? cells[size_t(grid.y * col + grid.x)] : nullptr; }
    bool isOnBoard(Cell grid) const { return grid.x >= 0 && grid.y >= 0 && grid.x < col && grid.y < row; }

private:
    friend class PieceView;
    void enter(PieceView& piece);
    void leave(PieceView& piece);

    std::vector<Ref<PieceView>> pieces;
    std::vector<PieceView*> cells;
};
