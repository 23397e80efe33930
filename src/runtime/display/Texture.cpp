/*
 * Keeps two measures apart: `region` counts pixels on the page, while `width` and `height` are the
 * size at which a picture is laid out.
 */
#include "runtime/display/Texture.h"

Texture::Texture(Bitmap bitmap, int margin) : margin(margin), width(bitmap.width - 2 * margin), height(bitmap.height - 2 * margin) {
    region = {double(margin), double(margin), width, height};
    if (needsPixels) page = std::make_shared<Page>(std::move(bitmap));
}

Texture::Texture(Ref<Page> page, Rect region, double width, double height, int margin)
    : page(std::move(page)), region(region), margin(margin), width(width), height(height) {}

Ref<Texture> Texture::part(const Rect& area) const {
    const double across = width > 0 ? region.width / width : 1, down = height > 0 ? region.height / height : 1;
    // A region 200 pixels wide with a `width` of 100 has 2 pixels per unit, so an area at 10
    // begins 20 pixels in.
    const Rect piece{region.x + area.x * across, region.y + area.y * down, area.width * across, area.height * down};
    auto made = std::make_shared<Texture>(page, piece, area.width, area.height);
    made->name = name;
    return made;
}
