#pragma once
#include "runtime/core/Owner.h"

class LevelView;
class PieceView;

// What a power does to the board that is being played.
class BasicPower : public Owner {
public:
    virtual bool canBeUsed() const { return true; }
    // Whether it would do anything to this tile.
    virtual bool accepts(const PieceView&) const { return false; }
    // With the tile that it was aimed at, if it is one of those. Whether it did anything.
    virtual bool execute(PieceView* piece) = 0;

    // For those that the player aims: it is chosen; it is let go, used or not.
    virtual void aim() {}
    virtual void cancel() {}

protected:
    static LevelView* board();  // none between levels
};
