#include <span>

#include "harness/Tour.h"
#include "tests/support/Guest.h"
#include "tests/support/Leaks.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// From the map through each level and back, by touch, with a picture every so many steps.
void play(std::span<const int> levels, int stepsAFrame) {
    const Guest guest(Tour::HIGHEST_LEVEL);
    act(guest.folder, [&] {
        OffscreenWindow window(360, 640);
        ASSERT_TRUE(reach(Screen::MAP));
        const auto eye = make<Owner>();
        Steps::onSave.add({eye, [&, steps = 0]() mutable {
                               if (++steps % stepsAFrame == 0) window.renderer().photograph(Stage::get());
                           }});
        Random::rules().seed(1);
        Tour tour;
        for (const int level : levels) EXPECT_NO_THROW(tour.play(level)) << level;
        EXPECT_FALSE(Leaks::areThere()) << "some things hold only each other";
        eye->end();
    });
}

}

TEST(Tour, BoxesHatsIllusionsFrogsAndPortalsLeaveNothingBehind) { play(std::span(Tour::LEVELS).first(5), 60); }

TEST(Tour, BeltsRocketsBombsSaucersAndPinkTilesLeaveNothingBehind) { play(std::span(Tour::LEVELS).subspan(5, 5), 60); }

// Takes minutes, so it is a command of its own, see ARCHITECTURE.md.
TEST(Tour, DISABLED_FiftyLevelsLeaveNothingBehind) { play(Tour::LEVELS, 11); }
