#pragma once
#include "runtime/display/MovieClip.h"

class Clip;

class GpuClipUtil {
public:
    // A clip's frames as a movie clip, each drawn from the clip's origin on. Its owner puts it on the clock, and ends it.
    static Ref<MovieClip> getGPUMC(Clip& clip, double scale, double frameRate);
};
