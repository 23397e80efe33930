/*
 * Makes the logo as high as the screen's longer side and centres it across the shorter one: 1920
 * by 1080 gives a height of 1920 and a middle at 540.
 */
#include "meta/loading/PondwickLogoView.h"

#include "runtime/device/Device.h"
#include "runtime/vector/ClipLibrary.h"

PondwickLogoView::PondwickLogoView(Container& parent) : content(ClipLibrary::app().create("mcPondwickLogo")) {
    content->setHeight(std::max(Device::screenWidth, Device::screenHeight));
    content->scaleX = content->scaleY;
    content->x = std::min(Device::screenWidth, Device::screenHeight) / 2 - int(content->width() / 2);
    parent.addChild(content);
}

void PondwickLogoView::destroy() {
    if (content) std::exchange(content, nullptr)->destroy();
}
