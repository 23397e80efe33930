#include "game/tutorial/Darkness.h"

#include "engine/util/StageUtil.h"

Ref<Image> Darkness::around(const std::vector<Rect>& lit, double opacity) {
    // A coarse picture is enough: enlarged, its edges are soft.
    const double step = StageUtil::STAGE_WIDTH / 120.0;
    const int width = int(std::ceil(StageUtil::STAGE_WIDTH / step)), height = int(std::ceil(StageUtil::STAGE_HEIGHT / step));
    Bitmap bitmap(width, height, uint32_t(opacity * 255) << 24);
    for (const auto& area : lit) {
        const int left = std::max(0, int(std::round(area.x / step))),
                  right = std::min(width, int(std::round((area.x + area.width) / step)));
        const int top = std::max(0, int(std::round(area.y / step))),
                  bottom = std::min(height, int(std::round((area.y + area.height) / step)));
        for (int y = top; y < bottom; y++) {
            for (int x = left; x < right; x++) bitmap.pixels[size_t(y * width + x)] = 0;
        }
    }
    const auto image = make<Image>(make<Texture>(std::move(bitmap)));
    image->setScale(step);
    return image;
}
