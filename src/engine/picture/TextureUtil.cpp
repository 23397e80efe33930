/*
 * Turns displays, clips and finished bitmaps into textures. The size in units comes from the
 * display as it stands, while the scale given only sets how its contents are drawn. Most of the
 * work is in getTextureOfArea, which the calls for a whole display and for a clip's frames end in;
 * it places the drawing on a page with a margin and marks the part to be shown.
 */
#include "engine/picture/TextureUtil.h"

#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "runtime/display/Quad.h"
#include "runtime/vector/Clip.h"

Ref<Texture> TextureUtil::getTextureWithScale(const DisplayObject& display, double scale, double w, double h, double x, double y) {
    // Measured at 1, because the display is scaled already: 100 units grown by 1.2 measure 120,
    // and multiplying again would give 144.
    return getTextureOfArea(display, scale, BitmapDataUtil::getRectangle(display, 1, w, h, x, y));
}

Ref<Texture> TextureUtil::getTextureOfArea(const DisplayObject& display, double scale, const Rect& area, Point place, double enlarged) {
    // Comes before the shortcut below, so that bad sizes throw without a window too.
    BitmapFactory::check(area);
    if (!Texture::needsPixels) return make<Texture>(area.width, area.height);

    if (dynamic_cast<const Quad*>(&display)) {  // a backdrop: one pixel of it will do
        const auto pixel = Raster::drawLater(display, 1, 1, {1, 0, 0, 1, -area.x, -area.y});
        return make<Texture>(pixel, Rect{0, 0, 1, 1}, area.width, area.height);
    }
    // A clear pixel around the picture keeps its edges smooth while it moves.
    constexpr int MARGIN = 1;
    // Only the part between whole pixels matters: 10.3 gives 0.3, and -0.25 gives 0.75.
    const double left = place.x - std::floor(place.x), top = place.y - std::floor(place.y);
    const Rect seen{area.x * enlarged + left, area.y * enlarged + top, area.width * enlarged, area.height * enlarged};
    const double pageX = std::floor(seen.x) - MARGIN, pageY = std::floor(seen.y) - MARGIN;
    // For x 5, width 10, enlarged 1.5 and a fraction of 0.5, the seen part runs from 8 to 23. The
    // page then begins at 7 and is 17 wide: 15 pixels and a margin on both sides.
    const int across = int(std::ceil(seen.x + seen.width) + MARGIN - pageX), down = int(std::ceil(seen.y + seen.height) + MARGIN - pageY);
    const auto page = Raster::drawLater(display, across, down, {scale * enlarged, 0, 0, scale * enlarged, left - pageX, top - pageY});
    // The texture keeps the size of the area, though its page holds more pixels when enlarged.
    return make<Texture>(page, Rect{seen.x - pageX, seen.y - pageY, seen.width, seen.height}, area.width, area.height, MARGIN);
}

std::vector<Ref<Texture>> TextureUtil::getTexturesFromMC(Clip& clip, double scale) {
    ImageUtil::grow(clip, scale);
    std::vector<Ref<Texture>> textures;
    for (int frame = 1; frame <= clip.totalFrames(); frame++) {
        clip.goToAndStop(frame);
        // A frame with nothing to see makes the whole call throw.
        textures.push_back(getTextureWithScale(clip, scale));
    }
    return textures;
}

Ref<Texture> TextureUtil::getTextureWithScaleAndBitmapData(Bitmap bitmap, double textureScale) {
    // The size has to be read before the bitmap is moved into the page. 240 pixels at a texture
    // scale of 2 make 120 units.
    const Rect all{0, 0, double(bitmap.width), double(bitmap.height)};
    const double width = all.width / textureScale, height = all.height / textureScale;
    if (!Texture::needsPixels) return make<Texture>(width, height);
    return make<Texture>(make<Page>(std::move(bitmap)), all, width, height);
}

Bitmap TextureUtil::getBitmapDataWithScale(const DisplayObject& display, double scale, double w, double h, double x, double y) {
    const Rect area = BitmapDataUtil::getRectangle(display, 1, w, h, x, y);
    return BitmapFactory::getInstance().getBitmapData(display, BitmapDataUtil::getScaledBitmapObject(scale), area);
}
