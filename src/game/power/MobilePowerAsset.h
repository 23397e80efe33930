#pragma once
#include "game/level/rules/Cell.h"
#include "game/power/BasicPower.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

class MobilePieceView;

// Aims the hammer or the wand: a frame around a tile, which follows the player's taps, and an arrow above it.
class MobilePowerAsset : public Owner {
public:
    explicit MobilePowerAsset(std::string_view power);
    void build();
    void execute();                                              // the tool strikes
    void refresh();                                              // tiles may have moved under it
    bool hasTarget() const { return pointToActive != NOWHERE; }  // a board may have no tile for it
    void destroy();

private:
    void onTouch(const Touch& touch);
    void moveTo(Cell cell);
    void mark(PieceView* tile);
    void whiten(PieceView* tile);
    PieceView* findStart() const;
    bool canAimAt(const PieceView& piece) const;
    void strike();

    const bool isWand;
    const Ref<Container> sprite = make<Container>();
    Cell pointToActive = NOWHERE;
    Ref<PieceView> piece;          // the tile there
    Ref<MobilePieceView> touched;  // under the finger
    Ref<Image> frame, arrow;
    bool hasStruck = false;
};
