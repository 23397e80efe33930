/*
 * Draws a framed photo in two passes. build() lets the subclass show the frame at once and then
 * hands redraw() to the loading of the photo, so redraw() must bear being run more than once.
 */
#include "meta/map/section/BasicLevelPic.h"

#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/vector/ClipLibrary.h"

BasicLevelPic::BasicLevelPic(std::string_view frame, std::string url) : content(ClipLibrary::app().create(frame)), url(std::move(url)) {
    ImageUtil::grow(*content, BitmapDataUtil::SCALE);
}

void BasicLevelPic::build() {
    redraw();
    PersonUtil::loadPicture(url, url, content->clip("$photo"), {0, 0, 30, 30}, {this, &BasicLevelPic::redraw});
}

Ref<Texture> BasicLevelPic::draw() { return TextureUtil::getTextureWithScale(*content, BitmapDataUtil::SCALE); }
