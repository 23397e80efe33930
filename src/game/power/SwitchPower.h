#pragma once
#include <array>

#include "game/level/rules/Cell.h"
#include "game/power/BasicPower.h"
#include "runtime/display/Image.h"

// Two tiles of the player's choice change places.
class SwitchPower : public BasicPower {
public:
    bool canBeUsed() const override;
    bool execute(PieceView*) override;
    void aim() override;
    bool isAimed() const override { return picks[0].marker && picks[1].marker; }
    void cancel() override;

    void createBlack();  // darkens all but the board, for as long as the power is chosen

private:
    struct Pick {
        Cell cell = NOWHERE;  // not the tile: that may still be falling
        Ref<Image> marker;
    };
    void onTouch(const Touch& touch);
    static void mark(Pick& pick, Cell cell);
    static bool canMove(const PieceView* piece);

    std::array<Pick, 2> picks;
    Ref<DisplayObject> black;
    bool movesSecond = false;  // with both chosen, the next tap moves one of them, in turn
};
