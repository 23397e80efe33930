/*
 * Checks the daily wheel in three layers: the motion that ends on a drawn item, the odds of the
 * draw, and the spins as a player makes them on the map. Tests of whole spins usually rig the draw
 * first, so that the gold and items afterwards can be foretold. Spins are then checked against the
 * price, the store, the server's account and a game that is killed halfway.
 */
#include "base/config/ABTestController.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "harness/Shopper.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "meta/reward/dailyspin/WheelMotion.h"
#include "meta/store/StoreController.h"
#include "tests/meta/store/Offers.h"

namespace {

DailySpinController& wheel() { return DailySpinController::getInstance(); }

// Only that entry can be drawn.
void rig(size_t entry) {
    for (auto& prize : DailySpinController::prizes) prize.winPercentage = 0;
    DailySpinController::prizes[entry].winPercentage = 100;
}

class Wheel : public Offers {
protected:
    void enterMapInGroup(const char* group, int level = 6) {
        // The reply must be in place before init asks for the groups, and the second after it lets
        // the answer arrive before the map is built.
        server.faults.replies["AbTest/list"] =
            Value::Object{{"tests", Value::List(1, Value::Object{{"id", "daily_spin"}, {"group", group}})}};
        ABTestController::getInstance().init({});
        Steps::advance(1);
        road::player().maxLevel = road::player().prevLevel = level;
        MapController::getInstance().reset();
        Steps::advance(2.5);
    }

    // Until the prize window stands; the map is locked all the way.
    static void spin() {
        press("$button");
        Device::onBackKey.call();
        // Also ends when the map is unlocked, so a back key that wrongly closes the wheel fails at
        // the next line instead of after the whole wait.
        ASSERT_TRUE(wait([] { return MobileMapScreen::isEnable || findButton("$collect"); }));
        ASSERT_FALSE(MobileMapScreen::isEnable);
        Steps::advance(1);
    }
};

}

TEST(WheelMotion, EndsWithThePointerOverTheDrawnItem) {
    for (int entry = 0; entry < WheelMotion::ITEMS; entry++) {
        for (int place = 0; place < 82; place++) {
            SCOPED_TRACE(Text::join("entry ", entry, " at ", place / 2.0));
            // The half keeps each sample in the middle of its step: the values run from 0.00025 to
            // 0.04075, while the trace shows them in thousandths from 0 to 40.5.
            WheelMotion motion(entry, (place + 0.5) / 2000);
            int frames = 0, clicks = 0;
            for (; motion.animState == WheelMotion::spinning; frames++) clicks += motion.advance();
            EXPECT_EQ(frames, 176);
            EXPECT_GT(clicks, 37) << "every other frame of the flicker, and then the pegs";
            // The bound of 300 frames ends the loop if the wheel never settles.
            for (; motion.animState != WheelMotion::ending && frames < 300; frames++) motion.advance();
            EXPECT_EQ(motion.animState, WheelMotion::ending);
            EXPECT_EQ(motion.pointer, 0);
            // Each item covers 45 degrees, so the pointer is over the right one within 22.5 to
            // either side. For entry 3 an angle of 240 gives 240 + 135 = 375, which is 15 off the
            // middle.
            EXPECT_LT(std::abs(std::remainder(motion.angle() + 45 * entry, 360)), 22.5);
        }
    }
}

TEST(WheelDraw, FavoursTheEarlyEntries) {
    constexpr int DRAWS = 100'000;
    constexpr double PERCENT[] = {41.10, 6.16, 29.28, 4.39, 8.35, 3.76, 3.57, 3.39};
    std::array<int, WheelMotion::ITEMS> counts{};
    for (int i = 0; i < DRAWS; i++) counts.at(size_t(DailySpinController::draw()))++;
    // At 41.10 percent the standard deviation over 100'000 draws is about 0.16 points, so a
    // tolerance of 0.8 leaves chance about five of them.
    for (size_t entry = 0; entry < counts.size(); entry++) EXPECT_NEAR(100.0 * counts[entry] / DRAWS, PERCENT[entry], 0.8) << entry;
}

TEST_F(Wheel, IsFreeOnceADayAndThenCostsGold) {
    play("Ana", [&] {
        enterMapInGroup("B", 5);
        ASSERT_FALSE(Popup::isAnyOpen());
        enterMapInGroup("B");
        rig(6);
        spin();
        // The first spin is free, and its 1000 gold is not shown before it is collected. The
        // second press must not pay again.
        EXPECT_EQ(gold(), 1000);
        press("$collect");
        press("$collect");
        EXPECT_EQ(gold(), 2000);
        ASSERT_FALSE(wait([] { return MobileMapScreen::isEnable; }, 2));

        rig(5);
        spin();
        // The second spin of the day costs 500, taken from the 2000.
        EXPECT_EQ(gold(), 1500);
        pressAndWait("$collect");
        EXPECT_EQ(InventoryController::getInstance().getAvailable(PowerNames::HAMMER), 4);
        pressAndWait("$close");
        EXPECT_TRUE(isFree());
    });
    EXPECT_EQ(server.account("Ana").gold(), 1500);
    EXPECT_EQ(server.account("Ana").itemCount(PowerNames::HAMMER), 4);
    play("Ana", [&] {
        enterMapInGroup("B");
        EXPECT_FALSE(findButton("$button"));
        Steps::jumpDate(25 * 3600e3);
        enterMapInGroup("B");
        EXPECT_TRUE(findButton("$button"));
    });
}

TEST_F(Wheel, SendsWhoeverIsShortOfGoldToTheStoreAndStaysOpen) {
    play("Ana", [&] {
        setGold(499);
        // One spin counts as made, so the next one has its price, and 499 is one short of it.
        wheel().spinCount = 1;
        wheel().init();
        Steps::advance(1);
        pressAndWait("$button");
        EXPECT_EQ(wheel().spinCount, 1);
        Shopper::buy("600");
        EXPECT_EQ(gold(), 1099);
        rig(0);
        spin();
        pressAndWait("$collect");
        EXPECT_EQ(gold(), 1099 - 500 + 25);
    });
}

TEST_F(Wheel, PaysAPrizeOnceThatAKillHasKeptFromThePlayer) {
    play("Ana", [&] {
        wheel().spinCount = 1;
        wheel().init();
        Steps::advance(1);
        rig(4);
        press("$button");
        // The game dies while the wheel still turns, when the 500 are paid but the prize has not
        // been shown.
        Steps::advance(1);
        pullThePlug();
    });
    // The first start makes up for the prize, and the second proves that it is not paid again.
    for (int start = 0; start < 2; start++) play("Ana", [] { EXPECT_EQ(gold(), 1000 - 500 + 100); });
    EXPECT_EQ(server.account("Ana").gold(), 600);
}

TEST(GuestsWheel, IsNotFreeAgainAfterARestart) {
    const Guest guest(5);
    guest.play([] {
        ASSERT_TRUE(wheel().isDue());
        wheel().spin();
        Steps::advance(0.1);
    });
    guest.play([] { EXPECT_FALSE(wheel().isDue()); });
}
