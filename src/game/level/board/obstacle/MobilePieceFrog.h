#pragma once
#include "game/level/rules/Cell.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/time/Moment.h"

// The picture of a frog, in the board's own coordinates. It fades in where it is made.
class MobilePieceFrog : public DisplayObject {
public:
    explicit MobilePieceFrog(Cell grid) : from(grid), to(grid) { touchable = false; }

    // It ducks, leaps and settles, all in two seconds.
    void move(Cell grid);

    Rect contents() const override { return {}; }

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    Cell from, to;
    const Moment appears = Moment::now();
    Moment moves, lands;
};
