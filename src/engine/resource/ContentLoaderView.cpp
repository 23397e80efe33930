/*
 * Centres an object in a parent and takes it out again when done; both halves are rounded down, so
 * offsets are whole.
 */
#include "engine/resource/ContentLoaderView.h"

ContentLoaderView::ContentLoaderView(const Ref<DisplayObject>& object, Container& parent) : object(object) {
    object->x = std::floor(parent.width() / 2) - std::floor(object->width() / 2);
    object->y = std::floor(parent.height() / 2) - std::floor(object->height() / 2);
    parent.addChild(object);
}

void ContentLoaderView::destroy() { object->removeFromParent(); }
