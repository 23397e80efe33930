/*
 * Plays a vector clip as a movie clip whose textures are filled in while it runs. The clip is
 * first grown and measured over all its frames, which gives one common area; the animation then
 * starts with blank textures of that size. Each step moves the clip on by one frame and puts its
 * drawing into the next texture.
 */
#include "engine/picture/GpuAnimationUtil.h"

#include "engine/device/Settings.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "engine/util/StageUtil.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"

namespace {

// Fifty frames take 0.15 s to draw. So it runs at once, and draws one frame a step: each is there before it is seen.
struct Animation : MovieClip {
    Animation(const Ref<Clip>& clip, const Rect& area, double scale, double frameRate)
        : MovieClip(framesOf(clip->totalFrames(), area), frameRate), clip(clip), area(area), scale(scale) {}

    static std::vector<Ref<Texture>> framesOf(int count, const Rect& area) {
        std::vector<Ref<Texture>> textures;
        // One texture object for each frame, never a shared one: drawNext later overwrites them
        // one by one, in place.
        for (int i = 0; i < count; i++) textures.push_back(make<Texture>(area.width, area.height));
        return textures;
    }

    void build() {
        touchable = false;
        // Puts the clip's origin at the movie clip's own x, y: an area that begins at -12 gives a
        // pivot of 12.
        pivotX = -area.x;
        pivotY = -area.y;
        if (Texture::needsPixels) drawNext();
    }

    void drawNext() {
        // Windows ask for it at scale 1 and enlarge it with everything else.
        const double enlarged = std::max(1.0, StageUtil::STAGE_WIDTH / 480.0);
        // The clip counts its frames from 1, the textures from 0.
        clip->goToAndStop(int(drawn) + 1);
        *frames[drawn++] = *TextureUtil::getTextureOfArea(*clip, scale, area, {}, enlarged);
        // The next step is ordered only while blank textures remain, so the drawing stops by
        // itself.
        if (drawn < frames.size()) delayedCall(Settings::TIME_STEP, {this, &Animation::drawNext});
    }

    void leaveStage() override { destroy(); }

    const Ref<Clip> clip;
    const Rect area;
    const double scale;
    size_t drawn = 0;
};

}

Ref<MovieClip> GpuAnimationUtil::createGpuClipFromDisplayList(Clip& clip, bool addToClock, double scale, double frameRate) {
    clip.touchable = false;
    ImageUtil::grow(clip, scale);
    Rect all;
    for (int frame = 1; frame <= clip.totalFrames(); frame++) {
        clip.goToAndStop(frame);
        all = all.with(clip.painted({}));
    }
    // The boxes are in the clip's own units, before the scale: x -10 and width 50.5 at 1.2 become
    // -12 and 61.
    const Rect area{all.x * scale, all.y * scale, std::ceil(all.width * scale), std::ceil(all.height * scale)};
    const auto made = make<Animation>(refTo(&clip), area, scale, frameRate);
    made->setOnClock(addToClock);
    return made;
}
