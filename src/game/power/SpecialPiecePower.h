#pragma once
#include "game/power/BasicPower.h"

// The wand: a letter turns green, and goes off.
class SpecialPiecePower : public BasicPower {
public:
    static bool canChange(const PieceView& piece);
    bool execute(PieceView* piece) override;
};
