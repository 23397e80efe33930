#include "app/MainAndroid.h"
#include "data/SharedObjectIDUtil.h"
#include "data/SharedObjectPersist.h"
#include "data/States.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tools/looks/Exhibit.h"

// The whole game, started as a guest who has got so far, with one to three stars on each level before.
static const Exhibit map("map:LEVEL", "the map of a player who has got to this level", [](const std::string& detail) {
    const int level = std::max(std::atoi(detail.c_str()), 1);
    auto& store = SharedObjectPersist::getInstance();
    store.init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, level);
    for (int number = 1; number < level; number++)
        States::setData(Text::join(States::LEVEL_STARS, number), 1 + (number * 7 + number / 10) % 3);
    static const auto game = make<MainAndroid>();
    Steps::advance(3);
    return Stage::get().area;
});
