/*
 * Brings the game to places where something is sold: the map's button for a pack, the window
 * behind it, and the way through Play with an unpaid booster. Each exhibit starts the game through
 * startAsCustomer, with a test server connected, and then changes the state that it needs. The two
 * pack exhibits share raiseOffer, which picks the pack by the flags of PackUtil.
 */
#include "base/config/PackUtil.h"
#include "base/player/UserDataController.h"
#include "game/booster/BoosterController.h"
#include "game/level/flow/LevelController.h"
#include "harness/Finger.h"
#include "harness/TestServer.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/store/pack/MobileStoreStarterPackButton.h"
#include "meta/store/sales/SalesController.h"
#include "runtime/display/Stage.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

constexpr double DAY = 86400 * 1000;

// With a store to buy from.
TestServer& startAsCustomer() {
    static TestServer server;
    server.connect();
    startGame(37);
    return server;
}

void raiseOffer(const std::string& name) {
    // The date is set before the game starts, so that the start already runs on that day.
    if (name == "valentines") Steps::setDate(LocalTime{.year = LocalTime::now().year, .month = 1, .day = 10, .hours = 10}.date());
    if (name == "spring") Steps::setDate(LocalTime{.year = LocalTime::now().year, .month = 3, .day = 10, .hours = 10}.date());
    auto& server = startAsCustomer();
    // Every flag is written, so at most one is true; for starter all four are false.
    PackUtil::isSuperPack = name == "super";
    PackUtil::isChampionsPack = name == "champions";
    PackUtil::isValentines = name == "valentines";
    PackUtil::isSale = name == "spring";
    if (PackUtil::isSale) {
        const Value::Object sale = {{"id", name}, {"end", Steps::date().milliseconds + 4 * DAY}};
        // The reply has to be in place before init can ask for it.
        server.faults.replies["Sales/get_active"] = Value::Object{{"sales", Value::List(1, sale)}};
        PackUtil::event = name;
        SalesController::getInstance().init();
        Steps::advance(1);
    }
    // The button on the map dates from before the flags were set, so a new one takes its place.
    MobileMapScreen::starterPack->destroy();
    MobileMapScreen::starterPack = make<MobileStoreStarterPackButton>();
}

}

static const Exhibit offer("offer:NAME", "the map's button for a pack: starter, super, champions, valentines, spring",
                           [](const std::string& name) {
                               raiseOffer(name);
                               return Stage::get().area;
                           });

static const Exhibit pack(
    "pack:NAME", "the window of such a pack, where it can be bought",
    [](const std::string& name) {
        raiseOffer(name);
        press("packButton");
        return Stage::get().area;
    },
    2);

static const Exhibit boosters(
    "boosters", "after Play with a booster that the player can't pay",
    [](const std::string&) {
        startAsCustomer();
        LevelController::getInstance().showDetail("36");
        Steps::advance(2);
        press("$booster_button_1");
        // The booster is chosen first; then its stock is brought to 0 and 900 coins are taken, so
        // that the want shows at Play.
        auto& moves = *BoosterController::getInstance().model.getBoosterByName("extra_moves");
        moves.changeAmount(-moves.amount());
        UserDataController::getInstance().changeCoinsAmount(-900);
        Steps::advance(0.1);
        press("$play");
        Steps::advance(2.3);
        press("$close");  // of the store
        return Stage::get().area;
    },
    0.6);
