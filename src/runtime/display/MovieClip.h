#pragma once
#include "runtime/display/Image.h"

// Textures shown one after the other. It moves while it is on the animation clock.
class MovieClip : public Image {
public:
    explicit MovieClip(std::vector<Ref<Texture>> frames, double framesPerSecond = 24);

    std::vector<Ref<Texture>> frames;
    double framesPerSecond;
    bool loops = true;
    CallList<> onEnd;  // after the last frame, each time round

    void play() { playing = true; }
    void pause() { playing = false; }
    void stop();  // back to the first frame
    bool isPlaying() const { return playing; }
    size_t frame() const { return current; }
    void showFrame(size_t frame);

    // Puts it on the clock that all movie clips share, or takes it off.
    void setOnClock(bool on);

    void destroy() override;

private:
    void advance(double seconds);

    size_t current = 0;
    double shown = 0;  // seconds of the current frame
    bool playing = true;
};
