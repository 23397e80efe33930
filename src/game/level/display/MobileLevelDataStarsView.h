#pragma once
#include <vector>

#include "game/level/display/LevelDataBar.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"

// How near the player is to the level's three stars: a bar that fills with the points, and on it the stars that it lights.
class MobileLevelDataStarsView : public Owner {
public:
    // The owl lies over the bar on every tenth level; its stars sound all the same.
    explicit MobileLevelDataStarsView(bool isBoss);
    void destroy();

    void refreshMaskScale(double share);  // of the bar

    const Ref<Container> sprite = make<Container>();
    double width() const { return frame->width(); }

private:
    void lightStars();
    void light(size_t star);

    const bool isBoss;
    const Ref<Image> frame;
    const Ref<LevelDataBar> bar;
    std::vector<Ref<Image>> stars;  // grey ones
    size_t total = 0;               // lit
};
