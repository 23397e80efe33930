#pragma once
#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "runtime/display/DisplayObject.h"

class LevelView;

// A layer of the board, painted from what the board is at that moment: there is nothing to keep in step.
class BoardLayer : public DisplayObject {
public:
    using Paint = void (*)(const LevelView& view, const Brush& brush);
    BoardLayer(const LevelView& view, Paint paintLayer) : view(view), paintLayer(paintLayer) { touchable = false; }

    Rect contents() const override { return {}; }

    // Below the tiles: moss.
    static void paintGround(const LevelView& view, const Brush& brush);
    // Above them, what belongs to the cells: conveyors, ice, portals, machines.
    static void paintCover(const LevelView& view, const Brush& brush);

    // The middle of a tile with its corner there, in the units of the art.
    static Point middleAt(Point corner);

protected:
    void paint(Painter& painter, const Look& look) const override { paintLayer(view, Brush{painter, look}.scaled(LevelMaker::SCALE_PCT)); }

private:
    const LevelView& view;
    const Paint paintLayer;
};
