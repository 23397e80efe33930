/*
 * Records what the mixer plays: a post-mix callback on SDL's audio thread copies each buffer into
 * `heard`. The device stays paused outside listen(), which resets `heard` and `enough` before it
 * lets the device run, then blocks on the semaphore until hear() has enough and pauses it again.
 */
#include "harness/Ear.h"

#include <SDL_log.h>
#include <SDL_mixer.h>

#include <thread>

#include "runtime/audio/Mixer.h"
#include "runtime/time/Steps.h"

namespace {

constexpr SDL_AudioDeviceID DEVICE = 2;  // the first one opened

}

Ear::Ear(const std::filesystem::path& sounds) {
    // The one driver that needn't keep to the clock.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", "/dev/null", 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    SDL_LogSetOutputFunction(nullptr, nullptr);  // or SDL warns of that driver
    Mixer::open(sounds);
    SDL_PauseAudioDevice(DEVICE, 1);
    // Effects become available while time passes, so the constructor returns only once this one is
    // there.
    while (!Mixer::hasEffect("sClick")) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Steps::advance(0.01);
    }
    const auto onMixed = [](void* ear, uint8_t* mix, int bytes) {
        static_cast<Ear*>(ear)->hear({reinterpret_cast<float*>(mix), size_t(bytes) / sizeof(float)});
    };
    Mix_SetPostMix(onMixed, this);
}

Ear::~Ear() { Mix_CloseAudio(); }

Ear::Samples Ear::listen(double seconds) {
    heard.clear();
    // Two samples for each frame: half a second is 22050 * 2 = 44100.
    enough = size_t(seconds * RATE) * 2;
    SDL_PauseAudioDevice(DEVICE, 0);
    isOver.acquire();
    return heard;
}

void Ear::hear(std::span<const float> piece) {
    longest = std::max(longest, piece.size());
    heard.insert(heard.end(), piece.begin(), piece.end());
    if (heard.size() < enough) return;
    SDL_PauseAudioDevice(DEVICE, 1);
    isOver.release();
}
