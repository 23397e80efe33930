/*
 * Finds a chest's spot from the middle of its level's button, and gives none while the map or its
 * sections are missing.
 */
#include "meta/mode/chest/ChestEventUtil.h"

#include "base/config/LevelData.h"
#include "engine/picture/BitmapDataUtil.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"

std::optional<Point> ChestEventUtil::getPositionByLevel(int level) {
    constexpr double ABOVE = 68;  // units of the map, from the middle of the level's button
    const auto& sections = SectionController::getInstance().view;
    if (!sections || !getParent() || level < 1 || level > LevelData::MAX_LEVEL) return {};
    const Point middle = sections->getMiddle(level);
    // At a scale of 2, a button with its middle at y = 500 puts the chest's upper edge at 500 -
    // 136 = 364.
    return Point{middle.x, std::round(middle.y - ABOVE * BitmapDataUtil::SCALE)};
}

Container* ChestEventUtil::getParent() {
    const auto* const screen = MapController::getInstance().screen;
    return screen ? screen->sprite.get() : nullptr;
}
