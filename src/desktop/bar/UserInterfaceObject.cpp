/*
 * Keeps at most one ClassicButton on the clip: creating one destroys the previous one first, and
 * destroy() removes it, empties the callback and calls end().
 */
#include "desktop/bar/UserInterfaceObject.h"

#include <utility>

#include "engine/classic/ClassicButton.h"
#include "runtime/vector/Clip.h"

UserInterfaceObject::UserInterfaceObject(Clip& clip, Callback onClick) : content(refTo(&clip)), onClick(std::move(onClick)) {}

void UserInterfaceObject::createButton() {
    removeButton();
    button = make<ClassicButton>(content, onClick);
}

void UserInterfaceObject::removeButton() {
    if (button) std::exchange(button, nullptr)->destroy();
}

void UserInterfaceObject::destroy() {
    removeButton();
    onClick = {};
    end();
}
