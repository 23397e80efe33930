/*
 * Turns an object's fields into a matrix whenever one is asked for, so a changed field counts at
 * the next call. Each matrix leads into the parent, and `toStage` chains them up to the root.
 * Painting runs the other way: a parent hands down its matrix and opacity, and `show` multiplies
 * the object's own in. `destroy` leaves the tree first and calls `end` last.
 */
#include "runtime/display/DisplayObject.h"

#include "runtime/display/Container.h"
#include "runtime/display/Stage.h"

void DisplayObject::removeFromParent() {
    if (above) above->removeChild(*this);
}

Stage* DisplayObject::stage() const {
    const DisplayObject* top = this;
    while (top->above) top = top->above;
    // The root of a tree that hangs loose is some other object, and the cast then gives null.
    return dynamic_cast<Stage*>(const_cast<DisplayObject*>(top));
}

Matrix DisplayObject::matrix() const {
    // The pivot lands on x and y: with x 100, pivotX 10 and scaleX 2 the shift is 80, and 10 * 2 +
    // 80 is 100.
    Matrix moved{scaleX, 0, 0, scaleY, x - pivotX * scaleX, y - pivotY * scaleY};
    if (rotation != 0) {
        const double cos = std::cos(rotation), sin = std::sin(rotation);
        moved = Matrix{cos, sin, -sin, cos, x, y} * Matrix{scaleX, 0, 0, scaleY, -pivotX * scaleX, -pivotY * scaleY};
    }
    return moved;
}

Matrix DisplayObject::toStage() const {
    Matrix all = matrix();
    for (const DisplayObject* next = above; next; next = next->above) all = next->matrix() * all;
    return all;
}

void DisplayObject::setWidth(double wanted) {
    // At scale 0 the width is 0 too, and no factor could bring it back.
    if (scaleX == 0) scaleX = 1;
    if (const double now = width(); now > 0) scaleX *= wanted / now;
}

void DisplayObject::setHeight(double wanted) {
    if (scaleY == 0) scaleY = 1;
    if (const double now = height(); now > 0) scaleY *= wanted / now;
}

double DisplayObject::get(Prop prop) const {
    switch (prop) {
        case Prop::x: return x;
        case Prop::y: return y;
        case Prop::width: return width();
        case Prop::height: return height();
        case Prop::scale:
        case Prop::scaleX: return scaleX;
        case Prop::scaleY: return scaleY;
        case Prop::rotation: return rotation;
        case Prop::alpha: return alpha;
        default: return 0;
    }
}

void DisplayObject::set(Prop prop, double value) {
    switch (prop) {
        case Prop::x: x = value; break;
        case Prop::y: y = value; break;
        case Prop::width: setWidth(value); break;
        case Prop::height: setHeight(value); break;
        case Prop::scale: setScale(value); break;
        case Prop::scaleX: scaleX = value; break;
        case Prop::scaleY: scaleY = value; break;
        case Prop::rotation: rotation = value; break;
        case Prop::alpha: alpha = value; break;
        default: break;
    }
}

void DisplayObject::destroy() {
    if (hasEnded()) return;
    // The parent may hold the last reference, and letting go of it must not delete this object
    // halfway through.
    const auto kept = refTo(this);
    removeFromParent();
    stopTweens(*this);
    onTouch.clear();
    end();
}

void DisplayObject::show(Painter& painter, const Look& above) const {
    if (visible && alpha > 0) paint(painter, {above.matrix * matrix(), above.alpha * alpha});
}

DisplayObject* DisplayObject::hit(Point own) { return visible && touchable && contents().contains(own) ? this : nullptr; }

Point Touch::in(const DisplayObject& object) const { return object.toLocal(point); }

bool Touch::isOver(const DisplayObject& object) const {
    auto* stage = object.stage();
    for (const DisplayObject* under = stage ? stage->objectAt(point) : nullptr; under; under = under->parent()) {
        if (under == &object) return true;
    }
    return false;
}
