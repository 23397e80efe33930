/*
 * Checks that the on-screen log shows the newest lines, stays above whatever is added to the stage
 * later and lets touches through to what lies beneath.
 */
#include <gtest/gtest.h>

#include "engine/log/Debugger.h"
#include "engine/log/ScreenDebugView.h"
#include "harness/Screen.h"
#include "runtime/core/Log.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

TEST(DebugPanel, ShowsTheLatestLinesAboveAllAndTakesNoTouch) {
    screenOf(480, 800);
    auto& stage = Stage::get();
    std::string traced;
    traceListener = [&](auto& line) { traced += line; };
    Debugger::log("early ");
    Debugger::init(Debugger::Target::screen);
    // The forty lines are missing from the expected trace, so this second init doesn't move the
    // output away from the screen.
    Debugger::init(Debugger::Target::trace);
    for (int line = 1; line <= 40; line++) Debugger::log(Text::join("line ", line));
    ScreenDebugView::addText("trace");
    traceListener = nullptr;

    const auto& field = ScreenDebugView::text->text("$text");
    EXPECT_EQ(traced, "early trace");
    EXPECT_TRUE(field.text().ends_with("line 39\nline 40"));
    EXPECT_LE(field.y + field.height(), 500);

    const auto window = make<Quad>(stage.area, 0);
    for (int time = 0; time < 2; time++) {
        // Each round puts the window on top again; within 1.1 seconds the log is back as last
        // child.
        stage.addChild(window);
        Steps::advance(1.1);
        EXPECT_EQ(stage.children().back(), ScreenDebugView::text);
    }
    EXPECT_EQ(stage.objectAt({50, 50}), window.get());
    ScreenDebugView::clear();
    EXPECT_EQ(field.text(), "");
}
