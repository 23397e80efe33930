/*
 * Presents one texture, or four tiles cut from it, as a single picture with one position and size.
 * Reads go to the first tile, which is the top left one; writes go to all tiles, with the right
 * column and the lower row shifted by the first tile's size. Touches on any tile end in the same
 * callback. The order of the tiles is therefore fixed, and a count of four is what marks a tiled
 * picture.
 */
#include "engine/picture/ImageObject.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "runtime/core/Log.h"
#include "runtime/display/Container.h"

ImageObject::ImageObject(const DisplayObject& display, double scale) {
    if (display.bounds().isEmpty()) return;
    const auto whole = TextureUtil::getTextureWithScale(display, scale);
    if (scale <= 2) {
        createFromTexture(whole);
        return;
    }
    // Half sizes are rounded down to whole units; the small addition keeps 149.9999999 from ending
    // up as 149.
    const double w = std::floor(display.width() / 2 + 1e-6), h = std::floor(display.height() / 2 + 1e-6);
    for (const Point corner : {Point{0, 0}, Point{w, 0}, Point{0, h}, Point{w, h}}) {
        const auto tile = make<Image>(whole->part({corner.x, corner.y, w, h}));
        tile->x = corner.x;
        tile->y = corner.y;
        tiles.push_back(tile);
    }
}

void ImageObject::createFromTexture(const Ref<Texture>& texture) { tiles = {ImageUtil::getImageWithTexture(texture)}; }

double ImageObject::get(Prop prop) const {
    if (tiles.empty()) return 0;
    const double first = tiles.front()->get(prop);
    const bool isSize = prop == Prop::width || prop == Prop::height;
    // Two tiles lie side by side in each direction, so the whole is twice the first. Position and
    // alpha are the same as the first tile's.
    return isSize && tiles.size() == 4 ? 2 * first : first;
}

void ImageObject::set(Prop prop, double value) {
    const bool four = tiles.size() == 4;
    if (four && (prop == Prop::width || prop == Prop::height)) {
        // A new size changes the distance between the tiles, so they are placed again from the old
        // corner. At x 10, going from width 400 to 200, the right tiles move from 210 to 110.
        const double oldX = x(), oldY = y();
        for (const auto& tile : tiles) tile->set(prop, value / 2);
        set(Prop::x, oldX);
        set(Prop::y, oldY);
        return;
    }
    for (size_t i = 0; i < tiles.size(); i++) {
        double shift = 0;
        if (four && prop == Prop::x && i % 2 == 1) shift = tiles.front()->width();
        if (four && prop == Prop::y && i >= 2) shift = tiles.front()->height();
        tiles[i]->set(prop, value + shift);
    }
}

void ImageObject::show(Container* parent) {
    if (tiles.empty()) trace("No images to show");
    if (!parent) return;
    for (const auto& tile : tiles) parent->addChild(tile);
}

void ImageObject::hide() {
    for (const auto& tile : tiles) tile->removeFromParent();
}

void ImageObject::destroy(bool dispose) {
    if (tiles.empty()) return;
    const auto kept = refTo(this);
    // This has to come while the list still holds the tiles: those that live on would otherwise
    // keep calling this object.
    removeClickEvent();
    stopTweens(*this);
    // The list is emptied before the first tile goes, so a nested call to destroy finds nothing
    // and returns.
    for (const auto& tile : std::exchange(tiles, {})) {
        if (dispose) {
            tile->destroy();
        } else {
            tile->removeFromParent();
        }
    }
    end();
}

void ImageObject::addClickEvent(Callback callback) {
    clickCallback = std::move(callback);
    // Only tiles that exist by now are listened to, so the picture has to be made first.
    for (const auto& tile : tiles) tile->onTouch.add({this, &ImageObject::onTouch});
}

void ImageObject::removeClickEvent() {
    clickCallback = {};
    for (const auto& tile : tiles) tile->onTouch.remove({this, &ImageObject::onTouch});
}

void ImageObject::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) return;  // fingers don't hover
    // A copy, since the callback may remove the click event or destroy the picture, which clears
    // the member while it is running.
    const auto kept = clickCallback;
    kept();
}

void ImageObject::refreshIndex(size_t index) {
    for (const auto& tile : tiles) {
        if (auto* parent = tile->parent()) parent->addChildAt(tile, index);
    }
}
