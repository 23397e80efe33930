/*
 * Finds the slowest frame after taps that open windows, on the map and then within a level. The
 * helper open labels the frames from the tap until 1.5 seconds later, and close goes on without a
 * label. The order follows the player's way: the map's windows first, then the level is started
 * and its settings are opened.
 */
#include <map>

#include "base/player/UserDataController.h"
#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Finger.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

// The windows of the main road, each opened for the first time since the start.
static const Bench taps("taps", [] {
    constexpr int LEVEL = 235;  // has all boosters
    const auto frames = Session::film(3, LEVEL, [](Session& session) {
        const auto open = [&](const char* window, const DisplayObject& button) {
            session.scene = window;
            tap(button);
            Steps::advance(1.5);
            session.scene = nullptr;
        };
        const auto close = [] {
            press("$close");
            Steps::advance(2);
        };
        const auto& bar = *UserInterfaceController::getInstance().view;
        // Looks the button up at each use, so nothing is kept while windows open and close.
        const auto level = [] { return SectionController::getInstance().view->getButton(LEVEL)->button; };
        open("the window before a level", *level());
        close();
        UserDataController::getInstance().changeHeartsAmount(-1, true, true);
        open("the lives window", *bar.sprite->children()[1]);
        close();
        // Opened without a label, since this window has already been measured as a first one.
        tap(*level());
        Steps::advance(2);
        press("$play");
        Steps::advance(8);
        open("the settings", *bar.mobileSettingsButton);
        // The settings were left open on purpose, as the quit button sits in their container.
        open("the question whether to quit", *bar.settingsContainer->quitButton);
    });
    std::map<std::string, double> slowest;
    // A new entry of the map starts at 0, so the first frame of a scene needs no special case.
    for (const auto& frame : frames) slowest[frame.scene] = std::max(slowest[frame.scene], frame.real);
    for (const auto& [window, milliseconds] : slowest) Bench::report(Text::join("a tap opens ", window), milliseconds, "ms", Bench::FRAME);
});
