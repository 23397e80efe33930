#pragma once
#include "base/player/InventoryController.h"
#include "harness/Shopper.h"
#include "harness/TestServer.h"
#include "meta/store/StoreController.h"
#include "meta/ui/Popup.h"
#include "standin/BillingStandIn.h"
#include "standin/SystemSheet.h"
#include "tests/support/Road.h"

// Connected before any game starts, so that none talks to the server of a test's earlier case.
struct Connection {
    Connection() {
        useSmallScreen();
        server.connect();
    }

    TestServer server;
};

// A guest whose phone has a store, and a server to validate what is bought there.
struct Customer : Connection, Guest {
    explicit Customer(int level) : Guest(level) { Device::network = true; }
};

inline StoreController& store() { return StoreController::getInstance(); }
inline int gold() { return road::player().coins; }
inline void setGold(int amount) { UserDataController::getInstance().changeCoinsAmount(amount - gold()); }

// "3 3 3": shuffles, wands, hammers.
inline std::string powers() {
    const auto& inventory = InventoryController::getInstance();
    return Text::join(inventory.getAvailable("power_suffle"), " ", inventory.getAvailable("magic_piece"), " ",
                      inventory.getAvailable("power_hammer"));
}

// No window, no indicator, no lock.
inline bool isFree() { return !Popup::isAnyOpen() && Stage::get().classic->children().empty() && MobileMapScreen::isEnable; }

inline void buyFromTheStore(const std::string& tile) {
    store().loadAndShow();
    Shopper::buy(tile);
}
inline void closeTheStore() {
    press("$close");
    Steps::advance(1);
}
// Through a level and back.
inline void enterTheMapAgain() {
    road::start("7");
    road::quit();
    road::waitForResult();
    press("LevelResultClose.png");
    ASSERT_TRUE(reach(Screen::MAP));
    Steps::advance(2);
}
