#pragma once
#include "game/power/BasicPower.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

class MobilePieceView;

// Aims the hammer or the wand: a frame around a tile, and an arrow above it. It goes where that tile falls, or to another at the player's
// tap, and the tool strikes what it shows.
class MobilePowerAsset : public Owner {
public:
    explicit MobilePowerAsset(std::string_view power);
    void build();
    void follow();           // each frame
    bool hasTarget() const;  // a board may have no tile for it, and something else may take the one that it had
    void execute();          // the tool strikes
    void destroy();

private:
    void onTouch(const Touch& touch);
    void aimAt(PieceView* tile);
    void unmark();
    void touchTile(PieceView* tile);
    PieceView* findStart() const;
    bool canAimAt(const PieceView& piece) const;
    void strike();

    const bool isWand;
    const Ref<Container> sprite = make<Container>();
    Ref<MobilePieceView> target;
    Ref<MobilePieceView> touched;  // by the finger
    Point finger;                  // where it was then
    Ref<Image> frame, arrow;
    bool hasStruck = false;
};
