/*
 * Builds windows out of named rectangles and checks how GpuObject turns them into pictures and
 * buttons, places them and answers touches and the Back key. The names of the buttons that were
 * pressed are strung together in heard, so one comparison shows which answered, how often and in
 * what order. The screen must be set up before a window is built, because its scale comes from the
 * stage's width, and time has to pass after opening before it takes any input.
 */
#include <gtest/gtest.h>

#include "engine/event/EventBroadcaster.h"
#include "engine/event/MobileButtonEvent.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuObject.h"
#include "engine/window/WindowAnimationUtil.h"
#include "harness/Screen.h"
#include "runtime/display/Quad.h"
#include "runtime/time/Steps.h"

namespace {

// A part of a window, drawn as a rectangle from its own corner on.
Ref<Container> part(const std::string& name, Rect area) {
    const auto made = make<Container>();
    made->name = name;
    made->x = area.x;
    made->y = area.y;
    made->addChild(make<Quad>(Rect{0, 0, area.width, area.height}, 0xFFFFFF));
    return made;
}

Ref<Container> clipOf(std::vector<Ref<Container>> parts) {
    const auto clip = part("window", {0, 0, 480, 400});
    for (const auto& each : parts) clip->addChild(each);
    return clip;
}

// Stands in for a real window: it owns the GpuObject and is the owner its button callbacks are
// bound to.
struct Window : Owner {
    Ref<GpuObject> gpu;
    std::string heard;

    // The parts are laid out for a width of 480, so a stage of 1080 enlarges them by 2.25.
    explicit Window(std::vector<Ref<Container>> parts) : gpu(make<GpuObject>(*clipOf(std::move(parts)), StageUtil::STAGE_WIDTH / 480.0)) {}

    void open() {
        // The name is copied into the callback, which is called long after this loop has ended.
        for (const auto& [name, button] : gpu->dButtons) gpu->addEventToButton(name, {this, [this, name = name] { heard += name; }});
        gpu->center();
        GpuGlobal::FRONT->addChild(gpu->container);
        WindowAnimationUtil::show(gpu->container);
    }
};

void pressBack() { EventBroadcaster::broadcastEvent(MobileButtonEvent(MobileButtonEvent::BACK)); }

}

class Windows : public testing::TestWithParam<std::pair<int, int>> {};

TEST_P(Windows, SlideInAndAnswerTouchesAndTheBackKey) {
    const auto [width, height] = GetParam();
    screenOf(width, height);
    const double scale = width / 480.0;
    const auto window = make<Window>(std::vector{part("$close", {430, 5, 40, 40}), part("$play", {140, 300, 200, 60})});
    window->open();

    const auto& container = *window->gpu->container;
    // Opening begins with the window a whole width to the left, just out of sight.
    EXPECT_EQ(container.x, -container.width());
    Steps::advance(0.3);
    EXPECT_GT(container.x, 0);  // a little too far, and back
    pressBack();
    EXPECT_EQ(window->heard, "");  // the press that opened it
    Steps::advance(0.3);
    EXPECT_EQ(container.x, 0);
    // Centred in whole units: at 1080 by 1920 the height is 400 * 2.25 = 900, so y is 960 - 450 =
    // 510.
    EXPECT_EQ(container.y, height / 2 - int(400 * scale) / 2);

    // Turns a place in the layout into one on the stage. Only y needs the container's offset, as x
    // has come to rest at 0.
    const auto onWindow = [&](double x, double y) { return Point{x * scale, container.y + y * scale}; };
    tap(onWindow(240, 330));
    EXPECT_EQ(window->heard, "$play");
    tap(onWindow(240, 200));                       // the picture
    // A press let go outside the button must not count, just as the tap on the bare picture before
    // it must not.
    drag(onWindow(240, 330), onWindow(240, 200));  // changed his mind
    EXPECT_EQ(window->heard, "$play");
    // Just inside the corner of the close button at 430 and 5, which tests the scaled edge. The
    // Back key then has to do the same as this tap.
    tap(onWindow(431, 6));
    pressBack();
    EXPECT_EQ(window->heard, "$play$close$close");
}

INSTANTIATE_TEST_SUITE_P(Sizes, Windows, testing::Values(std::pair{480, 800}, std::pair{1080, 1920}, std::pair{1536, 2048}),
                         [](auto& size) { return std::to_string(size.param.first); });

TEST(BackKey, ClosesTheTopmostWindowAlone) {
    screenOf(480, 800);
    const auto below = make<Window>(std::vector{part("$close", {0, 0, 40, 40})});
    // Has no $close, so the Back key has to find $cancel, and must not take $ok.
    const auto above = make<Window>(std::vector{part("$cancel", {0, 0, 40, 40}), part("$ok", {0, 0, 40, 40})});
    below->open();
    Steps::advance(1);
    above->open();
    Steps::advance(1);
    // A window may go while it answers.
    above->gpu->addEventToButton("$cancel", {above, [&] {
                                                 // Written before the window is destroyed, so heard
                                                 // proves that the callback ran.
                                                 above->heard += "gone";
                                                 above->gpu->destroy(true);
                                             }});
    Steps::advance(1);
    pressBack();
    EXPECT_EQ(above->heard, "gone");
    EXPECT_EQ(below->heard, "");
    // With the upper window gone, the same key reaches the one below.
    pressBack();
    EXPECT_EQ(below->heard, "$close");
    // The window stays where it is but no longer answers the Back key.
    below->gpu->removeEvents();
    pressBack();
    EXPECT_EQ(below->heard, "$close");
}

TEST(Windows, MakeButtonsOfWhatIsNamedSo) {
    screenOf(960, 1600);
    const auto hidden = part("$close", {0, 0, 40, 40}), deep = part("panel", {0, 0, 40, 40});
    hidden->visible = false;
    deep->addChild(part("$play", {0, 0, 40, 40}));
    Window window({hidden, deep, part("my_button", {10, 0, 40, 40}), part("myButton", {20, 0, 40, 40}),
                   part("$booster_button_1", {94, 304, 85, 80})});
    // Out of five candidates, two become buttons. $close is invisible, $play lies inside a panel
    // instead of directly in the window, and myButton is not named like a button.
    EXPECT_EQ(window.gpu->dButtons.size(), 2u);
    ASSERT_TRUE(window.gpu->getButton("my_button"));

    // Boosters are a little smaller than the window they stand in.
    const auto& booster = *window.gpu->getButton("$booster_button_1")->button;
    // The stage is twice as wide as the layout: 94 becomes 188 and the corner stays there. Only
    // the size is reduced, to 85 * 2 * 0.92 = 156.4, rounded up to 157.
    EXPECT_EQ(booster.x, 188);
    EXPECT_EQ(booster.up->width, std::ceil(85 * 2 * 0.92));
    window.gpu->destroy(true);
}

TEST(Windows, DrawAButtonAgainWhereItStood) {
    screenOf(960, 1600);
    const auto check = part("$cancel", {10, 20, 40, 40});
    const auto window = make<Window>(std::vector{check});
    window->open();
    Steps::advance(1);
    // Widens the part from 40 to 60 after its button was drawn. At a scale of 2 the new picture
    // must be 120 wide, with its corner still at 10 * 2 = 20.
    check->addChild(make<Quad>(Rect{0, 0, 60, 40}, 0));
    window->gpu->updateButtonVisual(*check);
    const auto& button = *window->gpu->getButton("$cancel")->button;
    EXPECT_EQ(button.up->width, 120);
    EXPECT_EQ(button.x, 20);
    // 100 lies beyond the old width of 80, in the part that was added. This tap and the Back key
    // after it leave a single $cancel in heard.
    tap(button.toGlobal({100, 10}));
    pressBack();
    EXPECT_EQ(window->heard, "$cancel");
}

TEST(Windows, StandInTheMiddleBelowABand) {
    screenOf(720, 1280);
    GpuObject window(*part("", {0, 0, 400, 534}), 1.5);
    window.container->addChild(make<Quad>(Rect{0, 0, 5, 5}, 0));
    window.center(100);
    EXPECT_EQ(window.container->x, 60);
    // Below the band 1280 - 100 = 1180 are left, whose middle is 590. The window is 534 * 1.5 =
    // 801 high, and half of that in whole units is 400, so y is 290. Across, (720 - 600) / 2 gives
    // 60.
    EXPECT_EQ(window.container->y, 100 + 590 - 400);
}
