#pragma once
#include "runtime/display/Image.h"

// A hand that goes from tile to tile, again and again.
class TutorialHand : public Owner {
public:
    explicit TutorialHand(std::vector<Point> way);  // the middles of the tiles
    void build();
    void destroy();

private:
    std::vector<Point> way;
    const Ref<Image> picture;
};
