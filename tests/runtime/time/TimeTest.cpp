/*
 * Checks delayed calls, tweens and the division of frame times into steps. The clock moves only
 * when a test calls Steps::advance or Steps::frame, so results don't depend on the speed of the
 * machine. Callbacks add to Player::heard, which makes their order visible, and they belong to the
 * player, so ending it silences them.
 */
#include <gtest/gtest.h>

#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/time/Tween.h"

namespace {

struct Player : Tweenable {
    double x = 0, alpha = 1;
    std::string heard;
    // Whatever isn't x is taken for alpha, so tests can use only these two properties.
    double get(Prop prop) const override { return prop == Prop::x ? x : alpha; }
    void set(Prop prop, double value) override { (prop == Prop::x ? x : alpha) = value; }
    void hear(std::string_view what) { heard += what; }
    Callback says(std::string what) {
        // The lambda holds a plain pointer to the player; the owner named beside it is what lets a
        // waiting call be dropped when the player ends.
        return {this, [this, what] { hear(what); }};
    }
};

}

TEST(Calls, ComeOnTheStepOfTheirTimeInTheOrderOfAsking) {
    const auto player = make<Player>();
    auto first = delayedCall(0.1, player->says("c"));
    // This takes milliseconds and delayedCall seconds, so "a" and "b" are due at the same time and
    // come in the order of asking.
    timeout(50, player->says("a"));
    delayedCall(0.05, player->says("b"));
    auto cancelled = delayedCall(0.05, player->says("x"));
    cancelled.cancel();
    // Cancelling again has to do no harm, and neither does cancelling a call that has already
    // come, as at the end of this test.
    cancelled.cancel();
    delayedCall(0, {player, [&] {
                        delayedCall(0, player->says("2"));
                        player->hear("1");
                    }});

    Steps::advance(1.0 / 60);
    EXPECT_EQ(player->heard, "1") << "what is asked for within a step waits for the next one";
    // Steps two to five: "2" comes on the second, and "a" and "b" on the third, as 0.05 * 60 = 3.
    Steps::advance(4.0 / 60);
    EXPECT_EQ(player->heard, "12ab");
    Steps::advance(1.0 / 60);
    EXPECT_EQ(player->heard, "12abc") << "0.1 s is the sixth step, always";
    EXPECT_FALSE(first.isWaiting());
    first.cancel();
}

TEST(Calls, PauseStopsTweenTimeButNotRealTime) {
    const auto player = make<Player>();
    delayedCall(0.5, player->says("tween "));
    timeout(500, player->says("real "));
    tween(player, 0.5).to(Prop::x, 10);
    Steps::paused = true;
    // Two seconds pass for the timeout, but none for the delayed call and the tween, which still
    // need their full half second afterwards.
    Steps::advance(2);
    EXPECT_EQ(player->heard, "real ");
    EXPECT_EQ(player->x, 0);
    Steps::paused = false;
    Steps::advance(0.5);
    EXPECT_EQ(player->heard, "real tween ");
    EXPECT_EQ(player->x, 10);
}

TEST(Calls, NobodyWhoHasEndedHearsAnything) {
    const auto player = make<Player>();
    delayedCall(0.1, player->says("call"));
    tween(player, 0.1).to(Prop::x, 5).then(player->says("tween"));
    player->end();
    Steps::advance(1);
    EXPECT_EQ(player->heard, "");
    EXPECT_EQ(player.use_count(), 1) << "and nobody keeps it alive";
}

TEST(Tweens, ANewOneTakesOverWhatMovesWhenItsDelayIsOver) {
    const auto player = make<Player>();
    tween(player, 1).to(Prop::x, 100).to(Prop::alpha, 0).ease(Ease::linear).then(player->says("first "));
    // Takes x over at 0.5 s, where the first tween has brought it to 50, and halves that to 25 by
    // 0.75 s. Alpha goes on with the first one and is at 0.25 by then.
    tween(player, 0.5).delay(0.5).to(Prop::x, 0).ease(Ease::linear).then(player->says("second "));
    Steps::advance(0.5);
    EXPECT_NEAR(player->x, 50, 0.01);
    Steps::advance(0.25);
    EXPECT_NEAR(player->x, 25, 1);
    EXPECT_NEAR(player->alpha, 0.25, 0.01) << "the old one keeps its other property";
    EXPECT_TRUE(isTweening(*player));
    Steps::advance(0.3);
    EXPECT_EQ(player->x, 0);
    EXPECT_EQ(player->alpha, 0);
    EXPECT_EQ(player->heard, "first second ");
    EXPECT_FALSE(isTweening(*player));
}

TEST(Tweens, RepeatThereAndBack) {
    const auto player = make<Player>();
    // Without a count it repeats until stopTweens() ends it, so x swings between 10 and 0 every
    // half second.
    tween(player, 0.5).to(Prop::x, 10).ease(Ease::linear).repeat().yoyo();
    for (const double expected : {10, 0, 10, 0}) {
        Steps::advance(0.5);
        EXPECT_NEAR(player->x, expected, 0.1);
    }
    stopTweens(*player);
    EXPECT_FALSE(isTweening(*player));
}

TEST(Frames, HandOnWholeStepsAndNeverSkip) {
    const auto player = make<Player>();
    Steps::onFrame.add(player->says("."));
    struct {
        int64_t microseconds;
        // One step is about 16,667 microseconds. Frames slightly shorter or longer still give one
        // step, and a frame of 0.9 s gives no more than two.
        const char* steps;
    } const cases[] = {{16667, "."}, {15100, "."}, {18200, "."}, {33400, ".."}, {900000, ".."}, {16667, "."}};
    for (const auto& [microseconds, steps] : cases) {
        player->heard.clear();
        Steps::frame(microseconds);
        EXPECT_EQ(player->heard, steps) << microseconds;
    }
    // The frames add up to 1,000,034 microseconds, or 1000.034 ms, though the long one brought
    // only two steps.
    EXPECT_NEAR(Steps::now(), 1000.034, 0.001) << "real time is never shortened";
}
