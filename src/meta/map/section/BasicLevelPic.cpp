#include "meta/map/section/BasicLevelPic.h"

#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/display/Image.h"
#include "runtime/vector/ClipLibrary.h"

BasicLevelPic::BasicLevelPic(std::string_view frame, std::string url) : content(ClipLibrary::app().create(frame)), url(std::move(url)) {
    ImageUtil::grow(*content, BitmapDataUtil::SCALE);
}

void BasicLevelPic::build() {
    redraw();
    ResourceLoader::load(url, url, {this, &BasicLevelPic::onPhoto});
}

void BasicLevelPic::onPhoto(const std::string& name) {
    constexpr double SIZE = 30;
    const auto bitmap = ResourceManager::getInstance().getPicture(name);
    if (!bitmap) return;
    const auto image = make<Image>(make<Texture>(Bitmap(*bitmap)));
    image->setWidth(SIZE);
    image->setHeight(SIZE);
    content->clip("$photo").addChild(image);
    redraw();
}

Ref<Texture> BasicLevelPic::draw() { return TextureUtil::getTextureWithScale(*content, BitmapDataUtil::SCALE); }
