/*
 * Keeps weak references to clickable objects, and climbs from the object at a point through its
 * parents to see whether one of them is listed.
 */
#include "runtime/display/HandCursor.h"

#include <algorithm>

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Stage.h"

namespace {
using Objects = std::vector<std::weak_ptr<DisplayObject>>;
}

void HandCursor::set(DisplayObject& object, bool isOn) {
    auto& objects = single<Objects>();
    // Clears out dead entries, and this object's own, so that it is never listed twice.
    std::erase_if(objects, [&](const auto& known) { return known.expired() || known.lock().get() == &object; });
    if (isOn) objects.push_back(refTo(&object));
}

bool HandCursor::isAt(Point point) {
    const auto& objects = single<Objects>();
    for (const auto* object = Stage::get().objectAt(point); object; object = object->parent()) {
        if (std::ranges::any_of(objects, [&](const auto& known) { return known.lock().get() == object; })) return true;
    }
    return false;
}
