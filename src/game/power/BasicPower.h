#pragma once
#include "runtime/core/Callback.h"

class LevelView;
class PieceView;

// What a power does to the board that is being played.
class BasicPower : public Owner {
public:
    virtual bool canBeUsed() const { return true; }
    // `piece` is the tile that the player aimed at, if any. Returns whether the power did anything, or will.
    virtual bool execute(PieceView* piece) = 0;
    Callback onFail;  // refunds the player when execute() returned true but the power failed later

    virtual void onActivateOtherPower() {}  // the player has chosen another

    // For powers that the player aims.
    virtual void aim() {}                          // the power was chosen
    virtual void follow() {}                       // every frame while aiming, for tiles may fall
    virtual bool isAimed() const { return true; }  // OK may use it now
    virtual void cancel() {}                       // aiming has ended, used or not

    static LevelView* board();  // none between levels
    // Nothing falls or is about to, and no conveyor runs: every tile is where it seems to be, and stays there.
    static bool isBoardAtRest();
};
