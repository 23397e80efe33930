/*
 * Shifts children by their smallest x and y, so their distances stay the same: 30, 10 and 50
 * become 20, 0 and 40. The two minimums may come from different children.
 */
#include "engine/classic/ChildrenUtil.h"

#include "runtime/display/Container.h"

void ChildrenUtil::setToZero(Container& container, bool refreshX, bool refreshY) {
    const auto& children = container.children();
    if (children.empty()) return;
    double left = children.front()->x, top = children.front()->y;
    for (const auto& child : children) {
        left = std::min(left, child->x);
        top = std::min(top, child->y);
    }
    for (const auto& child : children) {
        if (refreshX) child->x -= left;
        if (refreshY) child->y -= top;
    }
}
