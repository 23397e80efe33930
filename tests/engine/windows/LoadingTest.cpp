/*
 * Drives the loading indicator, the connection-error window, the screen covers and the update
 * window through broadcast events, presses and time moved on by Steps::advance, then looks at what
 * hangs on the stage. Covers are looked for in the classic container, windows in GpuGlobal::FRONT.
 * Each test begins with screenOf, since the touch points and sizes below are meant for a stage of
 * 480 by 800. Controllers, device state and listeners are global, so a test sets those it depends
 * on before it opens anything.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <set>

#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/MobileButtonEvent.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "engine/window/BackKey.h"
#include "harness/Finger.h"
#include "harness/Folder.h"
#include "harness/Screen.h"
#include "harness/Windows.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/loading/DataLoaderView.h"
#include "meta/loading/DataLoderController.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/loading/PreloaderView.h"
#include "meta/loading/UpdateAppView.h"
#include "meta/map/MobileMapScreen.h"
#include "runtime/core/Log.h"
#include "runtime/device/Device.h"
#include "runtime/display/Worker.h"

namespace {

// Looked up at each call instead of being kept, so it is the container of the stage as it stands
// at that moment.
Container& classic() { return *Stage::get().classic; }
size_t windows() { return GpuGlobal::FRONT->children().size(); }

void broadcast(std::string_view type) { EventBroadcaster::broadcastEvent(DataLoaderEvent(type)); }
void pressBack() { EventBroadcaster::broadcastEvent(MobileButtonEvent(MobileButtonEvent::BACK)); }

// Counts its calls, so a test can tell an action that was dropped (0) from one that ran once or
// was repeated.
struct Action : Owner {
    int times = 0;
    void run() { times++; }
};

}

TEST(LoadingIndicator, StaysWhileAnybodyWaits) {
    screenOf(480, 800);
    constexpr auto SHOW = DataLoaderEvent::SHOW_DATA_LOADER, DESTROY = DataLoaderEvent::DESTROY_DATA_LOADER;
    DataLoderController::getInstance().init(classic(), make<DataLoaderView>());
    const auto isShown = [] { return !classic().children().empty(); };
    // Must be ignored, not counted as minus one. Ignored, the next three events bring the waits to
    // 1, 2, 1 and the indicator stays; counted, they would give 0, 1, 0 and it would be gone.
    broadcast(DESTROY);  // of a wait that nobody began
    broadcast(SHOW);
    broadcast(SHOW);
    broadcast(DESTROY);
    Steps::advance(1);
    EXPECT_TRUE(isShown());
    EXPECT_EQ(Stage::get().objectAt({5, 5})->parent(), classic().children().front().get());  // nothing below can be touched
    broadcast(DESTROY);
    // Shorter than the delay before the indicator leaves. The SHOW that follows has to call off
    // the pending removal; the full second after it would reveal a removal that still ran.
    Steps::advance(0.05);
    broadcast(SHOW);  // the next one begins at once: no flicker
    Steps::advance(1);
    EXPECT_TRUE(isShown());
    broadcast(DESTROY);
    // The last DESTROY takes nothing away at once; the indicator goes within the next 0.15
    // seconds.
    EXPECT_TRUE(isShown());
    Steps::advance(0.15);
    EXPECT_FALSE(isShown());
}

TEST(ConnectionError, HoldsAnActionBackUntilTheNetworkReturns) {
    screenOf(480, 800);
    Device::network = false;
    auto& checker = ConnectionCheckerController::getInstance();
    const auto first = make<Action>(), second = make<Action>();
    checker.showView(false, {first, &Action::run});
    // The later action takes the place of the earlier one: at the end the first has run 0 times
    // and the second once.
    checker.showView(false, {second, &Action::run});  // in the same window
    Steps::advance(5);
    EXPECT_EQ(windows(), 1u);
    EXPECT_FALSE(MobileMapScreen::isEnable);
    EXPECT_FALSE(GpuGlobal::CONTAINER->touchable);

    Device::network = true;
    // The network is not noticed at the instant it returns, but within these 2.2 seconds the map
    // must be enabled again and the action run.
    Steps::advance(2.2);
    EXPECT_TRUE(MobileMapScreen::isEnable);
    EXPECT_EQ(second->times, 1);
    // Time enough to show that the action does not run a second time and that the window leaves
    // nothing behind in either container.
    Steps::advance(5);
    EXPECT_EQ(windows(), 0u);
    EXPECT_EQ(GpuGlobal::CONTAINER->children().size(), 0u);
    EXPECT_EQ(first->times, 0);
    EXPECT_EQ(second->times, 1);
}

TEST(ConnectionError, ClosesAtATapAndTriesAgain) {
    screenOf(480, 800);
    Device::network = false;
    const auto action = make<Action>();
    ConnectionCheckerController::getInstance().showView(true, {action, &Action::run});
    Steps::advance(1);
    // The network is still off here, so it is the press alone that closes the window and runs the
    // action.
    pressBack();
    Steps::advance(1);
    EXPECT_EQ(action->times, 1);
    EXPECT_EQ(windows(), 0u);
    // Without arguments, and after an earlier window was closed by hand: a new one must still
    // come.
    ConnectionCheckerController::getInstance().showView();
    Steps::advance(1);
    EXPECT_EQ(windows(), 1u);
}

// Also from who comes to stand beneath it later.
TEST(WhatCoversTheScreen, TakesTheTouchesAndTheBackKey) {
    screenOf(480, 800);
    const StorageFolder folder;
    SharedObjectPersist::getInstance().init("covers");
    const auto indicator = make<DataLoaderView>();
    Ref<GameLoaderView> tips;
    Ref<PreloaderView> preloader;
    // The indicator is one object that is created and destroyed again, while the other two are
    // built when shown. Their references live outside the table so that hide reaches the object
    // that show made.
    const struct {
        const char* name;
        std::function<void()> show, hide;
    } covers[] = {
        {"indicator", [&] { indicator->create(classic()); }, [&] { indicator->destroy(); }},
        {"tips", [&] { tips = make<GameLoaderView>(classic()); }, [&] { tips->destroy(); }},
        {"preloader", [&] { preloader = make<PreloaderView>(classic()); }, [&] { preloader->destroy(); }},
    };
    for (const auto& cover : covers) {
        SCOPED_TRACE(cover.name);
        cover.show();
        // Bound after the cover is up. If the latest binding simply won, this action would get the
        // press, but the cover has to keep it.
        const auto beneath = make<Action>();
        BackKey::bind({beneath, &Action::run});
        pressBack();
        EXPECT_EQ(beneath->times, 0);
        for (const Point point : {Point{1, 1}, Point{240, 400}, Point{479, 799}}) {
            // Climbs from the touched object to classic() or to an object without a parent. Ending
            // at classic() means the touch landed in the cover; the three points are two opposite
            // corners and the middle.
            const auto* top = Stage::get().objectAt(point);
            while (top->parent() && top != &classic()) top = top->parent();
            EXPECT_EQ(top, &classic()) << point.x;
        }
        cover.hide();
        // The same binding, untouched since, now gets the press, so the cover held it back without
        // removing it.
        pressBack();
        EXPECT_EQ(beneath->times, 1);
    }
}

TEST(WhatCoversTheScreen, StaysUntilTheNextScreenHasBeenDrawn) {
    screenOf(480, 800);
    const StorageFolder folder;
    SharedObjectPersist::getInstance().init("covers");
    for (const bool isStart : {true, false}) {
        // Atomic because the worker's thread reads it while the test writes it, and declared
        // before the worker so that it outlives it.
        std::atomic<bool> isDrawn = false;
        Worker worker;
        // Ref<Owner> gives both branches a common type. The result is not kept here, so the view
        // has to last without the test holding it.
        isStart ? Ref<Owner>(make<PreloaderView>(classic())) : make<GameLoaderView>(classic());
        const auto draw = [&] {
            while (!isDrawn) std::this_thread::yield();
        };
        // Has to be under way before DESTROY is broadcast: the view is to find unfinished drawing
        // and wait for it, even for a whole second.
        Worker::run(draw, [] {});
        EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
        Steps::advance(1);
        EXPECT_FALSE(classic().children().empty()) << isStart;
        // Must come before finish(), as draw cannot return until it is set.
        isDrawn = true;
        worker.finish();
        Steps::advance(0.1);
        EXPECT_TRUE(classic().children().empty()) << isStart;
    }
}

TEST(Preloader, FillsItsBarAndClosesWhenThereIsSomethingToSee) {
    screenOf(480, 800);
    // insert() reports false for a frame already present, so two languages that share a logo fail.
    std::set<int> logos;  // each says in its language what the game is
    for (const auto* const language : {"pt", "en", "es", "fr", "de"}) {
        LanguageData::LANGUAGE = language;
        const auto view = make<PreloaderView>(classic());
        auto& art = dynamic_cast<Clip&>(*classic().children().back());
        EXPECT_TRUE(logos.insert(art.clip("$logo").currentFrame()).second) << language;
        auto& bar = art.clip("$loader.$bar");
        const double width = bar.width();
        // The bar starts a full width left of its end place, 64, and each plain updateBar() moves
        // it a quarter of the width. With a width of 100, x goes from -36 to -11.
        EXPECT_EQ(bar.x, 64 - width);
        view->updateBar();
        EXPECT_EQ(bar.x, 64 - width * 3 / 4);
        // Far more than the three quarters still open, yet the bar stops at 64.
        view->updateBar(7);
        EXPECT_EQ(bar.x, 64);
        EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
        // A late step after closing must neither fail nor bring the view back. With no drawing
        // pending, the view is gone without any time passing.
        view->updateBar();
        EXPECT_TRUE(classic().children().empty());
    }
}

TEST(Tips, SuitTheHighestLevel) {
    screenOf(480, 800);
    const StorageFolder folder;
    SharedObjectPersist::getInstance().init("tips");
    struct {
        int level;
        std::set<int> frames;
    } const cases[] = {{1, {1}}, {9, {1, 2}}, {720, {1, 2, 3, 4, 5}}, {721, {1, 2, 3, 4, 5, 6}}};
    for (const auto& [level, frames] : cases) {
        // Set before the view is made, because the frame is read as soon as it exists.
        States::setData(States::USER_DATA_MAX_LEVEL, level);
        std::set<int> seen;
        // The frame varies from view to view, so many are made to see them all. If six frames came
        // up equally often, one given frame would be missed with a chance of (5/6)^100, about one
        // in eighty million.
        for (int i = 0; i < 100; i++) {
            const auto view = make<GameLoaderView>(classic());
            seen.insert(dynamic_cast<Clip&>(*classic().children().back()).clip("$content").currentFrame());
            view->destroy();
        }
        EXPECT_EQ(seen, frames) << level;
    }
}

TEST(UpdateWindow, ComesOnceARun) {
    screenOf(480, 800);
    const StorageFolder folder;
    std::string link;
    // Keeps the address instead of opening it, so the test can check where the button leads.
    Device::openLink = [&](auto& address) { link = address; };
    const auto window = make<UpdateAppView>();
    Steps::advance(1);
    pressBack();  // nothing to close it with
    Steps::advance(1);
    // Stops the test here if the window is missing, since the press below needs its button.
    ASSERT_EQ(windows(), 1u);
    press("$play");
    Steps::advance(1);
    EXPECT_TRUE(link.starts_with("market:")) << link;
    EXPECT_EQ(windows(), 0u);
    // A second window in the same run must put nothing on the screen, not even at first.
    make<UpdateAppView>();
    EXPECT_EQ(windows(), 0u);
}

// Of what would be seen, it finds the pictures whose page nobody has in memory.
struct Inspector : Painter {
    void picture(const Texture& texture, const Rect&, const Look&, uint32_t) override {
        EXPECT_TRUE(!texture.page || texture.page->isDrawn()) << texture.name;
    }
    void fill(const Rect&, const Look&, uint32_t) override {}
    void clip(const Rect&, const Look&) override {}
    void unclip() override {}
};

// Opened and drawn in the language with the longest words; whatever is missing in the art shows in the log.
TEST(AllWindows, FindTheirArt) {
    screenOf(480, 800);
    const StorageFolder folder;
    Texture::needsPixels = true;
    traceListener = [](auto& line) { EXPECT_FALSE(line.starts_with("[ART]")) << line; };
    LanguageController::init("de");
    // Holds a reference to each window, so none disappears for want of an owner while the later
    // ones open.
    std::vector<Ref<Owner>> open;
    for (const auto& window : allWindows()) {
        SCOPED_TRACE(window.name);
        open.push_back(window.open());
        Steps::advance(1);
        Inspector inspector;
        Stage::get().show(inspector, {});
    }
    // The listener is global and would otherwise go on checking the log of later tests.
    traceListener = nullptr;
}
