/*
 * Tries the classic button, the alignment of children and the scroll bar with touches given in
 * stage coordinates. The widgets are built around display objects that already exist and move or
 * scale them, so the tests read the result from those objects. Time is moved on between touches to
 * let the animations finish, or to catch them midway.
 */
#include <gtest/gtest.h>

#include "engine/classic/CheckBox.h"
#include "engine/classic/ChildrenUtil.h"
#include "engine/classic/ClassicButton.h"
#include "engine/classic/GenericScroll.h"
#include "harness/Screen.h"
#include "runtime/display/Quad.h"

TEST(ClassicButtons, ClickOnceWhereTheyRest) {
    screenOf(480, 800);
    const auto clip = make<Container>();
    clip->addChild(make<Quad>(Rect{0, 0, 100, 50}, 0));
    clip->x = 200;
    clip->y = 100;
    clip->setScale(2);
    Stage::get().classic->addChild(clip);
    int clicks = 0;
    const auto button = make<ClassicButton>(clip, Callback{clip, [&] { clicks++; }});
    // At rest the button covers x 200 to 400 and y 100 to 200. Pressed, it shrinks about its
    // middle and no longer reaches {201, 101}, so a release is judged by the area at rest.
    struct {
        Point from, to;
        int clicks;
    } const cases[] = {
        {{300, 150}, {300, 150}, 1},
        {{300, 150}, {201, 101}, 1},  // inside it, though not while it is pressed
        {{300, 150}, {420, 150}, 0},  // dragged off
        {{100, 150}, {300, 150}, 0},  // dragged onto it
    };
    for (const auto& [from, to, expected] : cases) {
        clicks = 0;
        drag(from, to);
        EXPECT_EQ(clicks, expected) << from.x << " to " << to.x;
    }
    clicks = 0;
    // Both fingers go down before either is lifted; the second must not add a click.
    for (const auto phase : {Touch::began, Touch::ended}) {
        for (const int finger : {0, 1}) Stage::get().touch(phase, finger, {300, 150});
    }
    Steps::advance(1);
    EXPECT_EQ(clicks, 1) << "with two fingers";
    EXPECT_EQ(clip->x, 200);
    EXPECT_EQ(clip->scaleX, 2);

    Stage::get().touch(Touch::began, 0, {300, 150});
    Steps::advance(0.1);
    EXPECT_NEAR(clip->bounds().x + clip->width() / 2, 300, 1e-9);  // it shrinks about its middle
    // Destroyed in the middle of a press: the release that follows must not click.
    button->destroy();
    Stage::get().touch(Touch::ended, 0, {300, 150});
    clicks = 0;
    Steps::advance(0.1);
    EXPECT_EQ(clicks, 0);
}

TEST(Children, MoveToZeroTogether) {
    Container group;
    for (const double x : {25, 10, 40}) {
        group.addChild(make<Quad>(Rect{0, 0, 1, 1}, 0));
        group.children().back()->x = x;
        group.children().back()->y = 7;
    }
    // Only x is asked for. The smallest, 10, is taken from each, so 25, 10, 40 become 15, 0, 30,
    // and y keeps its 7.
    ChildrenUtil::setToZero(group, true, false);
    EXPECT_EQ(group.children()[0]->x, 15);
    EXPECT_EQ(group.children()[1]->x, 0);
    EXPECT_EQ(group.children()[2]->y, 7);
}

TEST(ScrollBars, MoveWhatTheyCannotShow) {
    screenOf(480, 800);
    const auto add = [](double x, double height) {
        const auto made = make<Quad>(Rect{0, 0, 20, height}, 0);
        made->x = x;
        made->y = 100;
        Stage::get().classic->addChild(made);
        return made;
    };
    // The thumb can travel 200 - 40 = 160 and the content hides 500 - 200 = 300. Moving the thumb
    // by 80 is half the way and lifts the content by 150.
    const auto content = add(0, 500), track = add(100, 200), thumb = add(100, 40), up = add(200, 10), down = add(300, 10);
    const auto scroll = make<GenericScroll>(track, thumb, content);
    scroll->setButtons(up, down);
    drag({110, 120}, {110, 200});  // half of its way
    Steps::advance(1);
    EXPECT_EQ(thumb->y, 180);
    EXPECT_EQ(content->y, 100 - 150);
    // Held at the end of the track, where the thumb stands at 260.
    drag({110, 200}, {110, 900});
    tap({305, 105});  // there is no further
    Steps::advance(1);
    EXPECT_EQ(content->y, 100 - 300);
    tap({205, 105});
    // One tap moves the thumb 5 back from 260.
    EXPECT_EQ(thumb->y, 255);
    scroll->destroy();
    drag({110, 260}, {110, 100});
    EXPECT_EQ(thumb->y, 255);
}
