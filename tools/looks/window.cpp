#include "app/MainAndroid.h"
#include "data/SharedObjectIDUtil.h"
#include "data/SharedObjectPersist.h"
#include "data/States.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tests/support/Windows.h"
#include "tools/looks/Exhibit.h"

static const Exhibit window(
    "window:NAME", "a window over the map, such as window:quit; window:all lists them",
    [](const std::string& name) {
        SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
        States::setData(States::USER_DATA_MAX_LEVEL, 37);
        static const auto game = make<MainAndroid>();
        Steps::advance(3);
        std::string names;
        for (const auto& each : allWindows()) {
            if (each.name == name) {
                static const auto open = each.open();
                return Stage::get().area;
            }
            names += " " + each.name;
        }
        throw std::runtime_error("The windows:" + names);
    },
    4);
