#include "runtime/audio/Limiter.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr size_t BRIDGE = Limiter::RATE * 8 / 1000;                                     // samples
constexpr float DOWN = 1 / (0.002f * Limiter::RATE), UP = 1 / (0.25f * Limiter::RATE);  // of the gain, a sample

}

void Limiter::apply(std::span<Sample> piece) {
    if (piece.empty()) return;
    if (isMuted) std::fill(piece.begin(), piece.end(), Sample{});
    if (isCut.exchange(false)) bridge(piece);
    last = piece.back();
    limit(piece);
}

// Avoids a click after a sound was cut: fades from the last sample to the new signal.
void Limiter::bridge(std::span<Sample> piece) {
    const Sample jump{last.left - piece.front().left, last.right - piece.front().right};
    const size_t length = std::min(BRIDGE, piece.size());
    for (size_t i = 0; i < length; i++) {
        const float way = float(i) / float(length), rest = 1 - way * way * (3 - 2 * way);
        piece[i].left += jump.left * rest;
        piece[i].right += jump.right * rest;
    }
}

// Lowers the gain just before a peak, and raises it slowly afterwards.
void Limiter::limit(std::span<Sample> piece) {
    allowed.resize(piece.size());
    float ahead = 1;
    for (size_t i = piece.size(); i-- > 0;) {
        const float height = std::max({std::abs(piece[i].left), std::abs(piece[i].right), LOUDEST});
        allowed[i] = ahead = std::min(ahead + DOWN, LOUDEST / height);
    }
    for (size_t i = 0; i < piece.size(); i++) {
        gain = std::min(gain + UP, allowed[i]);
        piece[i].left *= gain;
        piece[i].right *= gain;
    }
}
