/*
 * Draws the map's clips at its pixel scale and keeps each texture in TextureData under the clip's
 * name, so that later calls share it.
 */
#include "meta/map/MapArt.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

double MapArt::width() { return std::round(WIDTH * BitmapDataUtil::SCALE); }

Ref<Texture> MapArt::draw(std::string_view clip) {
    auto& texture = TextureData::dTexture[std::string(clip)];
    if (!texture) texture = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create(clip), BitmapDataUtil::SCALE)->texture;
    return texture;
}

Ref<Image> MapArt::decoration(const Ref<Texture>& texture, Point place) {
    const auto image = make<Image>(texture);
    image->touchable = false;
    // Pivot and place are rounded so that an unscaled, unturned image starts on a whole pixel:
    // place 100.4 and pivot 12 give 88.
    image->pivotX = std::round(texture->width / 2);
    image->pivotY = std::round(texture->height / 2);
    image->x = std::round(place.x);
    image->y = std::round(place.y);
    return image;
}
