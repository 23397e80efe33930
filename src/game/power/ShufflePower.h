#pragma once
#include "game/power/BasicPower.h"

// Deals the plain letters anew among their cells.
class ShufflePower : public BasicPower {
public:
    bool execute(PieceView*) override;

private:
    void shuffle(const Ref<LevelView>& view);

    bool isBusy = false;  // from the choice until all tiles lie still again: a second tap costs nothing
};
