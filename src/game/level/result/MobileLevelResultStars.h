#pragma once
#include <vector>

#include "runtime/display/Image.h"

class Container;
class LevelModel;

// The stars of a won level, over the result: one after the other they fly into their holes. Gold rises from those that the player never had
// here before.
class MobileLevelResultStars : public Owner {
public:
    MobileLevelResultStars(const Ref<Container>& window, const LevelModel& level, double scale);
    void build();
    void destroy();

private:
    void addStar(int order);
    void onLanded(int order);

    const Ref<Container> sprite = make<Container>();
    const double scale;
    const int amount, initialStars;
    std::vector<Ref<Image>> stars;
};
