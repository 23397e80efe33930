/*
 * Chooses powers, aims them at tiles, confirms or cancels them, and compares the board's text, the
 * amounts owned and the coins with what each use should leave. A power goes through selection,
 * aiming and confirmation, and many tests disturb that path with falling tiles, frogs, conveyors,
 * a second finger or the end of the level. Payment has to match what really happened. Player data
 * and the powers' controller are singletons, so tests set level, coins and quantities themselves
 * where they matter. Time moves only through Steps::advance, which makes the exact moment of a
 * disturbance repeatable.
 */
#include <gtest/gtest.h>

#include "base/config/RankingGlobal.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/power/PowersLevel.h"
#include "game/power/RainbowPower.h"
#include "game/power/SwitchPower.h"
#include "game/tutorial/TutorialPowerButton.h"
#include "harness/Finger.h"
#include "harness/Play.h"
#include "harness/Screen.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"

namespace {

// The coloured A sits in the middle of the lower three rows. When it goes off those nine tiles
// vanish, and P Q R and D E F fall three rows, which gives tests a long fall to aim into.
constexpr const char* MANY_LETTERS = "P Q R\nD E F\nG H I\nC s1|A T\nM N O";
// 99 is far more than the 15 tiles of that board, so a blast can't win the level in the middle of
// a test.
const Value::Object LONG_LEVEL = {{"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 99}}}}};

PowersController& powers() { return PowersController::getInstance(); }
UserDataModel& player() { return UserDataController::getInstance().model; }
// Asks the power, while tests set the quantity on the inventory item, so this also relies on the
// two staying in step.
int owned(std::string_view power) { return powers().model.getPowerByName(power)->amount(); }

void tapOn(const DisplayObject& object) {
    const Rect area = object.bounds();
    // The bounds are in the parent's coordinates, so it's the parent that converts the middle to
    // the stage. With x 10 and width 40 the touch lands at 30.
    const Point middle = object.parent()->toGlobal({area.x + area.width / 2, area.y + area.height / 2});
    Stage::get().touch(Touch::began, 0, middle);
    Stage::get().touch(Touch::ended, 0, middle);
    Steps::advance(0.5);
}

// Goes through the bar as a finger does and lets half a second pass. Tests that need the power at
// once, with no time lost, call selectPower instead.
void choose(std::string_view power) { tapOn(*powers().view->getPowerItemViewByName(power)->container); }

// Also one in a box.
void tapOn(const Play& play, char letter) {
    for (const auto& piece : play.view().levelPieces->vPieces()) {
        // The first piece with that letter is taken, so boards used with this should hold the
        // letter once.
        if (piece->letter == letter) return tapOn(*MobilePieceView::of(*piece).sprite);
    }
    // Records the missing letter and leaves this function only; the calling test goes on.
    FAIL() << letter;
}

// Five seconds let the strike, the blasts and the falls finish, so the board can be read
// afterwards. Tests that need the moment right after the confirmation call the controller
// directly.
void confirm() {
    powers().confirm();
    Steps::advance(5);
}

}

// A lower-case letter in the text is one still in its box. Hammering A lets O drop into its place,
// while hammering N only opens the box. The wand on F clears what surrounds it, but the boxed N
// survives without its box and falls to the bottom row.
TEST(Powers, ChangeTheBoardAndCostOneOrGold) {
    player().maxLevel = 100;
    constexpr const char* ROWS = "D O G S\nC A R T\nL M N|b P\nB F H K";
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
        // With one owned, that one is spent and the coins stay. With none, the price is taken from
        // the 1000 coins. Both ways end with none owned.
        for (const int amount : {1, 0}) {
            const Play play(ROWS);
            InventoryController::getInstance().model.getItemById(power)->setQuantity(amount);
            player().coins = 1000;
            choose(power);
            ASSERT_TRUE(powers().isAiming());
            // Walks the taps up to the terminating zero, so their order is the order of aiming.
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

TEST(Powers, RainbowSetsOffEveryColouredTile) {
    player().maxLevel = 140;
    const Play play("s1|B 0 0 0 0\n0 0 0 0 s1|F\n0 0 0 0 0\nC A T 0 0",
                    {{"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 99}}}}});
    // Both are read before the power is chosen, as the checks below are about differences.
    const int before = owned(PowerNames::RAINBOW), moves = play.level().challengeCurrentValue;
    powers().selectPower(PowerNames::RAINBOW);
    Steps::advance(0.7);
    // Played 0.7 seconds after the rainbow was chosen, so it falls within the free time and the
    // moves must not change.
    play.play("CAT");
    EXPECT_EQ(play.text().find_first_of("BFCAT."), std::string::npos) << play.text();
    EXPECT_EQ(play.level().challengeCurrentValue, moves) << "a word within two seconds is free";
    EXPECT_FALSE(RainbowPower::isActive);
    powers().selectPower(PowerNames::RAINBOW);
    // Still just one less than at the start: the refused second choice costs nothing.
    EXPECT_EQ(owned(PowerNames::RAINBOW), before - 1) << "without coloured tiles it can't be chosen";
}

TEST(Powers, RainbowLeavesTheFingerItsWord) {
    player().maxLevel = 140;
    const Play play("s1|B 0 0 0 0\n0 0 0 0 0\n0 0 C A T");
    powers().selectPower(PowerNames::RAINBOW);
    // The finger starts its word while the rainbow is at work and is still on the way half a
    // second later. The word has to survive until the finger is lifted.
    Steps::advance(0.3);
    play.touch(Touch::began, 'C');
    play.touch(Touch::moved, 'A');
    Steps::advance(0.5);
    play.touch(Touch::moved, 'T');
    play.touch(Touch::ended, 'T');
    Steps::advance(0.1);
    EXPECT_EQ(play.level().usedWords.size(), 1);
}

TEST(Powers, AreFreeOnTheLevelThatBringsThem) {
    // The coloured tile is needed, because a rainbow can't be chosen without one.
    const Play play("s1 0\n0 0");
    struct {
        std::string_view power;
        // The first is the price of the use itself, the second the price asked right after it. The
        // rainbow at level 135 is free once and then costs 650, while help at level 4 stays free.
        int maxLevel, first, second;  // what the uses cost
    } const cases[] = {{PowerNames::GET_HELP, 4, 0, 0}, {PowerNames::GET_HELP, 5, 350, 350}, {PowerNames::RAINBOW, 135, 0, 650}};
    for (const auto& [name, maxLevel, first, second] : cases) {
        // Pretends that the level being played is the one that introduces the power.
        play.controller.currentLevelID = std::to_string(PowersLevel::getLevelByName(name));
        player().maxLevel = maxLevel;
        player().coins = 1000;
        // With none in stock a use has to be paid in coins, which makes the price visible: 1000
        // less the first price.
        InventoryController::getInstance().model.getItemById(name)->setQuantity(0);
        auto& power = *powers().model.getPowerByName(name);
        powers().selectPower(name);
        EXPECT_EQ(player().coins, 1000 - first) << name;
        EXPECT_EQ(power.getPowerCost(), second) << name;
        // Gives the free use back, so the price returns to what the first use cost.
        power.allowFreeStatus();
        EXPECT_EQ(power.getPowerCost(), first) << name;
    }
}

TEST(Powers, SwitchTakesItsDarknessAlong) {
    player().maxLevel = 100;
    const Play play("D O G\nC A T");
    // The grid's place among its siblings. One more child beneath it raises the index by one,
    // which is how the darkness is noticed.
    const auto getDepth = [&] { return GpuGlobal::CONTAINER->indexOf(*play.view().grid->sprite); };
    const auto depth = getDepth();
    choose(PowerNames::SWITCH);
    // The cast is to a reference, so a behavior of another type throws instead of passing
    // unnoticed.
    dynamic_cast<SwitchPower&>(*powers().model.getSelectedPower()->behavior).createBlack();
    EXPECT_EQ(getDepth(), depth + 1);
    tapOn(play, 'D');
    tapOn(play, 'T');
    confirm();
    EXPECT_EQ(play.text(), "TOG\nCAD\n");
    // Back at the old index, so the darkness was removed together with the finished switch.
    EXPECT_EQ(getDepth(), depth);
}

TEST(Powers, LeaveTheBoardAliveAfterASecondFinger) {
    player().maxLevel = 100;
    const Play play("D O G\nC A T");
    const Point tile = play.view().getCenter({0, 0});
    // Finger 1 rests on a tile before the power is chosen with finger 0, and is lifted while the
    // power is aiming. Neither may leave the board waiting for a touch that has already ended.
    Stage::get().touch(Touch::began, 1, tile);
    choose(PowerNames::HAMMER);
    ASSERT_TRUE(powers().isAiming());
    Stage::get().touch(Touch::ended, 1, tile);
    Steps::advance(0.1);
    powers().cancelPowers();
    Steps::advance(1);
    // Shows that the board takes words again: CAT goes and DOG falls one row.
    play.play("CAT");
    EXPECT_EQ(play.text(), "***\nDOG\n");
}

TEST(Powers, WandShowsItsOwnBlastOnATileOfAnotherColour) {
    player().maxLevel = 100;
    const Play play("D O G\nC s1|A T\nX Y Z");
    choose(PowerNames::SPECIAL_PIECE);
    tapOn(play, 'A');
    // Nothing has been confirmed yet, so these marks are the preview. A stands in the middle, and
    // two opposite corners of the 3 by 3 board are enough to show a blast to all sides.
    EXPECT_TRUE(play.at(0, 0)->hasToExplode && play.at(2, 2)->hasToExplode);
}

TEST(Powers, WandSparesWhatItCanNotChange) {
    player().maxLevel = 100;
    const Play play("D O G\nC A ç\nX Y Z");
    choose(PowerNames::SPECIAL_PIECE);
    tapOn(play, 'D');
    tap(play.view().getCenter({2, 1}));
    // The cell below D is still marked. The lower right corner lies next to the second tile tapped
    // but not next to D, so a mark there would mean that the aim had moved.
    EXPECT_TRUE(play.at(0, 1)->hasToExplode && !play.at(2, 2)->hasToExplode) << "it still aims at the first";
}

TEST(Powers, HammerLightsUpWhatTheFingerLiesOn) {
    player().maxLevel = 100;
    const Play play("A b bb\nC D E");
    powers().selectPower(PowerNames::HAMMER);
    std::string lit;
    // Touches the letter, slides over the box to the rock and lifts the finger over the letter.
    // Each step adds the columns lit at that moment, so a tile that stayed lit would show up
    // twice, as in "001".
    for (const auto& [phase, x] : {std::pair(Touch::began, 0), {Touch::moved, 1}, {Touch::moved, 2}, {Touch::ended, 0}}) {
        Stage::get().touch(phase, 0, play.view().getCenter({x, 0}));
        Steps::advance(0.05);
        for (const auto& piece : play.view().levelPieces->vPieces()) {
            if (MobilePieceView::of(*piece).isWhite) lit += std::to_string(piece->grid().x);
        }
    }
    EXPECT_EQ(lit, "01") << "a letter and a box, but no rock, and nothing afterwards";
}

TEST(Powers, AreDimmedFromTheStartWhenTheyHaveNothingToActOn) {
    player().maxLevel = 100;
    const Play play("b b\nb b");
    // No time is advanced after the level is built, so the button must be dimmed from the first
    // moment. A board of boxes has no letters to switch.
    EXPECT_FALSE(powers().view->getPowerItemViewByName(PowerNames::SWITCH)->container->touchable);
}

TEST(Powers, AreLetGoWithoutCost) {
    player().maxLevel = 100;
    const Play play("D O G\nC A bb\nL M N");
    const int before = owned(PowerNames::HAMMER);
    choose(PowerNames::HAMMER);
    // Aims at the rock, which the hammer can't break. Confirming ends the aim all the same.
    tap(play.view().getCenter({2, 1}));
    confirm();
    EXPECT_FALSE(powers().isAiming()) << "it has struck a rock in vain";
    choose(PowerNames::HAMMER);
    EXPECT_TRUE(powers().cancelPowers());
    // The result tells whether there was something to cancel, so a second call in a row has to say
    // no.
    EXPECT_FALSE(powers().cancelPowers());
    Steps::advance(1);
    play.drag("DOG");
    EXPECT_EQ(play.level().usedWords.size(), 1u) << "the board takes words again";
    Steps::advance(5);

    choose(PowerNames::SWITCH);
    // With one tile chosen the confirmation is ignored, and the power goes on aiming until it's
    // cancelled.
    play.tap('L');
    powers().confirm();
    EXPECT_TRUE(powers().isAiming()) << "it takes two";
    powers().cancelPowers();
    // Covers both hammers above, the one that struck in vain and the one that was cancelled.
    EXPECT_EQ(owned(PowerNames::HAMMER), before);
}

TEST(Powers, ShuffleOnlyPlainLetters) {
    const Play play("D O G S A\nC s1|A R T E\nL M N|b P n9\nB m H K I\nE I O U A");
    InventoryController::getInstance().model.getItemById(PowerNames::SHUFFLE)->setQuantity(2);
    // Sorted, so the result doesn't depend on where the tiles lie.
    const auto letters = [&] {
        std::string all;
        for (const auto& piece : play.view().levelPieces->vPieces()) all += piece->letter;
        std::sort(all.begin(), all.end());
        return all;
    };
    const auto before = letters();
    // A coloured tile, a boxed one, a bomb and the one written in lower case. Pointers are kept,
    // so the same piece must be in the same cell afterwards, not just one with an equal letter.
    const std::vector<PieceView*> fixed = {play.at(1, 1), play.at(2, 2), play.at(4, 2), play.at(1, 3)};
    // A shuffle needs no aiming, so choosing it is enough to spend one of the two.
    choose(PowerNames::SHUFFLE);
    Steps::advance(3);
    EXPECT_EQ((std::vector<PieceView*>{play.at(1, 1), play.at(2, 2), play.at(4, 2), play.at(1, 3)}), fixed);
    EXPECT_EQ(letters().size(), before.size());
    EXPECT_FALSE(play.view().hasPiecesMoving());
    EXPECT_EQ(owned(PowerNames::SHUFFLE), 1);
    // Column and row come from one index, so 13 is column 3, row 2. No cell may be left empty.
    for (int i = 0; i < 25; i++) EXPECT_TRUE(play.at(i % 5, i / 5)) << i;
}

TEST(Powers, ShuffleMakesTheFrogsJump) {
    const Play play("D O G", {{"frogs", 1}});
    Steps::advance(5);
    int x = 0;
    while (x < 3 && !play.view().frog->isFrogAt({x, 0})) x++;
    ASSERT_LT(x, 3);
    InventoryController::getInstance().model.getItemById(PowerNames::SHUFFLE)->setQuantity(1);
    choose(PowerNames::SHUFFLE);
    Steps::advance(4);
    EXPECT_FALSE(play.view().frog->isFrogAt({x, 0}));
}

TEST(Powers, AreAimedBeforeTheFrogsJump) {
    player().maxLevel = 100;
    const Play play("D O G S E\nC A T R I", {{"frogs", 1}});
    Steps::advance(5);
    const auto findFrog = [&] {
        const auto& pieces = play.view().levelPieces->vPieces();
        // Dereferences the result without a check, so it relies on the frog sitting on one of the
        // tiles.
        return std::ranges::find_if(pieces, [&](auto& piece) { return play.view().frog->isFrogAt(piece->grid()); })->get()->grid();
    };
    // The cancelled round has to come first, because the used one removes the R that both aim at.
    for (const bool isUsed : {false, true}) {
        const Cell before = findFrog();
        choose(PowerNames::HAMMER);
        // Asks the frog to jump during the aiming. It has to stay where it is until the power is
        // confirmed or cancelled, and then move in both rounds.
        play.view().frog->refreshFrogs();  // as after a word
        Steps::advance(1);
        tapOn(play, 'R');
        EXPECT_EQ(findFrog(), before);
        // Both branches of the conditional need the same type. Confirming returns nothing, so the
        // result of cancelling is cast away.
        isUsed ? powers().confirm() : void(powers().cancelPowers());
        Steps::advance(5);
        EXPECT_EQ(play.text().find('R') == std::string::npos, isUsed);
        EXPECT_NE(findFrog(), before);
    }
}

TEST(Powers, WaitForTheirLevelAndForGold) {
    player().maxLevel = 20;
    const Play play("D O G\nC A T\nL M N");
    EXPECT_TRUE(powers().view->getPowerItemViewByName(PowerNames::HAMMER)->button);
    // At level 20 the hammer has a button to press, while the wand's item has none.
    EXPECT_FALSE(powers().view->getPowerItemViewByName(PowerNames::SPECIAL_PIECE)->button);
    InventoryController::getInstance().model.getItemById(PowerNames::HAMMER)->setQuantity(0);
    // One coin less than the hammer costs, so it must not begin to aim and must not take a part of
    // the price.
    player().coins = 449;
    choose(PowerNames::HAMMER);
    EXPECT_FALSE(powers().isAiming());
    EXPECT_EQ(player().coins, 449);
}

TEST(Powers, ShuffleIsPaidOnceAndGivenBackWhenTheLevelEndsFirst) {
    for (const int amount : {1, 0}) {
        for (const bool ends : {false, true}) {
            SCOPED_TRACE(testing::Message() << amount << " owned, the level ends: " << ends);
            const Play play("D O G\nC A T\nL M N");
            InventoryController::getInstance().model.getItemById(PowerNames::SHUFFLE)->setQuantity(amount);
            player().coins = 1000;
            // After 0.3 seconds the tiles above the word are still falling, so the shuffle is
            // chosen but can't start yet.
            play.play("CAT", 0.3);
            ASSERT_TRUE(play.view().hasPiecesMoving());
            powers().selectPower(PowerNames::SHUFFLE);
            // The first choice is still waiting, so this one must not be paid for again. Without
            // stock 1000 coins become 600, not 200.
            powers().selectPower(PowerNames::SHUFFLE);
            EXPECT_EQ(player().coins, amount ? 1000 : 600);
            // Ends the level before the waiting shuffle could run.
            play.controller.isLevelEnded = ends;
            Steps::advance(5);
            // If the level ended, whatever was taken comes back, be it the item or the 400 coins.
            // Otherwise the shuffle ran and none is left.
            EXPECT_EQ(owned(PowerNames::SHUFFLE), ends ? amount : 0);
            EXPECT_EQ(player().coins, amount || ends ? 1000 : 600);
        }
    }
}

TEST(Powers, CostNothingWhenTheLevelEndsWhileTheyAreAimed) {
    player().maxLevel = 100;
    for (const bool isConfirmed : {false, true}) {
        const Play play("D O G\nC A T\nL M N");
        choose(PowerNames::HAMMER);
        // Confirmed at once or left aiming, the hammer meets the end of the level 0.3 seconds
        // later. Both ways it has to let go by itself.
        if (isConfirmed) powers().confirm();
        Steps::advance(0.3);
        play.controller.isLevelEnded = true;
        Steps::advance(0.1);
        EXPECT_FALSE(powers().isAiming());
        // A confirmation that comes after the end must neither strike nor cost. Three is the
        // amount the player began with.
        confirm();
        EXPECT_EQ(owned(PowerNames::HAMMER), 3);
        EXPECT_EQ(play.text(), "DOG\nCAT\nLMN\n");
    }
}

// OK and Cancel come to stand where the powers are, and leave them again.
TEST(Powers, AreNotSpentByTheSecondTapOfAHastyFinger) {
    player().maxLevel = 100;
    player().isPayingUser = true;
    const Play play("D O G\nC A T\nL M N");
    const auto tapTwice = [](const DisplayObject& button, double pause) {
        // Taken before the first tap, because the button may have moved away by the second. That
        // second tap then lands on whatever stands in its place.
        const Point place = middleOf(button);
        tap(place);
        Steps::advance(pause);
        tap(place);
        Steps::advance(2);
    };
    // The pauses put the second tap at different moments of the change between the two sets of
    // buttons.
    for (const double pause : {0.05, 0.2, 0.35}) {
        for (const auto power : {PowerNames::HAMMER, PowerNames::SPECIAL_PIECE, PowerNames::SWITCH}) {
            SCOPED_TRACE(Text::join(power, " after ", pause));
            tapTwice(*powers().view->getPowerItemViewByName(power)->container, pause);
            EXPECT_TRUE(powers().isAiming());
            tapTwice(*findButton("mcPowerCancelButton"), pause);
            EXPECT_FALSE(powers().isAiming());
            // All the powers in the bar are counted, since a stray tap may hit a neighbour of the
            // one chosen.
            for (const auto known : PowerNames::SHOWN) EXPECT_EQ(owned(known), 3) << known;
        }
    }
}

TEST(Powers, AreFreeOnlyInTheirLesson) {
    player().maxLevel = 100;
    // With no stock and no coins a power can be chosen only if it's free. Cancelling tells whether
    // one was chosen and clears it for the next question.
    const auto canChoose = [](std::string_view power) {
        InventoryController::getInstance().model.getItemById(power)->setQuantity(0);
        player().coins = 0;
        powers().selectPower(power);
        return powers().cancelPowers();
    };
    {
        const Play play("D O G\nC A T");
        // Starts the lesson for the hammer. The wand must not become free along with it.
        make<TutorialPowerButton>(0, PowerNames::HAMMER);
        EXPECT_FALSE(canChoose(PowerNames::SPECIAL_PIECE));
        EXPECT_TRUE(canChoose(PowerNames::HAMMER));
        // The lesson ends with its level, so the next one has to ask for payment again.
        play.controller.destroy();
    }
    const Play next("D O G\nC A T");
    EXPECT_FALSE(canChoose(PowerNames::HAMMER));
}

TEST(Powers, WaitForTilesThatFall) {
    player().maxLevel = 100;
    const Play play("D O G\nC A T\nL M N");
    play.play("CAT", 0.2);
    powers().selectPower(PowerNames::SWITCH);
    // The cells are touched by position while D is still on its way down to column 0, row 1. The
    // tile that belongs there has to be taken, not the one seen there last.
    for (const Cell cell : {Cell{0, 1}, Cell{2, 2}}) {
        for (const auto phase : {Touch::began, Touch::ended}) Stage::get().touch(phase, 0, play.view().getCenter(cell));
    }
    Steps::advance(0.05);
    ASSERT_TRUE(play.view().hasPiecesMoving());
    confirm();
    // D has landed and then changed places with N, which shows that the switch waited for the
    // fall.
    EXPECT_EQ(play.text(), "***\nNOG\nLMD\n");
}

// What goes off around "A" takes tiles below "E", which falls then.
TEST(Powers, StrikeTheTileInTheirFrameWhereverItFalls) {
    player().maxLevel = 100;
    struct {
        const char* what;
        // These lambdas capture nothing and so fit a plain function pointer. The first two strike
        // through executePower, without choosing or aiming.
        void (*act)(const Play& play);
    } const before[] = {
        {"wand", [](const Play& play) { powers().executePower(play.at(1, 3), PowerNames::SPECIAL_PIECE); }},
        {"hammer", [](const Play& play) { powers().executePower(play.at(1, 3), PowerNames::HAMMER); }},
        {"word", [](const Play& play) { play.drag("CAT"); }},
    };
    for (const auto& [what, act] : before) {
        // From just after the strike until well into the fall, so that the tile is aimed at in
        // different states.
        for (const double pause : {0.1, 0.3, 0.5, 0.7, 1.3}) {
            SCOPED_TRACE(testing::Message() << what << ", " << pause);
            const Play play(MANY_LETTERS, LONG_LEVEL);
            InventoryController::getInstance().model.getItemById(PowerNames::HAMMER)->setQuantity(1);
            // The references keep the pieces alive after they leave the board, which is why their
            // board can still be asked for at the end.
            const auto target = refTo(play.at(1, 1));
            const std::vector others = {refTo(play.at(0, 0)), refTo(play.at(1, 0)), refTo(play.at(0, 1)), refTo(play.at(2, 1))};
            act(play);
            Steps::advance(pause);
            powers().selectPower(PowerNames::HAMMER);
            // Aims at where the tile is drawn at this moment, not at the cell it belongs to.
            tap(MobilePieceView::of(*target).getMiddle());
            powers().confirm();
            Steps::advance(0.05);
            // The strike is already confirmed, so this tap must not move it to another tile. That
            // tile is among those that have to survive.
            tap(MobilePieceView::of(*others[0]).getMiddle());  // the finger is in a hurry
            Steps::advance(5);
            EXPECT_FALSE(target->board);
            for (const auto& other : others) EXPECT_TRUE(other->board) << other->letter;
            EXPECT_EQ(owned(PowerNames::HAMMER), 0);
        }
    }
}

TEST(Powers, SwitchTheTilesInTheirFramesWhereverTheyFall) {
    player().maxLevel = 100;
    const Play play(MANY_LETTERS, LONG_LEVEL);
    powers().executePower(play.at(1, 3), PowerNames::SPECIAL_PIECE);
    powers().selectPower(PowerNames::SWITCH);
    // Both are chosen before they start to fall, so the choice has to follow the pieces and not
    // the cells.
    for (const char letter : {'D', 'E'}) play.tap(letter);
    Steps::advance(1.3);  // they have begun to fall
    powers().confirm();
    play.tap('P');
    Steps::advance(5);
    // P Q R and D E F have dropped three rows, and D and E have changed places. The hasty tap on P
    // changed nothing.
    EXPECT_EQ(play.text(), "***\n***\n***\nPQR\nEDF\n");
}

TEST(Powers, CostNothingWhenTheirTileHasGone) {
    player().maxLevel = 100;
    for (const auto power : {PowerNames::HAMMER, PowerNames::SWITCH}) {
        for (const bool isConfirmed : {true, false}) {
            SCOPED_TRACE(testing::Message() << power << ", OK before it goes: " << isConfirmed);
            const Play play(MANY_LETTERS, LONG_LEVEL);
            const int before = owned(power);
            powers().executePower(play.at(1, 3), PowerNames::SPECIAL_PIECE);
            powers().selectPower(power);
            // The H lies next to the coloured A and goes with its blast, while P survives. The
            // power therefore loses a tile it was aimed at.
            for (const char letter : {'P', 'H'}) play.tap(letter);
            if (!isConfirmed) Steps::advance(0.5);
            confirm();
            EXPECT_EQ(owned(power), before);
            // If the confirmation came first, the power gives up when its tile vanishes. If the
            // tile went first, the confirmation finds nothing to strike and the aim stays open.
            EXPECT_EQ(powers().isAiming(), !isConfirmed) << "it waits for another";
        }
    }
}

TEST(Powers, KeepTheConveyorsFromTakingTheirTileAway) {
    player().maxLevel = 100;
    const Play play("C A T\nyr|P yr|Q yr|R");
    play.play("CAT", 1);
    choose(PowerNames::HAMMER);
    tapOn(play, 'Q');
    confirm();
    const auto left = play.text();
    // Had the conveyor moved between the choice and the strike, another tile would have been in
    // the frame. P is checked because it's the one that would have moved into Q's place.
    EXPECT_EQ(left.find('Q'), left.npos) << left;
    EXPECT_NE(left.find('P'), left.npos) << left;
}

TEST(Powers, StrikeTheBoardThatThePlayerSeesBeforeTheConveyorsMoveIt) {
    player().maxLevel = 100;
    const Play play("C A T\nyr|P yr|Q yr|R\nX Y Z");
    play.play("CAT", 1);
    choose(PowerNames::HAMMER);
    tapOn(play, 'Y');
    confirm();
    // Y is struck first and Q falls into the gap, then the conveyor carries P and R one step, with
    // R coming round to the left. Had it moved first, P would have fallen instead of Q.
    EXPECT_EQ(play.text(), "***\nRP*\nXQZ\n");
}

TEST(Powers, DropAWordThatWasBegunAndLeaveTheirBarBehind) {
    player().maxLevel = 15;
    const Play play("D O G\nC A T\nL M N");
    // Begins a word, which the choice of a power has to drop so that its letters don't stay
    // selected.
    play.tap('D');
    powers().selectPower(PowerNames::HAMMER);
    EXPECT_TRUE(play.view().vPiecesSelected.empty());
    Steps::advance(0.1);
    powers().cancelPowers();  // before its bar has come in
    Steps::advance(1);
    // Cancelling during the change of bars must still bring the powers back, or they would be out
    // of reach.
    EXPECT_TRUE(powers().view->getPowerItemViewByName(PowerNames::HAMMER)->container->visible);
    play.play("CAT");
    EXPECT_EQ(play.level().usedWords.size(), 1u);
}

TEST(Powers, HammerPassesItsBlowOnThroughMoss) {
    player().maxLevel = 21;  // whose hammer begins on a box, if there is one
    const Play play("D O G S\nC q|A R T\nL M N P");
    choose(PowerNames::HAMMER);
    tapOn(play, 'A');
    confirm();
    // The eight tiles around A are gone, while A itself only loses its cover and stays. The last
    // column is out of reach.
    EXPECT_EQ(play.text(), "***S\n*A*T\n***P\n");
}

TEST(Powers, StrikeAllAroundBeforeAnythingFalls) {
    player().maxLevel = 100;
    for (const auto power : {PowerNames::HAMMER, PowerNames::SPECIAL_PIECE}) {
        const Play play(
            "P Q   R\n"
            "S U   V\n"
            "b t|B C\n"
            "D E   F");
        // Calls the strike directly on the tile in column 1, row 2, so that both powers hit the
        // same place without aiming.
        powers().executePower(play.at(1, 2), power);
        Steps::advance(6);
        // In the first column the S and D go and the box opens, so P lands on what was inside. Had
        // tiles fallen between the blows, P, Q or R might have moved into reach and been lost.
        EXPECT_EQ(play.text(), "***\n***\nPQ*\nZBR\n") << power;
    }
}

TEST(Powers, WinALevelWhoseTimeRunsOutAsTheyStrike) {
    player().maxLevel = 100;
    const struct {
        const char *rows, *goal;
        Cell target;
    } cases[] = {
        {"D O G\nb A T\nL M N", "boxes", {0, 1}},      // by the blow itself
        {"D va  G\nC s1 T\nX v  Z", "holes", {1, 1}},  // by what falls a second later
    };
    for (const auto& [rows, goal, target] : cases) {
        const Play play(rows, {{"goals", Value::List{Value::Object{{"type", goal}, {"amount", 1}}}}});
        powers().executePower(play.at(target.x, target.y), PowerNames::HAMMER);
        // The time runs out after the hammer has been swung but before its effect has counted. The
        // check that follows must wait for the strike instead of calling the level lost.
        play.level().timerEnded = true;
        play.controller.checkLevelEnded();
        // Long enough for the second case, whose goal is met by a later fall and not by the blow.
        Steps::advance(4);
        EXPECT_TRUE(play.level().isWon) << goal;
    }
}

TEST(Inventory, CountsWhatTheServerHasNotAnsweredYet) {
    const Play play("D O G\nC A T\nL M N");
    RankingGlobal::hasFacebookData = true;
    // With the network off, the uses below go unanswered, so the count has to be kept on the
    // device.
    Device::network = false;
    // Without coins a fourth shuffle can't be bought, so the amount has to stop at zero and not
    // turn negative.
    player().coins = 0;
    for (int i = 0; i < 4; i++) {
        choose(PowerNames::SHUFFLE);
        Steps::advance(3);
    }
    EXPECT_EQ(owned(PowerNames::SHUFFLE), 0) << "three, and no more";
    // The stored quantity is read by its key. The default of -1 would show that nothing had been
    // written, so a 0 can't come from a missing entry.
    EXPECT_EQ(States::getData(Text::join(States::INVENTORY_ITEM_QUANTITY, PowerNames::SHUFFLE)).toInt(-1), 0) << "also after a restart";
}
