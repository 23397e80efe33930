#pragma once
#include "game/power/BasicPower.h"

struct Cell;

// Deals the plain letters anew among their cells.
class ShufflePower : public BasicPower {
public:
    bool canBeUsed() const override { return !isWaiting; }
    bool execute(PieceView*) override;

private:
    void shuffle();

    bool isWaiting = false;  // until all tiles have landed
};
