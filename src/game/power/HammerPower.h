#pragma once
#include "game/power/BasicPower.h"

// Strikes one tile, or what is around it.
class HammerPower : public BasicPower {
public:
    bool accepts(const PieceView& piece) const override;
    bool execute(PieceView* piece) override;
};
