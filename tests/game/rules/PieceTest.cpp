/*
 * Plays single tiles through their special states: bombs that count down, illusions that change
 * letters, moss that comes off in layers, and pieces recoloured by the bonus. A Board sets up the
 * level from a short text, and the tests then either broadcast a move or call the tile directly.
 * What happens after a move is spread over time, so Steps has to be advanced before a result can
 * be read.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/event/EventBroadcaster.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/PieceEvent.h"
#include "harness/Board.h"
#include "runtime/time/Steps.h"

namespace {
// Announces a move and lets time pass. The default of 5 seconds keeps moves well apart; a short
// wait makes two of them count as one.
void move(double seconds = 5) {
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_MUTATE_PIECES));
    Steps::advance(seconds);
}
}

TEST(Tile, BombsTickAfterEveryMoveAndEndTheLevel) {
    LevelResultController::getInstance().onOfferToRobot = [] {};
    Board board("n4 A m|n3");
    auto* const bomb = board.at(0, 0);
    move(3);
    EXPECT_EQ(bomb->timerBomb, 3) << "the move that made it doesn't count";
    // NOWHERE as the place marks a shuffle, which must leave the timer at 3. The two moves that
    // follow lie 0.1 s apart and take off one together, down to 2.
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_MUTATE_PIECES, NOWHERE));
    Steps::advance(1);
    move(0.1);
    move();
    EXPECT_EQ(bomb->timerBomb, 2) << "a shuffle doesn't count, nor do two moves at once";
    move();
    EXPECT_EQ(bomb->timerBomb, 1);
    bomb->resetBomb();
    EXPECT_EQ(bomb->timerBomb, 3);
    EXPECT_TRUE(board.level->bombExploded) << "the other one";
    EXPECT_TRUE(LevelController::getInstance().isLevelEnded);
    EXPECT_EQ(board.at(2, 0), nullptr);
    move();
    EXPECT_EQ(bomb->timerBomb, 3) << "the level is over";
}

TEST(Tile, IllusionsChangeTheirLetterUntilTheyAreGone) {
    Board board("A|k");
    const auto illusion = board.word("A").front();
    std::set<char> letters;
    for (int i = 0; i < 20; i++) {
        const char before = illusion->letter;
        move(1);
        EXPECT_NE(illusion->letter, before);
        letters.insert(illusion->letter);
    }
    // Differing from the letter before could be met by two letters taking turns; more than five in
    // 20 moves rules that out.
    EXPECT_GT(letters.size(), 5);
    illusion->backToIlusion();
    EXPECT_EQ(illusion->getIlustionLevel(), 2);
    illusion->backToIlusion();
    // The first call leaves level 2, and two more leave 1 instead of 0, so the level stops there.
    illusion->backToIlusion();
    EXPECT_EQ(illusion->getIlustionLevel(), 1);
}

TEST(Tile, LosesItsMossLayerByLayer) {
    Board board("A|q3 x", {{"goals", Value::List{Value::Object{{"type", "remove"}, {"amount", 1}}}}});
    const auto tile = board.word("A").front();
    struct {
        int layers, level;
        // The level is one more than the layers, but at most 3: 4, 3 and 2 layers all give 3, one
        // gives 2, none gives 1. Each explosion takes one layer, and only the fifth, on the bare
        // tile, removes it.
        bool hasEvent;
    } const steps[] = {{4, 3, false}, {3, 3, false}, {2, 3, true}, {1, 2, true}, {0, 1, true}};
    for (const auto& [layers, level, hasEvent] : steps) {
        EXPECT_EQ(tile->mossLayers, layers);
        EXPECT_EQ(tile->getMossLevel(), level) << layers;
        EXPECT_EQ(tile->hasEvent, hasEvent) << layers;
        EXPECT_FALSE(tile->hasExploded);
        tile->explode();
    }
    EXPECT_TRUE(tile->hasExploded);
    EXPECT_EQ(board.level->currentPoints, 500);
    EXPECT_TRUE(board.level->goalsAchieved());
    tile->explode();
    EXPECT_EQ(board.level->currentPoints, 500) << "once";
}

TEST(Tile, ScoresAtOnceWhenTheBonusTurnsItBlue) {
    Board board("A n5");
    board.at(0, 0)->turnToSpecial(PieceModel::Color::blue, true);
    board.at(1, 0)->turnToSpecial(PieceModel::Color::green, true);
    EXPECT_EQ(board.level->currentPoints, 500 + 2000);
    EXPECT_FALSE(board.at(1, 0)->isBomb());
    // The points were given when the colour changed, so exploding the blue piece adds nothing to
    // the 2500.
    board.at(0, 0)->explode();
    EXPECT_EQ(board.level->currentPoints, 2500);
}
