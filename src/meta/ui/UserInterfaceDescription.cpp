/*
 * Shows a label beside the mouse while it hovers over an object. A hover puts the label on the
 * stage and places it; leaving the object takes it off again. The listener is added in build(),
 * because callbacks can't be created in the constructor, and destroy() takes it away.
 */
#include "meta/ui/UserInterfaceDescription.h"

#include <algorithm>
#include <cmath>

#include "runtime/display/Stage.h"
#include "runtime/vector/ClipText.h"

UserInterfaceDescription::UserInterfaceDescription(Ref<DisplayObject> object, Ref<Clip> description, std::string_view align)
    : description(std::move(description)), object(std::move(object)), align(align) {}

void UserInterfaceDescription::build() {
    // The label lies close to the pointer, or under it at an edge, and must not catch touches
    // meant for the object.
    description->touchable = false;
    addEvents();
}

void UserInterfaceDescription::refreshName(std::string_view name) {
    if (!hasEnded()) getTextField().setText(name);
}

void UserInterfaceDescription::addEvents() { object->onTouch.add({this, &UserInterfaceDescription::onTouch}); }

void UserInterfaceDescription::removeEvents() { object->onTouch.remove({this, &UserInterfaceDescription::onTouch}); }

void UserInterfaceDescription::onTouch(const Touch& touch) {
    if (touch.phase == Touch::left) description->removeFromParent();
    if (touch.phase != Touch::hover) return;
    Stage::get().classic->addChild(description);
    refreshPosition(touch.point);
}

void UserInterfaceDescription::refreshPosition(Point pointer) {
    using namespace UserInterfaceDescriptionAlign;
    constexpr double GAP = 4;
    const double width = description->width(), height = description->height();
    const Point centred = {pointer.x - std::floor(width / 2), pointer.y - std::floor(height / 2)};
    // An unknown align keeps the label where it was.
    Point place = {description->x, description->y};
    if (align == UP) place = {centred.x, pointer.y - GAP - height};
    if (align == DOWN) place = {centred.x, pointer.y + GAP};
    if (align == LEFT) place = {pointer.x - GAP - width, centred.y};
    if (align == RIGHT) place = {pointer.x + GAP, centred.y};
    // On a stage 800 wide, a label 100 wide keeps its x between 0 and 700.
    description->x = std::min(std::max(place.x, 0.0), Stage::get().area.width - width);
    description->y = std::min(std::max(place.y, 0.0), Stage::get().area.height - height);
}

void UserInterfaceDescription::destroy() {
    removeEvents();
    description->removeFromParent();
    end();
}
