/*
 * Steps a clip through its frames twice over: first to find where the labels begin, then to cut
 * out each frame as a bitmap. Offsets are stored from the clip's origin at first, and moved to the
 * registration point once the box around all frames is known.
 */
#include "engine/picture/BitmapObject.h"

#include <cmath>

#include "runtime/vector/Clip.h"

namespace {

// Widens a box to whole pixels: from -0.4 with width 2 it becomes -1 with width 3.
Rect wholePixels(const Rect& box) {
    const double x = std::floor(box.x), y = std::floor(box.y);
    return {x, y, std::ceil(box.x + box.width) - x, std::ceil(box.y + box.height) - y};
}

}

BitmapObject::Series BitmapObject::capture(Clip& clip, const std::vector<std::string>& labels, std::string_view registerPoint,
                                           const DrawOptions& options) {
    // The entry for frame 1 guarantees that the lookup below finds a predecessor. With a label on
    // frame 5, frames 1 to 4 go under "".
    std::map<int, std::string> labelFrom = {{1, ""}};
    for (const auto& label : labels) {
        if (!clip.hasFrame(label)) continue;
        clip.goToAndStop(label);
        labelFrom[clip.currentFrame()] = label;
    }

    Series series;
    Rect all;
    for (int frame = 1; frame <= clip.totalFrames(); frame++) {
        clip.goToAndStop(frame);
        const Rect box = wholePixels(clip.painted(options.matrix));
        all = all.with(box);
        const auto& label = std::prev(labelFrom.upper_bound(frame))->second;
        // An empty frame still gets its entry, because getBitmapData would throw for it and the
        // later frames would move up.
        series[label].push_back(
            {box.isEmpty() ? Bitmap() : BitmapFactory::getInstance().getBitmapData(clip, options, box), {box.x, box.y}});
    }

    const Point origin = RegisterPoint::getPoint(registerPoint, all);
    for (auto& [label, frames] : series) {
        for (auto& frame : frames) frame.offset = {frame.offset.x - origin.x, frame.offset.y - origin.y};
    }
    return series;
}
