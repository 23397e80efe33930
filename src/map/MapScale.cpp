/*
 * Works out the map's two scales and makes pictures and images that fit them.
 */
#include "map/MapScale.h"

#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/util/StageUtil.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

double MapScale::land() { return StageUtil::STAGE_WIDTH / WIDTH; }

double MapScale::pieces() {
    constexpr double MOST = 1.25;  // or neighbours on the road would touch
    // On a stage 380 pixels wide the land's scale is 0.5, so pieces stay between 0.5 and 0.625; a
    // display scale of 0.75 gives 0.625.
    return std::clamp(BitmapDataUtil::SCALE, land(), MOST * land());
}

Ref<Texture> MapScale::draw(std::string_view clip) {
    // Drawn once for each clip name and then shared, at the scale of the first drawing.
    auto& texture = TextureData::dTexture[std::string(clip)];
    if (!texture) texture = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create(clip), pieces())->texture;
    return texture;
}

Ref<Image> MapScale::decoration(const Ref<Texture>& texture, Point place) {
    const auto image = make<Image>(texture);
    image->touchable = false;
    // Pivot and place are both whole numbers, so an unturned image at its own size lies on whole
    // pixels.
    image->pivotX = std::round(texture->width / 2);
    image->pivotY = std::round(texture->height / 2);
    image->x = std::round(place.x);
    image->y = std::round(place.y);
    return image;
}
