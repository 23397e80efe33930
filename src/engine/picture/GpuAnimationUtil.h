#pragma once
#include "runtime/display/MovieClip.h"

class Clip;

class GpuAnimationUtil {
public:
    // A clip's frames as a movie clip that runs in a circle, takes no touches, and ends by itself as soon as it leaves the stage: to show
    // it again, make a new one. It stands where the clip would stand.
    // The clip belongs to it from now on.
    static Ref<MovieClip> createGpuClipFromDisplayList(Clip& clip, bool addToClock = true, double scale = 1, double frameRate = 24);

    // A second time does nothing.
    static void destroyGpuClip(MovieClip& clip) { clip.destroy(); }
};
