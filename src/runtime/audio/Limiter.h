#pragma once
#include <atomic>
#include <span>
#include <vector>

// The last that is done to the mix, in the mixer's thread: it never gets louder than the loudspeaker can be, and nothing that stops in the
// middle of a wave cracks. All else passes unchanged, and without delay.
class Limiter {
public:
    struct Sample {
        float left, right;
    };
    static constexpr int RATE = 44100;
    static constexpr float LOUDEST = 0.9f;

    void apply(std::span<Sample> piece);

    std::atomic<bool> isCut = false;  // a sound has been stopped since the last piece
    std::atomic<bool> isMuted = false;

private:
    void bridge(std::span<Sample> piece);
    void limit(std::span<Sample> piece);

    Sample last{};
    float gain = 1;
    std::vector<float> allowed;  // the gain, for each sample of the piece
};
