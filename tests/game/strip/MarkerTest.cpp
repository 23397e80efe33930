/*
 * Checks the short texts that rise where goal pieces are collected: how quick successions are
 * gathered into one text, and how a text moves and leaves its layer.
 */
#include <gtest/gtest.h>

#include "game/level/display/GoalText.h"
#include "game/level/display/LevelGoalController.h"
#include "harness/Screen.h"
#include "tests/support/OffscreenWindow.h"

// What follows within 0.4 s is one text with its number, 0.6 s after that; it stays for a second.
TEST(Marker, CountsWhatComesInQuickSuccession) {
    const OffscreenWindow window(480, 800);
    screenOf(480, 800);
    const auto collect = [](int boxes, double pause) {
        for (int i = 0; i < boxes; i++) {
            LevelGoalController::getInstance().addVisualRegister("boxes", {478, 400});
            Steps::advance(pause);
        }
    };
    const auto& shown = GpuGlobal::FRONT->children();
    // The last of the five comes at 0.4 s, so the text is due at 0.4 + 0.4 + 0.6 = 1.4: not yet
    // there at 1.3, there at 1.5, gone at 2.5.
    collect(5, 0.1);
    Steps::advance(0.8);
    EXPECT_EQ(shown.size(), 0);
    Steps::advance(0.2);
    ASSERT_EQ(shown.size(), 1);
    EXPECT_LE(shown[0]->bounds().x + shown[0]->width(), 480) << "none leaves the screen";
    Steps::advance(1);
    EXPECT_EQ(shown.size(), 0);

    // Half a second is longer than the 0.4 s allowed, so each box gets its own text, due at 1.0
    // and 1.5. At 1.6 both can be seen.
    collect(2, 0.5);
    Steps::advance(0.6);
    EXPECT_EQ(shown.size(), 2);
}

TEST(Marker, RisesOnTheClassicLayerToo) {
    screenOf(480, 800);
    const auto layer = make<Container>();
    GoalText::show(*layer, {100, 200}, "3 boxes");
    // The test keeps its own reference, so position and parent can still be read after the layer
    // has let the text go.
    const auto text = layer->children().at(0);
    EXPECT_NEAR(text->y + text->height() / 2, 200, 0.01);
    Steps::advance(1.1);
    EXPECT_NEAR(text->y, 160, 0.01);
    EXPECT_FALSE(text->parent());
}
