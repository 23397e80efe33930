#pragma once
#include <array>

#include "game/power/BasicPower.h"
#include "runtime/display/Image.h"

// Two tiles of the player's choice change places.
class SwitchPower : public BasicPower {
public:
    bool canBeUsed() const override;
    bool accepts(const PieceView& piece) const override;
    bool execute(PieceView*) override;
    void aim() override;
    void cancel() override;

    bool hasBoth() const { return picks[0].piece && picks[1].piece; }

private:
    struct Pick {
        Ref<PieceView> piece;
        Ref<Image> marker;
    };
    void onTouch(const Touch& touch);
    void mark(Pick& pick, PieceView& piece);

    std::array<Pick, 2> picks;
    bool movesSecond = false;  // with both chosen, the next tap moves one of them, in turn
};
