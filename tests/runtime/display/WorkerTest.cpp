/*
 * Checks that Worker does its work aside and hands the results over during a later step, in the
 * order of asking. While a Worker object exists, finish() waits for the work and the next
 * Steps::advance delivers it, so the tests call them in that order. Without one, run() does both
 * parts before it returns.
 */
#include <gtest/gtest.h>

#include <atomic>

#include "runtime/display/Quad.h"
#include "runtime/display/Worker.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Raster.h"

namespace {

constexpr double STEP = 1.0 / 60;

}

TEST(Worker, HandsItsWorkOverOnALaterStepInOrder) {
    std::string told;
    const auto ask = [&] {
        for (const char letter : {'a', 'b', 'c'}) {
            // The work and the part that tells share this, so it lives until both are done with
            // it.
            const auto made = std::make_shared<char>();
            Worker::run([=] { *made = letter; }, [&, made] { told += *made; });
        }
    };
    ask();
    EXPECT_EQ(told, "abc") << "without a thread all is done at once";
    {
        Worker worker;
        told.clear();
        ask();
        worker.finish();
        EXPECT_EQ(told, "");
        Steps::advance(STEP);
        EXPECT_EQ(told, "abc");
        told.clear();
        // The Worker ends with this block, while these three may still be waiting.
        ask();
    }
    Steps::advance(STEP);
    // How far it came isn't fixed, so "", "a", "ab" and "abc" all pass; a gap or another order
    // doesn't.
    EXPECT_TRUE(std::string_view("abc").starts_with(told)) << "the end leaves the rest undone";
}

TEST(Worker, DrawsWhatWasThereWhenItWasAsked) {
    Files::package = "build/package";
    const auto draw = [](const Clip& clip) { return Raster::drawLater(clip, 300, 400, {}); };
    auto clip = ClipLibrary::app().create("mcLevelDetail");
    // There is no Worker yet, so the pixels are ready at once and can serve as the model.
    const auto expected = draw(*clip)->pixels();

    Worker worker;
    std::vector<Ref<Page>> pages;
    for (int i = 0; i < 10; i++) {
        pages.push_back(draw(*clip));
        draw(*clip);  // nobody wants it any more
    }
    // The clip is emptied and let go, and others like it are painted turned, while the drawings
    // may still be under way. None of this may show in them.
    clip->removeChildren();
    clip = nullptr;
    for (int i = 0; i < 20; i++) ClipLibrary::app().create("mcLevelDetail")->painted({0.8, 0.6, -0.6, 0.8, 0, 0});
    EXPECT_FALSE(pages.front()->isDrawn());
    worker.finish();
    Steps::advance(STEP);
    for (const auto& page : pages) EXPECT_TRUE(page->pixels() && page->pixels()->pixels == expected->pixels);
}

// A clip that is shown alive asks for its pictures when it is first painted.
TEST(Worker, LetsWindowsWaitForTheirPictures) {
    Worker worker;
    std::atomic<bool> mayGoOn = false;
    const auto window = make<Quad>(Rect{0, 0, 10, 10}, 0);
    tween(window, 0.1).when(Worker::catchUp()).to(Prop::x, 100);
    Steps::advance(STEP);
    worker.finish();
    const auto work = [&] {
        while (!mayGoOn) std::this_thread::yield();
    };
    // Asked for after the tween was set up, and the tween must wait for it all the same.
    Worker::run(work, [] {});
    Steps::advance(1);
    EXPECT_EQ(window->x, 0);
    // Must come before finish(), which would otherwise wait for a loop that can't end.
    mayGoOn = true;
    worker.finish();
    Steps::advance(0.2);
    EXPECT_EQ(window->x, 100);
}
