/*
 * Feeds touches and time into the display tree and checks what comes out: sizes, who hears which
 * touch, button triggers and the frames of a clip. The tests share one Stage and move time on by
 * hand with Steps, so each pause below is exact. Listeners note what reaches them as a string of
 * letters, which makes the order of phases part of every comparison.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "runtime/display/Button.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

Ref<Quad> quad(double width, double height) { return make<Quad>(Rect{0, 0, width, height}, 0); }

// The press gets a step of its own; the move and the release share the next one. A tap thus takes
// 0.04 s of run time, of which 0.02 s come after the release and add to a pause that follows.
void tap(Point from, Point to) {
    Stage::get().touch(Touch::began, 0, from);
    Steps::advance(0.02);
    Stage::get().touch(Touch::moved, 0, to);
    Stage::get().touch(Touch::ended, 0, to);
    Steps::advance(0.02);
}

// The phase is used as an index into the letters, so their order must follow the numbers of the
// phases: hover, leaving, began, moved, ended.
struct Listener : Owner {
    std::string heard;
    void hear(const Touch& touch) { heard += "hlbme"[touch.phase]; }
};

}

TEST(DisplayTree, SizesAreThoseOnTheScreen) {
    const auto group = make<Container>();
    const auto child = quad(20, 10), hidden = quad(500, 500);
    group->addChild(child);
    group->addChild(hidden);
    hidden->visible = false;
    child->x = 5;
    // A quarter turn swaps the sides, so 20 × 10 is 10 wide. The cosine isn't exactly zero, hence
    // the tolerance.
    child->rotation = std::numbers::pi / 2;
    EXPECT_NEAR(child->width(), 10, 1e-9);
    child->rotation = 0;
    group->setScale(2);
    // Twice the 20 of the child; the hidden 500 don't count.
    EXPECT_EQ(group->width(), 40);
    // A width is set by way of the scale: 60 / 20 = 3.
    group->setWidth(60);
    EXPECT_EQ(group->scaleX, 3);
    // The clip is in the group's own coordinates: of the child, which reaches from 5 to 25, it
    // leaves 5, and 5 × 3 = 15.
    group->clipRect = Rect{0, 0, 10, 10};
    EXPECT_EQ(group->width(), 15);
    EXPECT_EQ(group->toLocal(group->toGlobal({3, 4})), (Point{3, 4}));
}

TEST(Touches, GoToTheTopmostAndBubbleUp) {
    auto& stage = Stage::get();
    const auto below = quad(100, 100), above = quad(50, 50), untouchable = quad(100, 100);
    // It lies over both of the others, so touches reach them only if they pass through it.
    untouchable->touchable = false;
    stage.gpu->addChild(below);
    stage.classic->addChild(above);
    stage.classic->addChild(untouchable);
    const auto onBelow = make<Listener>(), onAbove = make<Listener>(), onStage = make<Listener>();
    below->onTouch.add({onBelow, &Listener::hear});
    above->onTouch.add({onAbove, &Listener::hear});
    stage.onTouch.add({onStage, &Listener::hear});

    tap({10, 10}, {80, 80});  // keeps to where it began
    EXPECT_EQ(onAbove->heard, "bme");
    EXPECT_EQ(onBelow->heard, "");
    // Here the press is outside the upper quad, so the lower one keeps the touch even when it ends
    // under the other.
    tap({80, 80}, {10, 10});
    EXPECT_EQ(onBelow->heard, "bme");
    stage.touch(Touch::hover, 0, {10, 10});
    stage.touch(Touch::hover, 0, {80, 80});
    Steps::advance(0.02);
    EXPECT_EQ(onAbove->heard, "bmehl");
    // Two taps and two hovers bubble up to the stage, but the "l" that the upper quad hears when
    // the pointer leaves it does not.
    EXPECT_EQ(onStage->heard, "bmebmehh");
}

// When a tap closes a window, a second one soon after and nearby was meant for the window and must
// not reach what lies below. The cases enclose the limits: 32 units away is still too near and 45
// is not; 0.52 s after the release is still too soon and 0.62 s is not.
TEST(Touches, InHasteAreMeantForWhatTheFirstOneHit) {
    auto& stage = Stage::get();
    stage.area = {0, 0, 480, 800};
    const auto below = quad(480, 800);
    const auto listener = make<Listener>();
    below->onTouch.add({listener, &Listener::hear});
    // "!" stands for what a button would do: the touch has ended and still counts as over the
    // quad.
    below->onTouch.add({listener, [&](const Touch& touch) {
                            if (touch.phase == Touch::ended && touch.isOver(*below)) listener->heard += "!";
                        }});
    stage.gpu->addChild(below);
    const Point place{100, 100}, slipped{110, 100};
    const struct {
        const char* what;
        Point firstEnd;
        double pause;
        Point from, to;
        const char* heard;
    } cases[] = {
        {"at once", place, 0.1, place, place, ""},
        {"a little beside it", place, 0.5, {125, 120}, {130, 120}, ""},
        {"after a look", place, 0.6, place, place, "bme!"},
        {"elsewhere", place, 0.1, {145, 100}, {145, 100}, "bme!"},
        {"a swipe", place, 0.1, place, {200, 100}, "bme!"},
        {"the first has slipped", slipped, 0.1, place, place, ""},
        {"the second slips, which a button doesn't take", place, 0.1, place, slipped, "bme"},
    };
    // Each turn puts a window over the lower quad and closes it with the first tap. What that tap
    // did is cleared away, so only the second one is compared.
    for (const auto& [what, firstEnd, pause, from, to, heard] : cases) {
        const auto above = quad(480, 800);
        above->onTouch.add({above, [&](const Touch& touch) {
                                if (touch.phase == Touch::ended) above->destroy();
                            }});
        const auto window = make<Container>();
        window->addChild(above);
        stage.gpu->addChild(window);
        tap(place, firstEnd);
        Steps::advance(pause);
        listener->heard.clear();
        tap(from, to);
        EXPECT_EQ(listener->heard, heard) << what;
        // Long enough that the taps of this case don't count as haste in the next one.
        Steps::advance(1);
    }

    listener->heard.clear();
    // Haste alone takes nothing away: the quad that was hit first is still the one on top.
    for (int taps = 0; taps < 3; taps++) tap(place, place);
    EXPECT_EQ(listener->heard, "bme!bme!bme!") << "it is still there";

    const auto menu = make<Container>();
    stage.gpu->addChild(menu);
    const std::function<void()> drawSwitch = [&] {
        const auto drawn = quad(480, 800);
        // The local `drawn` has gone by the time of the tap, so the plain pointer is captured by
        // value. The new quad is in the menu before the old one is destroyed, and a second quick
        // tap must reach it.
        drawn->onTouch.add({drawn, [&, old = drawn.get()](const Touch& touch) {
                                listener->hear(touch);
                                if (touch.phase != Touch::ended) return;
                                drawSwitch();
                                old->destroy();
                            }});
        menu->addChild(drawn);
    };
    drawSwitch();
    listener->heard.clear();
    for (int taps = 0; taps < 2; taps++) tap(place, place);
    EXPECT_EQ(listener->heard, "bmebme") << "a switch that is drawn anew when it is tapped";
    menu->destroy();
}

TEST(Buttons, TriggerWhenATapEndsOnThem) {
    const auto button = make<Button>(make<Texture>(100, 40));
    const auto listener = make<Listener>();
    button->onTrigger.add({listener, [&] { listener->heard += "!"; }});
    Stage::get().gpu->addChild(button);
    struct {
        // The button is 100 × 40, and both the press and the release must be on it: (99, 39) is
        // still inside, x = 150 is not.
        Point from, to;
        const char* heard;
    } const cases[] = {{{10, 10}, {90, 30}, "!"}, {{10, 10}, {150, 10}, ""}, {{150, 10}, {10, 10}, ""}, {{0, 0}, {99, 39}, "!"}};
    for (const auto& [from, to, heard] : cases) {
        listener->heard.clear();
        tap(from, to);
        EXPECT_EQ(listener->heard, heard) << from.x << " to " << to.x;
    }
    // A button may go while it is being pressed.
    button->onTrigger.add({button, &Button::destroy});
    tap({10, 10}, {10, 10});
    EXPECT_EQ(Stage::get().gpu->children().size(), 0u);
}

TEST(MovieClips, RunAtTheirOwnSpeed) {
    std::vector<Ref<Texture>> frames;
    for (int i = 0; i < 3; i++) frames.push_back(make<Texture>(i + 1, 1));
    // Three frames of 0.1 s: after 0.11 s the second one shows, and after 0.31 s it has started
    // over. Without loops it stays on the last frame and stops. The extra 0.01 s keeps the checks
    // off the moment of change.
    const auto clip = make<MovieClip>(frames, 10);
    clip->setOnClock(true);
    Steps::advance(0.11);
    EXPECT_EQ(clip->frame(), 1u);
    Steps::advance(0.2);
    EXPECT_EQ(clip->frame(), 0u);
    clip->loops = false;
    Steps::advance(1);
    EXPECT_EQ(clip->frame(), 2u);
    EXPECT_FALSE(clip->isPlaying());
}
