/*
 * Records the sound of two plays, one chain of blasts and three whole levels, and reports its peak
 * and how many effects ran at once. After each step the ear is asked for as much sound as the
 * game's time has moved on, so the recording keeps pace with the play and not with the clock on
 * the wall.
 */
#include <SDL_mixer.h>

#include <cmath>

#include "bench/Bench.h"
#include "bench/Session.h"
#include "bench/WorstWord.h"
#include "game/level/flow/LevelController.h"
#include "harness/Ear.h"
#include "harness/Tour.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"

namespace {

// What leaves the loudspeaker during a play. It stays in build/NAME.raw: 44100 times a second a float for left and one for right.
void record(const char* name, void (*play)()) {
    Session::film(1, Tour::HIGHEST_LEVEL, [=](Session& session) {
        // Pictures don't matter here, so few are drawn. onFrame still runs after each step.
        session.stepsAFrame = 600;
        Ear ear(Files::package / "sound");
        session.reseed();
        const double begin = Steps::now();
        Ear::Samples heard;
        int channels = 0;
        session.onFrame = [&] {
            channels = std::max(channels, Mix_Playing(-1));
            // Seconds played less seconds heard. A moment takes two floats: after 2 seconds, 88200
            // floats are 1 second, so 1 is missing.
            const double missing = (Steps::now() - begin) / 1000 - double(heard.size()) / 2 / Ear::RATE;
            if (missing <= 0) return;
            const auto more = ear.listen(missing);
            heard.insert(heard.end(), more.begin(), more.end());
        };
        play();

        float peak = 0;
        for (const float sample : heard) peak = std::max(peak, std::abs(sample));
        Bench::report(Text::join("the sound of ", name, ": its peak"), peak, "", 1);
        // Given -1, SDL_mixer changes nothing and returns the number of its channels, which is the
        // budget.
        Bench::report("… the most effects at once", channels, "", Mix_AllocateChannels(-1));
        Files::write(Text::join("build/", name, ".raw"), {reinterpret_cast<const char*>(heard.data()), heard.size() * sizeof(float)});
    });
}

}

static const Bench mix("mix", [] {
    record("blasts", [] {
        drawWorstWord();
        Steps::advance(5);
    });
    record("levels", [] {
        Tour tour;
        for (const int level : {195, 20, 664}) tour.play(level);
    });
});
