#include "engine/picture/ImageUtil.h"

#include "engine/picture/TextureUtil.h"

Ref<Image> ImageUtil::getImage(const DisplayObject& display, double scale) {
    if (display.contents().isEmpty()) return make<Image>(make<Texture>());
    return make<Image>(TextureUtil::getTextureWithScale(display, scale));
}

Ref<Image> ImageUtil::getImageAndAplyScaleToDisplay(DisplayObject& display, double scale) {
    grow(display, scale);
    return getImage(display, scale);
}

void ImageUtil::grow(DisplayObject& display, double scale) {
    display.setWidth(display.width() * scale);
    display.setHeight(display.height() * scale);
}
