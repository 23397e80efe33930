/*
 * Takes levels from the first word to their end and checks moves, points, hearts and stars on the
 * way. Play sets up a board with the given changes to the level, and the test then lets simulated
 * seconds pass. Much is checked twice, once soon after a word and once when things have settled,
 * because an end is decided well before the board goes away. The level model is still read after
 * the view has become null.
 */
#include <gtest/gtest.h>

#include "base/player/UserDataController.h"
#include "game/level/flow/GameController.h"
#include "harness/Attempt.h"
#include "harness/Play.h"

namespace {
// Gives a goal of so many letters within so many moves, in the form in which Play takes changes to
// a level.
Value::Object letters(int amount, int moves) {
    return {{"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", amount}}}}, {"challenge_value", moves}};
}
}

// CAT meets the goal of three letters with the first of five moves. The four that are left run
// down to 0 and bring at least 500 points each, so 750 becomes 2750 or more.
TEST(Level, IsWonWithTheMovesLeftAsABonus) {
    const Play play(
        "D O G X X\n"
        "C A T X X\n"
        "X X X X X",
        letters(3, 5));
    auto& level = play.level();
    play.play("CAT", 1);
    EXPECT_TRUE(play.controller.isLevelEnded);
    const auto& player = UserDataController::getInstance().model;
    EXPECT_EQ(player.maxLevel, 31);
    EXPECT_EQ(player.hearts.amount, 5) << "the life is back";
    EXPECT_EQ(level.currentPoints, 750);
    EXPECT_EQ(level.challengeCurrentValue, 4);
    Steps::advance(6);
    EXPECT_EQ(level.challengeCurrentValue, 0);
    EXPECT_GE(level.currentPoints, 750 + 4 * 500);
    Steps::advance(20);
    EXPECT_EQ(play.controller.view, nullptr);
    EXPECT_FALSE(level.wasLost);
    EXPECT_EQ(level.maxPoints, level.currentPoints);
    EXPECT_GT(level.maxStars, 0);
}

TEST(Level, CanSetOffItsColouredTilesBeforeTheBonus) {
    const Play play("s1|D O G X X\nC A T X X\nX X X X s1|X", letters(500, 2));
    // These handles keep the two tiles reachable after they have left their cells, where at()
    // would find others.
    const auto first = refTo(play.at(0, 0)), second = refTo(play.at(4, 2));
    play.controller.isLevelEnded = true;
    int done = 0;
    // The second call comes while the first is still at work. It must not start the other tile
    // early, and the callback still runs once in total.
    for (int i = 0; i < 2; i++) play.view().explodeSpecials({&play.view(), [&] { done++; }});
    EXPECT_TRUE(!first->board);
    EXPECT_TRUE(second->board) << "one after the other";
    Steps::advance(15);
    EXPECT_TRUE(second->hasExploded);
    EXPECT_EQ(play.level().challengeCurrentValue, 0);
    EXPECT_EQ(done, 1);
}

TEST(Level, IsLostWhenNothingMovesAnyMore) {
    const Play play(
        "D O G X\n"
        "C A T X",
        letters(50, 1));
    auto& level = play.level();
    play.play("CAT", 0.8);
    EXPECT_TRUE(play.controller.isLevelEnded);
    EXPECT_NE(play.controller.view, nullptr);
    // The end is decided by now, but the view stays a while, so its absence is checked only after
    // these seconds.
    Steps::advance(8);
    EXPECT_EQ(play.controller.view, nullptr);
    EXPECT_TRUE(level.wasLost);
    EXPECT_EQ(UserDataController::getInstance().model.hearts.amount, 4);
    GameController::getInstance().initGame();
    Steps::advance(0.2);
    EXPECT_EQ(level.losts, 1);
}

TEST(Level, IsWonByWhatStillFallsAfterTheLastMove) {
    const Play play(
        "D va G\n"
        "C A  T\n"
        "X v  Z",
        {{"goals", Value::List{Value::Object{{"type", "holes"}, {"amount", 1}}}}, {"challenge_value", 1}});
    // With the A gone, the hat in the middle column falls to its exit and meets the goal, though
    // the one move is spent.
    play.drag("CAT");
    // X is touched while the letters still fall, so that a word is open at the moment the level is
    // won.
    play.touch(Touch::began, 'X');
    Steps::advance(0.01);
    EXPECT_EQ(play.view().vPiecesSelected.size(), 1);
    Steps::advance(2);
    EXPECT_TRUE(play.level().goalsAchieved());
    EXPECT_TRUE(play.view().vPiecesSelected.empty()) << "a word that was begun meanwhile doesn't stay on the board";
    EXPECT_EQ(UserDataController::getInstance().model.maxLevel, 31);
}

TEST(Level, CanBeLeftWhileEverythingFalls) {
    const Play play(
        "D va G f\n"
        "C A  T X\n"
        "X v  Z n9",
        {{"frogs", 2}, {"stars_points", Value::List{1, 2, 3}}});
    auto& level = play.level();
    play.play("CAT", 0.3);
    // The level is marked as left before it is ended and its view destroyed. The five seconds
    // afterwards let whatever was still falling or waiting run into the missing board.
    level.quitLevel = true;
    play.controller.continueGame(false);
    play.controller.destroy();
    Steps::advance(5);
    EXPECT_EQ(play.controller.view, nullptr);
    EXPECT_TRUE(level.wasLost);
    EXPECT_EQ(level.maxStars, 0) << "points alone earn none";
}

TEST(Level, RunsAgainstTimeWhenItHasNoMoves) {
    const Play play("D O G\nC A T", {{"challenge_type", "time"}, {"challenge_value", 10}});
    bool isAsked = false;
    LevelResultController::getInstance().onOfferToRobot = [&] { isAsked = true; };
    play.play("CAT", 11);
    EXPECT_FALSE(play.controller.isLevelEnded);
    Steps::advance(2);
    EXPECT_TRUE(isAsked && play.controller.isLevelEnded);
    // Just the price of going on: in the test of the bombs 1200 coins become 700.
    UserDataController::getInstance().model.coins = 500;
    play.controller.continueGame(true);
    // The time bought lasts more than 20 seconds and is over after 22.
    Steps::advance(20);
    EXPECT_FALSE(play.controller.isLevelEnded);
    Steps::advance(2);
    EXPECT_TRUE(play.controller.isLevelEnded);
}

TEST(Level, HasMoreMovesForWhoHasFailed) {
    const Play play("D O G\nC A T", letters(50, 10));
    auto& level = play.level();
    // The level states 10 moves. The first attempt gets 8, each of the next two gets 2 more, and a
    // third failure adds nothing.
    const int expected[] = {8, 10, 12, 12};
    for (const int moves : expected) {
        EXPECT_EQ(level.challengeCurrentValue, moves);
        // With one move left and 50 letters to collect, a single CAT loses the level.
        level.setChallengeCurrentValue(1);
        play.play("CAT", 10);
        EXPECT_TRUE(level.wasLost);
        Attempt::begin();
        const char* const word = "CAT";
        // The new attempt has a new board, so its second row is spelled as CAT again for the next
        // round.
        for (int x = 0; x < 3; x++) play.at(x, 1)->letter = word[x];
    }
}
