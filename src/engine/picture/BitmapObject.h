#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/picture/BitmapFactory.h"
#include "engine/picture/RegisterPoint.h"

class Clip;

// One frame of a clip, as pixels.
struct BitmapObject {
    Bitmap bitmapData;  // no larger than what the frame paints
    Point offset;       // of its corner from the registration point

    using Series = std::map<std::string, std::vector<BitmapObject>>;

    // Every frame, under the last of `labels` that the clip has passed by then, or under "". The registration point is taken on the box
    // around all frames, so that they stay in line. The clip is left on its last frame.
    static Series capture(Clip& clip, const std::vector<std::string>& labels = {}, std::string_view registerPoint = RegisterPoint::TL,
                          const DrawOptions& options = {});
};
