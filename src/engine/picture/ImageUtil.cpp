/*
 * Makes images from displays by way of TextureUtil, and prepares textures before they are needed.
 * A display has to be grown before it is drawn, because its size then decides the size of the
 * texture.
 */
#include "engine/picture/ImageUtil.h"

#include "engine/picture/TextureUtil.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"

Ref<Image> ImageUtil::getImage(const DisplayObject& display, double scale) {
    // Drawing nothing would throw in the size check, so this case is taken out before.
    if (display.contents().isEmpty()) return make<Image>(make<Texture>());
    return make<Image>(TextureUtil::getTextureWithScale(display, scale));
}

Ref<Image> ImageUtil::getImageAndAplyScaleToDisplay(DisplayObject& display, double scale) {
    grow(display, scale);
    return getImage(display, scale);
}

// To be visible beyond the edge of the screen is enough.
void ImageUtil::sendAhead(const Ref<Texture>& texture) {
    // Nothing to do without a page, or when the page is uploaded and not awaited.
    if (!texture || !texture->page || (texture->page->uploaded && !texture->page->isAwaited)) return;
    const auto image = make<Image>(texture);
    image->y = -2 * texture->height;
    GpuGlobal::FRONT->addChild(image);
    delayedCall(1, {image, &Image::destroy});
}

void ImageUtil::grow(DisplayObject& display, double scale) {
    // Works on the current size, so calls add up: 100 grown twice by 1.5 is 225.
    display.setWidth(display.width() * scale);
    display.setHeight(display.height() * scale);
}
