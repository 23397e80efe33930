/*
 * Adds up the seconds from the display clock and swaps the inherited texture when a frame's time
 * is over. Leftover time carries into the next frame, so the pace holds when steps and frames
 * don't match.
 */
#include "runtime/display/MovieClip.h"

#include "runtime/time/Steps.h"

MovieClip::MovieClip(std::vector<Ref<Texture>> given, double framesPerSecond)
    : Image(given.empty() ? nullptr : given.front()), frames(std::move(given)), framesPerSecond(framesPerSecond) {}

void MovieClip::stop() {
    playing = false;
    showFrame(0);
}

void MovieClip::showFrame(size_t frame) {
    if (frame >= frames.size()) return;
    current = frame;
    shown = 0;
    texture = frames[frame];
}

void MovieClip::setOnClock(bool on) {
    if (on) {
        Steps::onDisplay.add({this, &MovieClip::advance});
    } else {
        Steps::onDisplay.remove({this, &MovieClip::advance});
    }
}

void MovieClip::destroy() {
    if (hasEnded()) return;
    setOnClock(false);
    onEnd.clear();
    Image::destroy();
}

void MovieClip::advance(double seconds) {
    if (!playing || frames.empty() || framesPerSecond <= 0) return;
    const double length = 1 / framesPerSecond;
    shown += seconds;
    // At 24 frames a second, a step of 0.1 passes two frames and leaves about 0.017. The small
    // margin forgives rounding.
    while (playing && shown >= length - 1e-6) {
        // Saved first, as `showFrame` sets `shown` to zero.
        const double rest = shown - length;
        const bool last = current + 1 == frames.size();
        if (!last || loops) showFrame(last ? 0 : current + 1);
        if (last && !loops) playing = false;
        shown = rest;
        if (last) onEnd.call();
    }
}
