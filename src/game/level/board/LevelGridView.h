#pragma once
#include <vector>

#include "runtime/display/Image.h"

class LevelModel;

// What stands still on a board: a chequered ground in a frame of wood that follows its outline, and arrows at the exits for hats.
class LevelGridView : public Owner {
public:
    void refreshHoleIndex();  // the arrows, above all others

protected:
    // A picture of ground and frame. Its corner is that of the board's first row and column, and a border of a quarter of a tile.
    static Ref<Texture> draw(const LevelModel& level);

    // The arrows bob on the front layer, over a board with its corner there; they go so far to the right when it leaves.
    void refreshHole(const LevelModel& level, Point corner);
    void hideHole(double way);
    void destroyHole();

private:
    std::vector<Ref<Image>> vHoleImage;
};
