#pragma once
#include <filesystem>
#include <semaphore>
#include <span>
#include <vector>

// Opens the mixer on a simulated loudspeaker that runs only during listen(): what is heard is the same however busy the machine.
class Ear {
public:
    using Samples = std::vector<float>;  // left and right in turn, from -1 to 1
    static constexpr int RATE = 44100;

    explicit Ear(const std::filesystem::path& sounds);
    ~Ear();

    // Records so many seconds of sound, rounded up to a whole mixer buffer.
    Samples listen(double seconds);
    size_t longest = 0;  // samples in the largest buffer so far

private:
    void hear(std::span<const float> piece);

    Samples heard;
    size_t enough = 0;
    std::binary_semaphore isOver{0};
};
