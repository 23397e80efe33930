#include "engine/picture/GpuAnimationUtil.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "engine/util/StageUtil.h"
#include "runtime/vector/Clip.h"

namespace {

struct StageMovieClip : MovieClip {
    using MovieClip::MovieClip;
    void leaveStage() override { destroy(); }
};

}

Ref<MovieClip> GpuAnimationUtil::createGpuClipFromDisplayList(Clip& clip, bool addToClock, double scale, double frameRate) {
    clip.touchable = false;
    ImageUtil::grow(clip, scale);
    Rect all;
    for (int frame = 1; frame <= clip.totalFrames(); frame++) {
        clip.goToAndStop(frame);
        all = all.with(clip.contents());
    }
    const Rect area{all.x * scale, all.y * scale, std::ceil(all.width * scale), std::ceil(all.height * scale)};
    // Windows ask for it at scale 1 and enlarge it with everything else.
    const double enlarged = std::max(1.0, StageUtil::STAGE_WIDTH / 480.0);
    std::vector<Ref<Texture>> textures;
    for (int frame = 1; frame <= clip.totalFrames(); frame++) {
        clip.goToAndStop(frame);
        textures.push_back(TextureUtil::getTextureOfArea(clip, scale, area, {}, enlarged));
    }
    const auto made = make<StageMovieClip>(textures, frameRate);
    made->touchable = false;
    made->setOnClock(addToClock);
    return made;
}
