/*
 * Draws all frames of the clip at once, before the movie clip exists.
 */
#include "engine/picture/GpuClipUtil.h"

#include "engine/picture/TextureUtil.h"

Ref<MovieClip> GpuClipUtil::getGPUMC(Clip& clip, double scale, double frameRate) {
    return make<MovieClip>(TextureUtil::getTexturesFromMC(clip, scale), frameRate);
}
