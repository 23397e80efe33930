/*
 * Uses the powers on small boards, from the tap on a power's item through the taps on pieces to
 * the confirmation, and compares the board, the stock and the gold afterwards. Each test lays out
 * its board with Play and reaches the powers through the shared controllers, so quantities, coins
 * and the player's level are set before a power is chosen. Aiming is the state in between: it
 * starts with the choice and ends when the power is confirmed or cancelled.
 */
#include <gtest/gtest.h>

#include "data/UserDataController.h"
#include "game/inventory/InventoryController.h"
#include "game/level/board/MobilePieceView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowerNames.h"
#include "game/power/PowersController.h"
#include "runtime/display/Stage.h"
#include "tests/board/Play.h"

namespace {

PowersController& powers() { return PowersController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }
int owned(std::string_view power) { return powers().model.getPowerByName(power)->amount(); }

// bounds() is taken in the parent's coordinates, so the parent turns the middle into a point on
// the stage. The object must therefore have a parent.
void tapOn(const DisplayObject& object) {
    const Rect area = object.bounds();
    const Point middle = object.parent()->toGlobal({area.x + area.width / 2, area.y + area.height / 2});
    Stage::get().touch(Touch::began, 0, middle);
    Stage::get().touch(Touch::ended, 0, middle);
    Steps::advance(0.5);
}

void choose(std::string_view power) { tapOn(*powers().view->getPowerItemViewByName(power)->container); }

// Also one in a box.
void tapOn(const Play& play, char letter) {
    // The first piece with the letter is taken, so a board needs different letters wherever a test
    // taps by letter.
    for (const auto& piece : play.view().levelPieces->vPieces()) {
        if (piece->letter == letter) return tapOn(*MobilePieceView::of(*piece).sprite);
    }
    FAIL() << letter;
}

// The long advance lets pieces fall and settle, so that the board's text can be compared right
// after it.
void confirm() {
    powers().confirm();
    Steps::advance(5);
}

}

TEST(Powers, ChangeTheBoardAndCostOneOrGold) {
    player().maxLevel = 100;
    constexpr const char* ROWS = "D O G S\nC A R T\nL M N|b P\nB F H K";
    // The letters in taps are tapped one after another, and left is the board expected afterwards,
    // where a small letter is a boxed one. The hammer on A lets O fall into its place, but on the
    // boxed N it only opens the box. The special piece on F takes L, M, B, F and H and opens the
    // box of N. With DKO the third tap drops D, so that K and O change places.
    struct {
        std::string_view power;
        const char *taps, *left;
        int cost;
    } const cases[] = {
        {PowerNames::HAMMER, "A", "D*GS\nCORT\nLMnP\nBFHK\n", 450},        {PowerNames::HAMMER, "N", "DOGS\nCART\nLMNP\nBFHK\n", 450},
        {PowerNames::SPECIAL_PIECE, "F", "***S\n**GT\nDORP\nCANK\n", 600}, {PowerNames::SWITCH, "DK", "KOGS\nCART\nLMnP\nBFHD\n", 300},
        {PowerNames::SWITCH, "DKO", "DKGS\nCART\nLMnP\nBFHO\n", 300},
    };
    for (const auto& [power, taps, left, cost] : cases) {
        SCOPED_TRACE(power);
        // With one in stock the power uses it up and the coins stay at 1000. With none it is paid
        // in gold, for example 1000 - 450 = 550 for the hammer. The stock is 0 at the end either
        // way.
        for (const int amount : {1, 0}) {
            const Play play(ROWS);
            InventoryController::getInstance().model.getItemById(power)->setQuantity(amount);
            player().coins = 1000;
            choose(power);
            ASSERT_TRUE(powers().isAiming());
            for (const char* letter = taps; *letter; letter++) tapOn(play, *letter);
            EXPECT_TRUE(play.view().vPiecesSelected.empty()) << "no word is begun meanwhile";
            confirm();
            EXPECT_EQ(play.text(), left);
            EXPECT_FALSE(powers().isAiming());
            EXPECT_EQ(owned(power), 0);
            EXPECT_EQ(player().coins, amount ? 1000 : 1000 - cost);
            EXPECT_EQ(play.level().challengeCurrentValue, 8) << "no move";
        }
    }
}

TEST(Powers, AreLetGoWithoutCost) {
    player().maxLevel = 100;
    const Play play("D O G\nC A bb\nL M N");
    const int before = owned(PowerNames::HAMMER);
    choose(PowerNames::HAMMER);
    EXPECT_TRUE(powers().cancelPowers());
    // The second call finds nothing to cancel and says so by returning false.
    EXPECT_FALSE(powers().cancelPowers());
    Steps::advance(1);
    play.drag("DOG");
    EXPECT_EQ(play.level().usedWords.size(), 1u) << "the board takes words again";
    Steps::advance(5);

    choose(PowerNames::SWITCH);
    play.tap('L');
    // A confirmation with a single piece chosen is ignored and the aiming goes on, so it still has
    // to be cancelled.
    powers().confirm();
    EXPECT_TRUE(powers().isAiming()) << "it takes two";
    powers().cancelPowers();
    EXPECT_EQ(owned(PowerNames::HAMMER), before);
}

TEST(Powers, ShuffleOnlyPlainLetters) {
    const Play play("D O G S A\nC s1|A R T E\nL M N|b P n9\nB m H K I\nE I O U A");
    InventoryController::getInstance().model.getItemById(PowerNames::SHUFFLE)->setQuantity(2);
    const auto letters = [&] {
        std::string all;
        for (const auto& piece : play.view().levelPieces->vPieces()) all += piece->letter;
        std::sort(all.begin(), all.end());
        return all;
    };
    const auto before = letters();
    // at() takes the column and then the row. These four cells hold the pieces written with a
    // marker or in small letters. Comparing pointers shows that the very same pieces stayed, not
    // just equal letters.
    const std::vector<PieceView*> fixed = {play.at(1, 1), play.at(2, 2), play.at(4, 2), play.at(1, 3)};
    // Shuffling needs no target and no confirmation: the choice alone carries it out and takes one
    // from the stock.
    choose(PowerNames::SHUFFLE);
    Steps::advance(3);
    EXPECT_EQ((std::vector<PieceView*>{play.at(1, 1), play.at(2, 2), play.at(4, 2), play.at(1, 3)}), fixed);
    EXPECT_EQ(letters().size(), before.size());
    EXPECT_FALSE(play.view().hasPiecesMoving());
    EXPECT_EQ(owned(PowerNames::SHUFFLE), 1);
    for (int i = 0; i < 25; i++) EXPECT_TRUE(play.at(i % 5, i / 5)) << i;
}

TEST(Powers, WaitForTheirLevelAndForGold) {
    player().maxLevel = 20;
    const Play play("D O G\nC A T\nL M N");
    // At level 20 the hammer's item has a button and the special piece's has none yet.
    EXPECT_TRUE(powers().view->getPowerItemViewByName(PowerNames::HAMMER)->button);
    EXPECT_FALSE(powers().view->getPowerItemViewByName(PowerNames::SPECIAL_PIECE)->button);
    InventoryController::getInstance().model.getItemById(PowerNames::HAMMER)->setQuantity(0);
    // One coin less than the 450 that the hammer costs, so the choice must neither start aiming
    // nor take any gold.
    player().coins = 449;
    choose(PowerNames::HAMMER);
    EXPECT_FALSE(powers().isAiming());
    EXPECT_EQ(player().coins, 449);
}
