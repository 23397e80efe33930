/*
 * Keeps children in the order in which they are painted, and asks them for touches in the reverse
 * order. A child is held by a counted reference and points back to its container through `above`,
 * so both sides have to change together. Painting, measuring and touching each pass through the
 * tree, child by child, and respect the clip.
 */
#include "runtime/display/Container.h"

#include "runtime/display/Stage.h"

Container::~Container() {
    // Others may still hold a child; without this its `above` would point to a container that is
    // gone.
    for (const auto& child : inside) child->above = nullptr;
}

void Container::addChildAt(const Ref<DisplayObject>& child, size_t index) {
    if (child->above == this) {
        inside.erase(inside.begin() + indexOf(*child));
    } else {
        child->removeFromParent();
    }
    child->above = this;
    // The index counts after the child was taken out: moving a to index 3 in a, b, c finds two
    // left, is cut to 2 and gives b, c, a.
    inside.insert(inside.begin() + long(std::min(index, inside.size())), child);
}

void Container::removeChild(DisplayObject& child) {
    const int index = indexOf(child);
    if (index < 0) return;
    // Keeps the child alive until the end, as the list may have had the last reference.
    const auto kept = inside[size_t(index)];
    const bool wasOnStage = stage();
    inside.erase(inside.begin() + index);
    child.above = nullptr;
    // Told only once it is out of the list and has no parent.
    if (wasOnStage) child.leaveStage();
}

void Container::removeChildren() {
    while (!inside.empty()) removeChild(*inside.back());
}

int Container::indexOf(const DisplayObject& child) const {
    const auto found = std::find_if(inside.begin(), inside.end(), [&](auto& known) { return known.get() == &child; });
    return found == inside.end() ? -1 : int(found - inside.begin());
}

DisplayObject* Container::find(std::string_view wanted) const {
    const auto found = std::find_if(inside.begin(), inside.end(), [&](auto& child) { return child->name == wanted; });
    return found == inside.end() ? nullptr : found->get();
}

Rect Container::painted(const Matrix& matrix) const {
    Rect all;
    for (const auto& child : inside) {
        // Each child gets the product of the matrices above it, so the result is in the
        // coordinates that `matrix` leads to. Hidden children take no room.
        if (child->visible) all = all.with(child->painted(matrix * child->matrix()));
    }
    return clipRect ? all.within(matrix * *clipRect) : all;
}

void Container::destroy() {
    if (hasEnded()) return;
    while (!inside.empty()) {
        const auto last = inside.back();
        last->destroy();
        // A child may have removed itself as it was destroyed. If not, it has to go here, or the
        // loop would never end.
        if (!inside.empty() && inside.back() == last) removeChild(*last);
    }
    DisplayObject::destroy();
}

DisplayObject* Container::hit(Point own) {
    if (!visible || !touchable || (clipRect && !clipRect->contains(own))) return nullptr;
    // From the top down, so the child that is seen gets the touch; if it declines, the one below
    // is asked.
    for (auto child = inside.rbegin(); child != inside.rend(); ++child) {
        if ((*child)->scaleX == 0 || (*child)->scaleY == 0) continue;  // shrunk to nothing: no point leads into it
        // The inverse leads the point into the child's own coordinates: for a child moved by 30
        // and scaled by 2, 50 becomes 10.
        if (auto* found = (*child)->hit((*child)->matrix().inverse() * own)) return found;
    }
    return nullptr;
}

void Container::leaveStage() {
    const auto kept = inside;  // a child may go as it hears of it
    for (const auto& child : kept) child->leaveStage();
}

void Container::paint(Painter& painter, const Look& look) const {
    if (clipRect) painter.clip(*clipRect, look);
    for (const auto& child : inside) child->show(painter, look);
    if (clipRect) painter.unclip();
}
