#pragma once
#include <array>

#include "game/power/BasicPower.h"
#include "runtime/display/Image.h"

class MobilePieceView;

// Two tiles of the player's choice change places.
class SwitchPower : public BasicPower {
public:
    bool canBeUsed() const override;
    bool execute(PieceView*) override;
    void aim() override;
    void follow() override;
    bool isAimed() const override { return picks[0].tile && picks[1].tile; }
    void cancel() override;

    void createBlack();  // darkens all but the board, for as long as the power is chosen

private:
    struct Pick {
        Ref<MobilePieceView> tile;
        Ref<Image> marker;
        void drop();
    };
    void onTouch(const Touch& touch);
    Pick& nextPick();
    static bool canMove(const PieceView* piece);

    std::array<Pick, 2> picks;
    Ref<DisplayObject> black;
    bool movesSecond = false;  // with both chosen, the next tap moves one of them, in turn
};
