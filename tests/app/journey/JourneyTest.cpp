/*
 * Plays the game by touches through repeated starts on one storage folder and compares what each
 * start finds with what the one before it noted. belongings() puts level, gold, stars and items
 * into one text, which is handed on as JSON in a note, beside the number of lives. A second test
 * plays on without gold, with and without a store.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/player/BoosterNames.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "game/level/result/Coins.h"
#include "harness/Traveller.h"
#include "runtime/value/Json.h"
#include "tests/meta/store/Customer.h"

namespace {

UserDataModel& player() { return UserDataController::getInstance().model; }

// All that the player has earned.
std::string belongings() {
    // Gold still owed counts as earned, so the text stays the same whether or not it has been paid
    // out when the plug is pulled.
    const int owed = Ledger::getOwed(Coins::OWED).value_or(Prize()).gold;
    auto all = Text::join("level ", player().maxLevel, ", gold ", player().coins + owed, ", stars ");
    for (int level = 1; level <= player().maxLevel; level++) all += States::getData(Text::join(States::LEVEL_STARS, level)).toText();
    // Sorted, so that the order within the inventory does not matter.
    std::set<std::string> items;
    for (const auto& item : InventoryController::getInstance().model.vItem) items.insert(Text::join(", ", item->quantity, " ", item->id));
    for (const auto& item : items) all += item;
    return all;
}

}

// The plug is pulled three levels on each time, at ever another point of the way: in a window, a lesson, a level, its result.
TEST(Journey, LeadsFromTheFirstStartToLevel30AndLosesNothingInTenRestarts) {
    const StorageFolder folder;
    const auto note = folder.path / "note";
    Device::network = false;
    for (int start = 0; start <= 10; start++) {
        SCOPED_TRACE(start);
        act(folder, [&] {
            ASSERT_TRUE(reach(start == 0 ? Screen::GAME : Screen::MAP));
            if (start > 0) {
                const auto before = Json::read(Files::read(note).value());
                EXPECT_EQ(belongings(), before["belongings"].toText());
                // Lives come back with time, so there may be more than were noted.
                EXPECT_GE(player().hearts.amount, before["lives"].toInt());
            }
            Traveller traveller(Robot::middle);
            // The targets are 2, 5, 8 and so on up to 29 for start 9, then 31, by which level 30
            // is done.
            traveller.travelTo(start < 10 ? 2 + 3 * start : 31);
            // Start 4, for example, goes on by 4 touches and 2.8 seconds.
            for (int touches = 0; touches < start; touches++) traveller.goOn();
            Steps::advance(0.7 * start);
            Files::write(note, Json::write(Value::Object{{"belongings", belongings()}, {"lives", player().hearts.amount}}));
            pullThePlug();
        });
    }
}

TEST(Journey, GoesOnWithoutABoosterWhereTheGoldIsMissing) {
    for (const bool hasStore : {false, true}) {
        SCOPED_TRACE(hasStore);
        const Customer guest(23);
        Device::network = hasStore;
        guest.play([] {
            InventoryController::getInstance().model.getItemById(BoosterNames::EXTRA_MOVES)->setQuantity(0);
            setGold(0);
            Traveller traveller(Robot::strong);
            traveller.takesBoosters = true;
            traveller.travelTo(24);
            EXPECT_LT(gold(), 100) << "nothing but stars has brought any";
        });
    }
}
