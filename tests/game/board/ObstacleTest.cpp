/*
 * Tries the obstacles of the board one by one: hats, bombs, conveyors, machines, saucers, moss,
 * rockets, frogs and portals. A board is written as rows of text with a blank between cells, and
 * at(x, y) counts columns and rows from 0 at the top left. A test draws a word, lets a chosen
 * stretch of time pass, and looks at the tiles, the goal or the board as text. Many of these
 * stretches are short on purpose: they stop in the middle of a fall or just before a blast, where
 * two events could get in each other's way. A different length would test something else.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGoalType.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/obstacle/LevelWalkUtil.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/rules/PieceUtil.h"
#include "harness/Play.h"
#include "runtime/core/Text.h"

namespace {

// The result can still be changed, as when a test adds the number of moves to it.
Value::Object goal(const char* type, int amount) { return {{"goals", Value::List{Value::Object{{"type", type}, {"amount", amount}}}}}; }

int count(const Play& play, bool (PieceView::*is)() const) {
    const auto& pieces = play.view().levelPieces->vPieces();
    // A pointer to a member function needs the plain pointer, hence get(). The cast lets the count
    // be compared with plain integers.
    return int(std::count_if(pieces.begin(), pieces.end(), [&](auto& piece) { return (piece.get()->*is)(); }));
}

}

TEST(Hats, LeaveThroughTheirExitAndOthersFollow) {
    const Play play(
        "D va G\n"
        "C A  T\n"
        "X v  Z\n"
        "C A  T",
        goal("holes", 4));
    play.play("CAT", 0.4);
    // In this text @ is a hat, * a tile that has come in and a point a cell without a tile, here
    // the exit. The first hat is on its way down and the second already stands above it.
    EXPECT_EQ(play.text(), "*@*\nD@G\nX.Z\nCAT\n");
    EXPECT_EQ(count(play, &PieceView::isHat), 2) << "the next one comes right behind";
    Steps::advance(6);
    EXPECT_EQ(play.text(), "***\nD*G\nX.Z\nCAT\n");
    EXPECT_EQ(play.level().getGoalProgressString(), "|2/4|");
}

TEST(Bombs, EndTheLevelUnlessThePlayerGoesOn) {
    const Play play(
        "C A T n3\n"
        "D O G n9");
    bool isAsked = false;
    LevelResultController::getInstance().onOfferToRobot = [&] { isAsked = true; };
    Steps::advance(1);
    play.play("CAT");
    // The bomb written as n3 stands at 1 after one word, so the next word sets it off.
    EXPECT_EQ(play.at(3, 0)->timerBomb, 1);
    play.play("DOG");
    EXPECT_TRUE(isAsked && play.controller.isLevelEnded);
    EXPECT_EQ(play.at(3, 0)->kind, PieceModel::Kind::letter) << "another one has come";

    // The other bomb is brought to its last turn by hand. Going on has to put it back to 3, or the
    // next word would end the level again.
    play.at(3, 1)->timerBomb = 1;
    auto& player = UserDataController::getInstance().model;
    player.coins = 1200;
    play.controller.continueGame(true);
    EXPECT_EQ(player.coins, 700);
    EXPECT_TRUE(play.level().usedContinue);
    EXPECT_EQ(play.at(3, 1)->timerBomb, 3);
    EXPECT_EQ(play.level().challengeCurrentValue, 6) << "no moves are given as long as there are some";
    EXPECT_FALSE(play.controller.isLevelEnded || play.level().isGameOver());
}

// The T of HEART is itself the bomb that CAT has brought to its end. Taking it in a word before
// the blast is due cancels the blast.
TEST(Bombs, AreHarmlessOnceAWordHasTakenThem) {
    const Play play(
        "C A T X  Y\n"
        "H E A R n2|T");
    Steps::advance(2);
    play.play("CAT", 0.9);  // in a tenth of a second the bomb would go off
    play.play("HEART");
    EXPECT_FALSE(play.level().bombExploded);
    EXPECT_EQ(play.level().usedWords.size(), 2);
}

TEST(Conveyors, MoveOnAfterEveryWord) {
    const Play play(
        "C    A    T    yd|P\n"
        "yr|U yr|V yd|W yd|Q\n"
        "yu|Z yl|Y yl|X yd|R");
    play.play("CAT");
    // The ring turns by one cell: Z goes up, U and V go right, W goes down, X and Y go left. The
    // right column is an open lane, so R leaves at the bottom and comes in again at the top.
    EXPECT_EQ(play.text(), "***R\nZUVP\nYXWQ\n");
}

TEST(Conveyors, BringHatsToTheirExit) {
    const Play play(
        "C     A    T\n"
        "yr|va yl|P X\n"
        "Y     v    Z",
        goal("holes", 3));
    // The conveyor carries the hat from the first column to the second, where the exit lies right
    // below it.
    play.play("CAT", 2.9);
    EXPECT_EQ(play.level().getGoalProgressString(), "|1/3|");
}

TEST(Conveyors, StillCountForTheLastMove) {
    // The question whether the level is over is asked 0 to 5 frames after the word. The hat
    // reaches its exit only after the conveyor has moved, so an early answer would call the level
    // lost.
    for (int frames = 0; frames < 6; frames++) {
        auto level = goal("holes", 1);
        level["challenge_value"] = 1;
        const Play play(
            "C     A     T\n"
            "yr|va yl|P X\n"
            "Y     v     Z",
            level);
        play.play("CAT", frames / 60.0);
        play.controller.checkLevelEnded();  // something that went off a little earlier asks, too
        Steps::advance(12);                 // the board has left: it would take the next one along
        EXPECT_TRUE(play.level().goalsAchieved() && !play.level().wasLost) << frames;
    }
}

TEST(Conveyors, LetTheFingerEndItsWord) {
    const Play play(
        "C    A    T\n"
        "yr|P yr|Q yr|R\n"
        "D    O    G");
    play.play("CAT", 1);
    play.touch(Touch::began, 'D');
    play.touch(Touch::moved, 'O');
    // The conveyor is due to move after CAT, but a word is being drawn. It has to wait for these
    // three seconds too.
    Steps::advance(3);
    play.touch(Touch::moved, 'G');
    play.touch(Touch::ended, 'G');
    Steps::advance(6);
    EXPECT_EQ(play.level().usedWords.size(), 2);
    // P, Q and R have dropped in their old order. Had the conveyor turned before DOG was taken,
    // the row would read RPQ.
    EXPECT_EQ(play.text(), "***\n***\nPQR\n");
}

TEST(Conveyors, DoNotCallBackWhatBeginsToFall) {
    const Play play("C A T\nyr|P yr|Q yr|R\nX Y Z");
    play.play("CAT", 0.2);
    while (play.view().grid->sprite->touchable) Steps::advance(1.0 / 60);
    // The loop above ends in the frame in which the board stops taking touches, which is when the
    // conveyors start.
    play.view().explodePiece(*play.at(1, 2));  // as a bomb might, just when they begin to move
    Steps::advance(5);
    for (const auto& piece : play.view().levelPieces->vPieces()) {
        const auto& sprite = *MobilePieceView::of(*piece).sprite;
        // The cell of a tile and the place of its picture are kept apart. A tile drawn back by the
        // conveyor's motion while it falls would end with the two in disagreement.
        EXPECT_EQ((Point{sprite.x, sprite.y}), MobilePieceView::getPosition(piece->grid())) << piece->letter;
    }
}

TEST(Conveyors, KeepTheFingerOffUnderIce) {
    const Play play("yzf|C yz|A T");
    play.tap('C');
    EXPECT_TRUE(play.view().vPiecesSelected.empty());
    // The neighbour without ice does react, so the refusal of C is not due to a board that takes
    // no touches yet.
    play.tap('A');
    EXPECT_EQ(play.view().vPiecesSelected.size(), 1);
}

TEST(Bombs, AreQuietOnceTheLevelHasEnded) {
    const Play play("C A T n2\nD O G X", goal("words", 2));
    Steps::advance(2);
    play.play("CAT", 0.8);
    // The blast is due about a second after CAT. DOG ends the level at 0.8 + 0.15 = 0.95 seconds,
    // just before it.
    play.play("DOG", 0.15);
    ASSERT_TRUE(play.controller.isLevelEnded);
    Steps::advance(0.5);  // meanwhile the bomb would go off
    EXPECT_FALSE(play.level().bombExploded);
}

TEST(Illusions, KeepTheLetterThatTheFingerHolds) {
    const Play play(
        "C A   T X\n"
        "D O|m G X");
    play.play("CAT", 0.3);  // the letters change a little later
    // The tile of an illusion has no fixed letter, so it is set by hand to make DOG possible.
    play.at(1, 1)->letter = 'O';
    play.touch(Touch::began, 'D');
    play.touch(Touch::moved, 'O');
    play.touch(Touch::moved, 'G');
    // The moment of change passes while the finger is down. If the O changed now, the second word
    // would not count.
    Steps::advance(0.8);
    play.touch(Touch::ended, 'G');
    Steps::advance(0.1);
    EXPECT_EQ(play.level().correctWordsAmount, 2);
}

TEST(Machines, ChangeWhatComesIn) {
    const auto machine = [](int col, const char* type, int level) {
        return Value::Object{{"type", type}, {"col", col}, {"level", level}, {"multiplier", 3}, {"chance", 100}};
    };
    const Play play(
        "D O G X X X X\n"
        "C A T X X X X",
        {{"machine", Value::List{machine(1, "bomb", 5), machine(2, "mutator", 2), machine(3, "boxes", 0)}}});
    // Machines count their columns from 1 and at() counts from 0, so machine 1 feeds at(0, 0). A
    // chance of 100 leaves nothing to luck.
    play.play("CAT", 1.5);
    EXPECT_EQ(play.at(0, 0)->timerBomb, 5);
    EXPECT_EQ(play.at(1, 0)->getIlustionLevel(), 2);
    EXPECT_EQ(play.at(2, 0)->boxLayers, 1);
    EXPECT_EQ(play.at(2, 0)->multiplier, 3);
}

TEST(Saucers, ChangePlainTilesEveryFewWords) {
    const Play play(
        "D O G X X\n"
        "C A T X X\n"
        "X X X X X",
        {{"rain_turn", 2}, {"rain_amount", 3}, {"rain_type", Value::List{"c"}}});
    play.play("CAT");
    EXPECT_EQ(count(play, &PieceView::isBox), 0);
    play.play("DOG");
    EXPECT_EQ(count(play, &PieceView::isBox), 3);
}

TEST(Saucers, WaitForALetterThatTheFingerHolds) {
    const Play play(
        "D O G\n"
        "C A T",
        {{"rain_turn", 1}, {"rain_amount", 20}, {"rain_type", Value::List{"b"}}});
    play.play("CAT", 1);
    play.touch(Touch::began, 'D');
    play.touch(Touch::moved, 'O');
    Steps::advance(8);
    // The rain asks for 20 tiles and the board has 6. The two under the finger are left out until
    // it is lifted, so 4 are boxes first and then 6.
    EXPECT_EQ(count(play, &PieceView::isBox), 4);
    play.touch(Touch::ended, 'O');
    Steps::advance(0.2);
    EXPECT_EQ(count(play, &PieceView::isBox), 6);
}

TEST(Moss, GoesWithATileThatLeavesUnderIt) {
    const Play play(
        "C A   T\n"
        "D t|ç G",
        goal("remove", 1));
    play.play("CAT");
    // Whatever tile stands there after CAT gets an O, so that DOG can be drawn across the moss.
    play.at(1, 1)->letter = 'O';
    play.play("DOG");
    EXPECT_EQ(play.level().getGoalProgressString(), "|1/1|") << "the moss on the ground can be cleared";
}

TEST(Bonus, ColoursOnlyLetters) {
    const Play play(
        "ç ç ç ç ç\n"
        "ç ç A ç ç");
    // One move is left, so one tile is coloured. Nine of the ten tiles have no letter, and a
    // choice among all of them would most likely miss the A.
    play.level().challengeCurrentValue = 1;
    play.view().checkExtra({});
    Steps::advance(0.4);
    EXPECT_TRUE(play.at(2, 1)->isSpecial());
}

TEST(Rockets, FlyToWhatTheGoalAsksFor) {
    const Play play(
        "D f|O G X X\n"
        "C A   T X X\n"
        "X X   X s1 X",
        goal("blue_special", 9));
    play.play("CAT", 0.5);
    // A blow is counted while the rocket is in the air; the goal moves on only when it lands.
    EXPECT_EQ(play.view().blows, 1);
    EXPECT_EQ(play.level().getGoalProgressString(), "|0/9|");
    Steps::advance(6);
    EXPECT_EQ(play.view().blows, 0);
    EXPECT_EQ(play.level().getGoalProgressString(), "|1/9|");
    // Five columns by three rows: the board is full again.
    EXPECT_EQ(play.view().levelPieces->vPieces().size(), 15);
}

TEST(Rockets, TakeWhatIsMostUrgentFirst) {
    const struct {
        const char *what, *row, *goal;
        int column;
    } cases[] = {
        {"a bomb about to go off", "m  n3 b", "mutator", 1},
        {"not one that has time", "m  n4 b", "mutator", 0},
        {"moss, whatever the goal", "X  X  r", "points", 2},
    };
    // The word frees the rocket in the box above the A. Its target is marked as soon as the word
    // is drawn, so no time has to pass, and the column says which tile of the last row it must be.
    for (const auto& [what, row, type, column] : cases) {
        const Play play(Text::join("bb f|O bb\nC A T\n", row).c_str(), goal(type, type == LevelGoalType::POINTS ? 99999 : 1));
        play.drag("CAT");
        EXPECT_TRUE(MobilePieceView::of(*play.at(column, 2)).isGonnaBeDestroyed) << what;
    }

    // Both m tiles would serve the goal, yet the rocket goes for the X under the hat.
    const Play play(
        "m f|O m va\n"
        "C A   T X",
        goal("mutator", 2));
    play.drag("CAT");
    EXPECT_TRUE(MobilePieceView::of(*play.at(3, 1)).isGonnaBeDestroyed) << "what holds up a hat";
}

TEST(Rockets, NeverAimAtWhatGoesWithTheirBox) {
    const Play play(
        "X f    X\n"
        "C s1|A T\n"
        "X X    X",
        goal("blue_special", 9));
    play.drag("CAT");
    const auto& pieces = play.view().levelPieces->vPieces();
    EXPECT_EQ(std::ranges::count_if(pieces, [](auto& piece) { return MobilePieceView::of(*piece).isGonnaBeDestroyed; }), 1);
}

TEST(Rockets, HitAColouredTileUnderMossAsAHammerWould) {
    const Play play("bb f|O bb\nC A T\nX q|s1 Y", goal("points", 99999));
    const auto target = refTo(play.at(1, 2)), beside = refTo(play.at(0, 2));
    play.play("CAT", 1.2);
    // The hit takes one of two layers of moss, and the coloured tile beneath still goes off, which
    // clears its neighbour.
    EXPECT_EQ(target->mossLayers, 1);
    EXPECT_TRUE(beside->hasExploded);
}

// The box stands between two coloured tiles of the same word, so both blasts reach it. One rocket
// must come of it, not two.
TEST(Rockets, StartFromTheirBoxWhenTwoBlastsReachIt) {
    const Play play("s1|C f s1|T\nX A X", goal("chars", 99));
    const auto box = refTo(play.at(1, 0));
    play.play("CAT", 0.5);
    EXPECT_FALSE(box->hasExploded);
    EXPECT_EQ(play.level().getGoalProgressString(), "|5/99|") << "three of the word, and one beside each of its ends";
    EXPECT_EQ(play.view().blows, 1);
}

TEST(Frogs, KeepTheFingerOffAndJumpAfterAWord) {
    const Play play(
        "C  A T\n"
        "bb v X\n"
        "X  b t",
        {{"frogs", 1}});
    Steps::advance(5);
    // Gives the tile under the frog as a handle of its own. It relies on the frog sitting on some
    // tile, since the result of the search is used unchecked.
    const auto sittingOn = [&] {
        const auto& pieces = play.view().levelPieces->vPieces();
        return *std::find_if(pieces.begin(), pieces.end(), [&](auto& piece) { return play.view().frog->isFrogAt(piece->grid()); });
    };
    // Repeated because the frog may choose another tile each time.
    for (int i = 0; i < 20; i++) {
        const auto piece = sittingOn();
        EXPECT_TRUE(piece->isLetter() && !piece->isUnderMoss());
        // No other tile has this sign, so the tap is sure to meet the tile under the frog. The
        // letter is put back before the frog jumps.
        const char letter = std::exchange(piece->letter, '!');
        play.tap('!');
        EXPECT_TRUE(play.view().vPiecesSelected.empty());
        piece->letter = letter;
        play.view().frog->refreshFrogs();
        Steps::advance(3);
        EXPECT_NE(sittingOn(), piece);
    }
}

TEST(Portals, LeaveNoHole) {
    const char* const ROWS[] = {"v1a|D O G\nC A T\nX Y v1b|Z", "v1a|D v2a|O G\nC A T\nX v1b|Y v2b|Z"};
    for (const auto* rows : ROWS) {
        const Play play(rows);
        for (int y = 0; y < 3; y++) {  // as a hammer would, before any word
            // The handle keeps the tile alive between leaving the list and being destroyed.
            const auto struck = refTo(play.at(0, y));
            play.view().levelPieces->splice(*struck);
            struck->destroy();
        }
        // No word has been played that would start the fall, so it is started by hand.
        play.view().forceFallPieces();
        Steps::advance(20);
        EXPECT_EQ(play.text().find('.'), std::string::npos) << play.text();
    }
}

TEST(Tiles, FlyAwayFrameByFrame) {
    // The same 4/60 of a second is four frames at 60 and two at 30. The flight is worked out per
    // frame, so the tile gets to a different height.
    for (const auto& [framesPerSecond, fallen] : {std::pair(60, -18.6), {30, -10.2}}) {
        Settings::FPS = framesPerSecond;
        const Play play("A B C");
        const auto tile = refTo(play.at(0, 0));
        tile->explode();
        const double from = MobilePieceView::of(*tile).sprite->y;
        Steps::advance(4.0 / 60);
        EXPECT_NEAR(MobilePieceView::of(*tile).sprite->y - from, fallen, 0.01) << framesPerSecond;
    }
}

TEST(Tiles, KeepTheirKindUnderASecondChange) {
    const Play play("ç n9 T\nD O G");
    play.at(0, 0)->turnToSpecial(PieceModel::Color::blue);
    EXPECT_TRUE(play.at(0, 0)->isMovingObstacle()) << "or it would be a tile without a letter";
    play.at(1, 0)->turnToIlusion();
    EXPECT_TRUE(play.at(1, 0)->isBomb() && play.at(1, 0)->illusion == 1);
}

TEST(Conveyors, KnowWhereTheNextOneGoes) {
    const Play play(
        "yr yd 0\n"
        "0  yr 0");
    std::string next;
    // Letters rank above the minus sign and stay as they are; a lower character, such as a null
    // for no next conveyor, becomes a minus.
    for (const auto& walker : play.level().vWalker) next += std::max(LevelWalkUtil::getNextDirection(play.level(), walker), '-');
    // The first conveyor leads to one that goes down, that one to one that goes right, and the
    // last leads nowhere.
    EXPECT_EQ(next, "dr-");
}

TEST(Conveyors, LeaveTheLocksOfOthersAloneWhileTheyWait) {
    struct Listener : Owner {
        int unlocked = 0;
        void build() { EventBroadcaster::addEventListener(ScreenEvent::UNLOCK, this, &Listener::onUnlock); }
        void onUnlock() { unlocked++; }
    };
    const Play play(
        "C  A T\n"
        "yr 0 0");
    // What the start of the level unlocks is over before the listener exists and is not counted.
    Steps::advance(2);
    const auto listener = make<Listener>();
    play.drag("CAT");
    Steps::advance(0.5);
    EXPECT_EQ(listener->unlocked, 0);
    Steps::advance(5);
    EXPECT_EQ(listener->unlocked, 1) << "their own";
}

TEST(Moss, OutlastsATileThatIsToldToSpareIt) {
    const Play play("C|r A|r T|q");
    EXPECT_FALSE(PieceUtil::hasMoss(play.level(), {2, 0})) << "what lies over the tile comes first";
    // Only the first tile spares its moss. The second goes through the same word without the mark
    // and shows that the moss would otherwise be gone.
    play.at(0, 0)->ignoreMossRemove = true;
    play.play("CAT");
    EXPECT_TRUE(PieceUtil::hasMoss(play.level(), {0, 0}));
    EXPECT_FALSE(PieceUtil::hasMoss(play.level(), {1, 0}));
}
