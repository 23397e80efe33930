/*
 * Plays the map with simulated fingers and checks where it ends up and which level opens. slide
 * puts finger 0 down and moves it frame by frame, letGo lifts it, and the tests then step the
 * clock and read the layer's position, the section views and the LevelController. They cover a map
 * that flies on after a push and springs back at its ends, the line between a tap and a push, and
 * the walk of the player's picture to a new level.
 */
#include <gtest/gtest.h>

#include <set>

#include "data/LevelData.h"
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
    auto* const button = sections().getButton(level);
    // Ends the test with a message where the level has no button on the map just now, in place of
    // a null dereference.
    if (!button) throw std::runtime_error("no such button");
    return *button->button;
}
// Moves a finger evenly, and leaves it there.
void slide(Point from, Point to, double seconds) {
    Stage::get().touch(Touch::began, 0, from);
    // 0.2 seconds make 12 frames, so a slide of 300 goes 25 per frame. Rounding keeps a quotient
    // just under a whole number from losing a frame, and the minimum of 1 makes sure that a very
    // short slide still moves.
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

bool looksPressed(const DisplayObject& button) { return dynamic_cast<const Container&>(button).children().front()->scaleX < 1; }

// As the map is found after the first win of a level.
void comeBackFrom(int level) {
    UserDataController::getInstance().setPrevLevel(level);
    MapController::getInstance().reset();
}

}

TEST(Map, FollowsTheFingerFliesOnAndComesToRest) {
    Guest(300).play([] {
        const double before = layer().y;
        slide({500, 600}, {500, 900}, 0.2);
        EXPECT_NEAR(layer().y, before + 300, 1);
        letGo({500, 900});
        const double released = layer().y;
        // Infinity lets the first frame pass whatever its speed; from then on a step may exceed
        // the one before by 1 at most.
        double last = released, speed = INFINITY;
        for (int i = 0; i < 300; i++) {
            Steps::advance(FRAME);
            EXPECT_LE(layer().y - last, speed + 1) << "it gets faster by itself";
            speed = layer().y - last;
            last = layer().y;
        }
        // The finger made 300 in 0.2 seconds, which is 1500 a second, and half of that is 750.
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
        // The finger goes 500 beyond the end while the layer may follow by 50 to 400, and the
        // release must bring it back to exactly the same y.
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
        // The map is still flying from the push, so this touch is spent on it and must not open
        // level 34, though that level is open to the player.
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

TEST(Map, TakesTheFingerFromAButtonWhenItIsPushed) {
    Guest(35).play([] {
        const Point at = middleOf(buttonOf(34));
        // 4 is too little to count as a push, so the button keeps its pressed look; the 40 below
        // is enough to give the finger to the map.
        slide(at, {at.x, at.y + 4}, 0.1);
        EXPECT_TRUE(looksPressed(buttonOf(34)));
        Stage::get().touch(Touch::moved, 0, {at.x, at.y + 40});  // the button goes with the finger, and still lies under it
        Steps::advance(0.3);
        EXPECT_FALSE(looksPressed(buttonOf(34)));
        letGo({at.x, at.y + 40});
        EXPECT_FALSE(LevelController::getInstance().detail);
        tap(buttonOf(34));
        EXPECT_TRUE(LevelController::getInstance().detail);
    });
}

// Down to the first level as fast as a finger can, without a bare spot and without keeping what has passed.
TEST(Map, ShowsEveryLevelWholeOnEveryScreen) {
    const Guest guest(430);
    for (const auto& [width, height, dots] : {std::array{1080, 1920, 480}, {1536, 2048, 264}, {480, 800, 213}}) {
        SCOPED_TRACE(width);
        Device::screenWidth = width;
        Device::screenHeight = height;
        Device::dotsPerInch = dots;
        Stage::get().area = {0, 0, double(width), double(height)};
        guest.play([] {
            const Rect area = Stage::get().area;
            // On a screen 1920 high a stroke runs from 1728 to 384, which is 1344 in two frames,
            // and a new one starts every 30 frames, up to 30 in all.
            const Point low{area.width / 2, area.height * 0.9}, high{area.width / 2, area.height * 0.2};
            std::set<int> reached;
            for (int frame = 0; frame < 900 && !testing::Test::HasFailure(); frame++) {
                if (frame % 30 == 0) {
                    slide(low, high, 2 * FRAME);
                    letGo(high);
                }
                Steps::advance(FRAME);
                EXPECT_LE(sections().dSection.size(), 10u);
                for (const auto& [id, section] : sections().dSection) {
                    // A section that shows less than 100 of its height is passed over; one that
                    // shows more must already have its picture and all ten buttons.
                    if ((layer().matrix() * section->sprite->bounds()).within(area).height < 100) continue;
                    EXPECT_TRUE(section->picture && section->vLevelButton.size() == 10) << "section " << id;
                    for (const auto& level : section->vLevelButton) {
                        const Rect box = level->button->bounds();
                        EXPECT_TRUE(box.x >= 0 && box.x + box.width <= area.width) << level->model.number;
                        reached.insert(level->model.number);
                    }
                }
            }
            // Counts the distinct numbers up to 400. Higher ones may be reached as well, near the
            // start at 430, and don't count.
            EXPECT_EQ(std::distance(reached.begin(), reached.upper_bound(400)), 400);
        });
    }
}

TEST(Map, LeadsThePictureOnToTheNewLevelAndOpensIt) {
    Guest(41).play([] {
        const auto& levels = LevelController::getInstance();
        comeBackFrom(40);
        const auto& picture = *sections().userPic->sprite;
        // The picture still waits at level 40 after 1.4 seconds; the level is closed at 3.4 and
        // open by 3.6.
        Steps::advance(1.4);
        EXPECT_EQ(picture.y, sections().getPosition(40).y);
        Steps::advance(2);
        EXPECT_FALSE(levels.detail);
        Steps::advance(0.2);
        EXPECT_EQ(picture.x, sections().getPosition(41).x);
        EXPECT_NEAR(picture.toGlobal({}).y, Stage::get().area.height / 2, 1);
        EXPECT_TRUE(levels.detail && levels.currentLevelID == "41");
    });
}

TEST(Map, OpensNoLevelForWhoIsBusyWithSomethingElse) {
    const Guest guest(41);
    const std::function<void()> doings[] = {
        [] {
            tap(buttonOf(41));  // while it still looks locked
            ASSERT_TRUE(LevelController::getInstance().detail);
            Steps::advance(1);
            Device::onBackKey.call();
        },
        [] { Device::onBackKey.call(); },  // asks whether to leave
        [] {
            // No letGo follows: the finger stays down for the five seconds in which the level
            // would open by itself.
            slide({500, 600}, {500, 700}, 0.2);
        },
    };
    for (const auto& doing : doings) {
        guest.play([&] {
            comeBackFrom(40);
            Steps::advance(0.1);
            doing();
            Steps::advance(5);
            EXPECT_FALSE(LevelController::getInstance().detail) << &doing - doings;
            EXPECT_EQ(sections().userPic->sprite->y, sections().getPosition(41).y);
        });
    }
}

TEST(Map, EndsWithThePromiseOfMoreLevels) {
    Guest(LevelData::MAX_LEVEL).play([] {
        for (int i = 0; i < 3; i++) {
            slide({500, 400}, {500, 1500}, 0.1);
            letGo({500, 1500});
        }
        Steps::advance(3);
        const auto& [id, last] = *sections().dSection.rbegin();
        EXPECT_EQ(id, LevelData::MAX_SECTION);
        // COMING_SOON_HEIGHT is in the map's own units, so it is scaled by 1080 / 760, about 1.42,
        // to compare it with stage coordinates; the last section starts that far down the stage.
        EXPECT_NEAR(last->sprite->toGlobal({}).y, MobileSectionView::COMING_SOON_HEIGHT * 1080 / 760, 1);
        EXPECT_TRUE(sections().getButton(LevelData::MAX_LEVEL)->arrow);
    });
}
