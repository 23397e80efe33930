#pragma once
#include "game/power/BasicPower.h"

// Sets off every coloured tile.
class RainbowPower : public BasicPower {
public:
    static inline bool isActive = false;  // for 2 s: words that are made meanwhile cost no move

    bool canBeUsed() const override;
    bool execute(PieceView*) override;
};
