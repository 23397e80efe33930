/*
 * Puts a guest into a test group with joinGroup() and checks what the group changes: moves, end
 * bonus, prices for going on, or the wait for a life. The group is joined before the level or the
 * player's data is loaded, as the checks look at what that load yields.
 */
#include <gtest/gtest.h>

#include "game/level/board/LevelView.h"
#include "game/level/result/LevelResultContinueData.h"
#include "harness/TestGroup.h"
#include "tests/support/Road.h"

using namespace road;

TEST(TestGroups, GiveBeginnersMoreMoves) {
    struct {
        int maxLevel;
        const char* group;
        int more;
    } const cases[] = {{3, "A", 3}, {3, "C", 3}, {7, "A", 3}, {7, "B", 0}, {7, "C", 0}};
    for (const auto& row : cases) {
        Guest(row.maxLevel).play([&] {
            // Read before the group is joined, so only the group can explain the difference.
            const int usual = levels().loadLevel("3")->challengeValue;
            joinGroup(ABKey::FTUX_2_TO_10, row.group);
            EXPECT_EQ(levels().loadLevel("3")->challengeValue, usual + row.more) << row.maxLevel << row.group;
        });
    }
}

TEST(TestGroups, GiveNoBonusForEndlessMoves) {
    Guest(3).play([] {
        joinGroup(ABKey::FTUX_2_TO_10, "B");
        start("3");
        const auto level = levels().currLevelModel;
        EXPECT_EQ(level->challengeCurrentValue, 99);
        win(1000);
        waitForResult();
        // The 99 moves add nothing to the 1000 points of the win.
        EXPECT_EQ(level->currentPoints, 1000);
    });
}

TEST(TestGroups, HaveTheirOwnPricesForGoingOn) {
    Guest(7).play([] {
        joinGroup("continue_prices", "G");
        UserDataController::getInstance().changeCoinsAmount(5000, {});
        start("7");
        // The price climbs to 800 and stays there. The four add up to 2600, which the 5000 coins
        // cover.
        for (const int price : {400, 600, 800, 800}) {
            const int before = player().coins;
            lose();
            press("$continue");
            Steps::advance(2);
            EXPECT_EQ(before - player().coins, price);
        }
    });
}

TEST(TestGroups, HaveTheirOwnWaitForALife) {
    Guest(7).play([] {
        joinGroup("life_recharge_time", "B");
        player().deserialize(Value::Object{{"hearts", 2}});
        EXPECT_EQ(player().hearts.rechargeTime, 600);
    });
}
