#include <gtest/gtest.h>

#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "map/MapController.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionController.h"
#include "map/section/SectionsView.h"
#include "tests/support/Player.h"

namespace {

constexpr double FRAME = 1.0 / 60;

Container& layer() { return *MapController::getInstance().screen->sprite; }
SectionsView& sections() { return *SectionController::getInstance().view; }
std::string screen() { return ScreenManager::getInstance().getCurrentScreenId(); }

DisplayObject& buttonOf(int level) {
    auto* const button = sections().dSection.at((level + 9) / 10)->getButton(level);
    if (!button) throw std::runtime_error("no such button");
    return *button->button;
}
// Moves a finger evenly, and leaves it there.
void slide(Point from, Point to, double seconds) {
    Stage::get().touch(Touch::began, 0, from);
    const int frames = std::max(1, int(std::round(seconds / FRAME)));
    for (int i = 1; i <= frames; i++) {
        Steps::advance(FRAME);
        const double part = double(i) / frames;
        Stage::get().touch(Touch::moved, 0, {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    }
    Steps::advance(FRAME);
}
void letGo(Point at) {
    Stage::get().touch(Touch::ended, 0, at);
    Steps::advance(FRAME);
}

}

TEST(Map, FollowsTheFingerFliesOnAndComesToRest) {
    Guest(300).play([] {
        const double before = layer().y;
        slide({500, 600}, {500, 900}, 0.2);
        EXPECT_NEAR(layer().y, before + 300, 1);
        letGo({500, 900});
        const double released = layer().y;
        double last = released, speed = INFINITY;
        for (int i = 0; i < 300; i++) {
            Steps::advance(FRAME);
            EXPECT_LE(layer().y - last, speed + 1) << "it gets faster by itself";
            speed = layer().y - last;
            last = layer().y;
        }
        EXPECT_NEAR(last - released, 750, 100);  // half of the way that it flew in a second
        EXPECT_EQ(speed, 0);

        // A finger that rests before it lets go throws nothing.
        slide({500, 900}, {500, 600}, 0.2);
        Steps::advance(0.2);
        letGo({500, 600});
        Steps::advance(1);
        EXPECT_NEAR(layer().y, last - 300, 1);
        EXPECT_EQ(screen(), Screen::MAP);
    });
}

TEST(Map, SpringsBackAtItsEnds) {
    Guest(7).play([] {
        const double height = Stage::get().area.height;
        for (int i = 0; i < 4; i++) {
            slide({500, 1500}, {500, 300}, 0.1);
            letGo({500, 300});
        }
        Steps::advance(3);
        const double end = layer().y;
        EXPECT_EQ(end, height - sections().bottom());
        slide({500, 1500}, {500, 1000}, 0.3);
        EXPECT_LT(layer().y, end - 50);   // gives way …
        EXPECT_GT(layer().y, end - 400);  // … but not all the way
        letGo({500, 1000});
        Steps::advance(1);
        EXPECT_EQ(layer().y, end);
        EXPECT_EQ(screen(), Screen::MAP);
    });
}

TEST(Map, OpensLevelsByATapAlone) {
    Guest(35).play([] {
        const auto& levels = LevelController::getInstance();
        Point button = middleOf(buttonOf(34));
        slide(button, {button.x, button.y + 80}, 0.1);  // pushes the map, with the finger on a button
        letGo({button.x, button.y + 80});
        Steps::advance(0.1);
        tap(buttonOf(34));  // stops it
        EXPECT_EQ(levels.currentLevelID, "");
        Steps::advance(0.5);
        tap(buttonOf(36));  // is closed
        EXPECT_EQ(levels.currentLevelID, "");
        button = middleOf(buttonOf(34));
        slide(button, {button.x + 5, button.y - 6}, 0.1);  // no finger keeps quite still
        letGo({button.x + 5, button.y - 6});
        EXPECT_EQ(levels.currentLevelID, "34");
    });
}
