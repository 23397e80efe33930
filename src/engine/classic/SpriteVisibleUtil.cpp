/*
 * Takes children off a tile and puts them back from the returned list, which the caller must keep.
 */
#include "engine/classic/SpriteVisibleUtil.h"

#include "engine/classic/LevelScale.h"

std::vector<Ref<DisplayObject>> SpriteVisibleUtil::hide(Container& tile) {
    // A copy, so the tile's own list can change during the removal.
    auto others = tile.children();
    std::erase_if(others, [](auto& child) { return child->name == "$bitmap" || child->name == "$hit"; });
    for (const auto& child : others) tile.removeChild(*child);
    return others;
}

void SpriteVisibleUtil::show(Container& tile, const std::vector<Ref<DisplayObject>>& hidden) {
    for (const auto& child : hidden) tile.addChild(child);
}

void SpriteVisibleUtil::setSize(Container& tile, double size) {
    // The tile art measures 47, so a size of 94 gives a scale of 2.
    for (const auto& child : tile.children()) child->setScale(size / LevelScale::SCALE);
}
