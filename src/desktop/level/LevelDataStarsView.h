#pragma once
#include <vector>

#include "runtime/core/Owner.h"

class Clip;
class Container;
class LevelDataStarsPicView;
class RankingModel;
class UserInterfaceDescription;

// A bar that fills with the points, and on it three stars, each of which tells under the mouse what it takes.
class LevelDataStarsView : public Owner {
public:
    LevelDataStarsView(Container& parent, const std::vector<int>& starPoints, double y);
    void destroy();

    void refreshMaskScale(double share);  // of the bar

    // Marks the first and the last friend of the level's ranking.
    void createPics(const RankingModel& ranking);
    void checkPics(int points) const;

    const Ref<Clip> content;
    int amount = 0;  // stars that are lit
    std::vector<Ref<LevelDataStarsPicView>> pics;

private:
    void lightStars();

    const std::vector<int> starPoints;
    std::vector<Ref<UserInterfaceDescription>> descriptions;
};
