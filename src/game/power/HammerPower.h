#pragma once
#include "game/power/BasicPower.h"

// Strikes one tile, or what is around it.
class HammerPower : public BasicPower {
public:
    bool execute(PieceView* piece) override;
};
