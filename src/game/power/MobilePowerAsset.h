#pragma once
#include "game/power/BasicPower.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

// Aims the hammer or the wand: a frame around a tile, which follows the player's taps, and an arrow above it.
class MobilePowerAsset : public Owner {
public:
    explicit MobilePowerAsset(std::string_view power);
    void build();
    void execute();  // the tool strikes
    void destroy();

private:
    void onTouch(const Touch& touch);
    void moveTo(PieceView& piece);
    void mark(bool isOn);
    PieceView* findStart() const;
    bool canAimAt(const PieceView& piece) const;
    void strike();

    const bool isWand;
    const Ref<Container> sprite = make<Container>();
    Ref<PieceView> piece;  // the one it marks
    Ref<Image> frame, arrow;
    bool isStriking = false, hasStruck = false;
};
