#pragma once
#include <filesystem>
#include <semaphore>
#include <span>
#include <vector>

// Opens the mixer on a loudspeaker that plays only while somebody listens: what is heard is the same however busy the machine.
class Ear {
public:
    using Samples = std::vector<float>;  // left and right in turn, from -1 to 1
    static constexpr int RATE = 44100;

    explicit Ear(const std::filesystem::path& sounds);
    ~Ear();

    // The next seconds, and what is left of the piece that the mixer makes at once.
    Samples listen(double seconds);
    size_t longest = 0;  // samples of such a piece

private:
    void hear(std::span<const float> piece);

    Samples heard;
    size_t enough = 0;
    std::binary_semaphore isOver{0};
};
