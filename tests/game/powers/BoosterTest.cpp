/*
 * Starts small levels with boosters switched on and checks what they add to the board and when
 * they are paid for. Some tests set isActive on the shared model and then build a Play, whose
 * booster acts once simulated time has advanced. Others tap through the level's window, as a
 * player would. Amounts, coins and the active flags live in singletons, so a value set before a
 * level is built is what that level finds.
 */
#include <gtest/gtest.h>

#include "base/player/BoosterNames.h"
#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"
#include "engine/time/TimerObject.h"
#include "game/booster/BoosterController.h"
#include "harness/Finger.h"
#include "harness/Play.h"
#include "tests/support/Guest.h"

namespace {

// Hands out the controller's own model by reference, so a flag or amount changed here is what the
// game reads next.
BoostersModel& boosters() { return BoosterController::getInstance().model; }

// Looks at the tiles now on the board, so the answer depends on how far time has been advanced.
// The cast is there because count_if yields a wider signed type than the int the tests compare
// with.
int count(const Play& play, PieceModel::Color color) {
    const auto& pieces = play.view().levelPieces->vPieces();
    return int(std::count_if(pieces.begin(), pieces.end(), [&](auto& piece) { return piece->color == color; }));
}

}

TEST(Boosters, GiveWhatWasChosenOnceTheBoardStands) {
    UserDataController::getInstance().model.maxLevel = 300;
    struct {
        std::string_view name;
        // The expected values after the booster has acted. Eight moves are what the level gives,
        // so 11 means three were added. A bomb of 0 stands for a board without one.
        int moves, blue, green, bomb;
    } const cases[] = {
        {BoosterNames::EXTRA_MOVES, 11, 0, 0, 9},
        {BoosterNames::EXTRA_BOMB_MOVES, 8, 0, 0, 12},
        {BoosterNames::EXTRA_BLUE_PIECES, 8, 3, 0, 0},
        {BoosterNames::EXTRA_GREEN_PIECES, 8, 0, 3, 0},
    };
    for (const auto& [name, moves, blue, green, bomb] : cases) {
        SCOPED_TRACE(name);
        auto& booster = *boosters().getBoosterByName(name);
        booster.isActive = true;
        const int before = booster.amount();
        // A bomb value other than 0 picks the board whose last tile in the top row is a bomb of 9,
        // at column 3, row 0.
        const Play play(bomb ? "D O G n9\nC A T S" : "D O G S\nC A T S");
        Steps::advance(5);
        EXPECT_EQ(play.level().challengeCurrentValue, moves);
        EXPECT_EQ(count(play, PieceModel::Color::blue), blue);
        EXPECT_EQ(count(play, PieceModel::Color::green), green);
        if (bomb) {
            // Without the bomb booster the cell's 9 reads 8. With it the case says 12, so the tile
            // must read 11, three more.
            EXPECT_EQ(play.at(3, 0)->timerBomb, bomb - 1) << "as its cell says, less one";
        }
        // The booster and the inventory item of the same name must agree that exactly one was
        // used.
        EXPECT_EQ(booster.amount(), before - 1);
        EXPECT_EQ(InventoryController::getInstance().model.getItemById(name)->quantity, before - 1);
        // The model outlives the Play, so a flag left on would give the next case two boosters at
        // once.
        booster.isActive = false;
    }
}

// No time is advanced here, so what is checked is the work of isBoosterOk alone: it answers
// whether the active boosters can be had and buys what is lacking.
TEST(Boosters, ArePaidBeforeTheLevelBegins) {
    auto& player = UserDataController::getInstance().model;
    player.maxLevel = 300;
    const Play play("D O G S\nC A T S");
    auto& moves = *boosters().getBoosterByName(BoosterNames::EXTRA_MOVES);
    moves.isActive = true;
    player.coins = 449;
    EXPECT_TRUE(boosters().isBoosterOk(play.level())) << "the player has some";
    // changeAmount is relative, so taking away the amount itself leaves zero and forces the
    // purchase.
    moves.changeAmount(-moves.amount());
    EXPECT_FALSE(boosters().isBoosterOk(play.level()));
    player.coins = 450;
    EXPECT_TRUE(boosters().isBoosterOk(play.level()));
    // One booster costs 450: at 449 the answer is no, at 450 the coins drop to 0 and the amount
    // rises from 0 to 1.
    EXPECT_EQ(player.coins, 0);
    EXPECT_EQ(moves.amount(), 1);
}

TEST(Boosters, AreKeptWhenTheLevelEndsBeforeTheyAct) {
    UserDataController::getInstance().model.maxLevel = 300;
    auto& moves = *boosters().getBoosterByName(BoosterNames::EXTRA_MOVES);
    moves.isActive = true;
    const Play play("D O G S\nC A T S");
    // Two seconds are too few for the booster to have acted, so quitting now must leave it
    // unspent.
    Steps::advance(2);
    play.level().quitLevel = true;
    play.controller.continueGame(false);
    // Runs on past the moment at which the booster would have acted, to show that nothing is taken
    // late. Three is the amount the player began with.
    Steps::advance(5);
    EXPECT_EQ(moves.amount(), 3);
}

TEST(Boosters, AddTimeAndMakeDoWithFewTiles) {
    UserDataController::getInstance().model.maxLevel = 300;
    for (const auto name : {BoosterNames::EXTRA_TIME, BoosterNames::EXTRA_BLUE_PIECES}) boosters().getBoosterByName(name)->isActive = true;
    // Only D and C are plain letters here, so a booster that otherwise makes three blue tiles has
    // to stop at two.
    const Play play("D b b\nC b b", {{"challenge_type", "time"}, {"challenge_value", 60}});
    Steps::advance(4);
    EXPECT_EQ(count(play, PieceModel::Color::blue), 2);
    ASSERT_TRUE(play.controller.timerObject);
    // The level gives 60 seconds, yet the clock must stand between 78 and 80 after four seconds of
    // play, so time was really added.
    EXPECT_NEAR(play.controller.timerObject->current, 79, 1);
}

TEST(Boosters, AreBoughtWithATapAndKeptUntilTheyHaveActed) {
    const Guest guest(23);
    Device::network = true;
    auto& levels = LevelController::getInstance();
    auto& player = UserDataController::getInstance();
    // A lookup instead of a stored reference, so that both sessions below ask the model afresh.
    const auto moves = [] { return boosters().getBoosterByName(BoosterNames::EXTRA_MOVES); };
    // Hides the harness function of the same name and calls it through "::" after two seconds,
    // which gives windows time to open or close.
    const auto press = [](std::string_view button) {
        Steps::advance(2);
        ::press(button);
    };
    guest.play([&] {
        moves()->changeAmount(-3);
        // The change is relative, so the difference brings the purse to exactly 449, one short of
        // the price.
        player.changeCoinsAmount(449 - player.model.coins);
        levels.showDetail("3");
        press("$booster_button_1");
        EXPECT_FALSE(moves()->isActive) << "too little gold";
        EXPECT_FALSE(findButton("$booster_button_2")) << "locked";
        press("$close");  // of the store
        // 449 and 51 make 500, enough for one booster with 50 left over.
        player.changeCoinsAmount(51);
        Steps::advance(5);
        press("$booster_button_1");
        EXPECT_TRUE(moves()->isActive);
        press("$play");
        ASSERT_TRUE(wait([&] { return levels.view != nullptr; }));
        // Long enough for the level to stand but too short for the booster to act, so the session
        // breaks off with the booster bought and unspent.
        Steps::advance(3);
        pullThePlug();
    });
    guest.play([&] {
        // The second session finds 500 less 450 in coins and the one booster bought, which shows
        // that the purchase was kept.
        EXPECT_EQ(player.model.coins, 50);
        ASSERT_EQ(moves()->amount(), 1);
        levels.showDetail("3");
        press("$booster_button_1");
        press("$play");
        ASSERT_TRUE(wait([&] { return levels.view != nullptr; }));
        Steps::advance(5);
        EXPECT_EQ(levels.currLevelModel->challengeCurrentValue, levels.currLevelModel->challengeValue + 3);
        // The stored booster is used up now, and the unchanged 50 coins show that it wasn't bought
        // twice.
        EXPECT_EQ(moves()->amount(), 0);
        EXPECT_EQ(player.model.coins, 50);
    });
}

TEST(Boosters, CanStandOutAboveTheirWindow) {
    Guest(60).play([] {
        LevelController::getInstance().showDetail("3");
        Steps::advance(2);
        // A reference to the live list, so its size follows what highlight adds and what closing
        // the window removes.
        const auto& top = Stage::get().classic->children();
        const size_t before = top.size();
        BoosterController::getInstance().highlight();
        ASSERT_EQ(top.size(), before + 3);
        // The child added last lies over the third button, give or take 8 in either direction.
        EXPECT_NEAR(middleOf(*top.back()).x, middleOf(*findButton("$booster_button_3")).x, 8);
        EXPECT_NEAR(middleOf(*top.back()).y, middleOf(*findButton("$booster_button_3")).y, 8);

        EXPECT_FALSE(boosters().isAnyBoosterActive());
        press("$booster_button_3");
        EXPECT_TRUE(boosters().isAnyBoosterActive());
        press("$close");
        Steps::advance(2);
        EXPECT_EQ(top.size(), before);
        EXPECT_FALSE(boosters().isAnyBoosterActive()) << "whoever closes the window has changed his mind";
    });
}
