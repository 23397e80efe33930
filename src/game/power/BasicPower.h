#pragma once
#include "runtime/core/Callback.h"

class LevelView;
class PieceView;

// What a power does to the board that is being played.
class BasicPower : public Owner {
public:
    virtual bool canBeUsed() const { return true; }
    // With the tile that it was aimed at, if it is one of those. Whether it did anything, or will.
    virtual bool execute(PieceView* piece) = 0;
    Callback onFail;  // it said that it would, and now can't

    virtual void onActivateOtherPower() {}  // the player has chosen another

    // For those that the player aims: it is chosen; each frame until it is let go, for tiles fall meanwhile; OK may use it; it is let go,
    // used or not.
    virtual void aim() {}
    virtual void follow() {}
    virtual bool isAimed() const { return true; }
    virtual void cancel() {}

    static LevelView* board();  // none between levels
    // Nothing falls or is about to, and no conveyor runs: every tile is where it seems to be, and stays there.
    static bool isBoardAtRest();
};
