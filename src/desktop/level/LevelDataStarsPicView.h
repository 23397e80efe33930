#pragma once
#include <string>

#include "runtime/core/Owner.h"

class Clip;
struct RankingItemModel;

// A friend's picture on the star bar, where that friend's points would fill it to. It fades when the player has more.
class LevelDataStarsPicView : public Owner {
public:
    LevelDataStarsPicView(Clip& bar, const RankingItemModel& row, double x);
    void build();
    void destroy();

    void check(int playerPoints);

    const Ref<Clip> content;

private:
    const std::string url;
    const int points;
    bool isPassed = false;
};
