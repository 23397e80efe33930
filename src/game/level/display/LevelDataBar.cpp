/*
 * Cuts a full bar into two end caps and a middle, and draws them at the length that is filled. A
 * cap is half as wide as the bar is high.
 */
#include "game/level/display/LevelDataBar.h"

#include "runtime/display/Painter.h"

LevelDataBar::LevelDataBar(const Texture& full)
    : size{0, 0, full.width, full.height},
      left(full.part({0, 0, size.height / 2, size.height})),
      middle(full.part({size.height / 2, 0, size.width - size.height, size.height})),
      right(full.part({size.width - size.height / 2, 0, size.height / 2, size.height})) {}

void LevelDataBar::set(Prop prop, double value) {
    if (prop != Prop::value) return DisplayObject::set(prop, value);
    filled = value;
}

void LevelDataBar::paint(Painter& painter, const Look& look) const {
    // For a bar of 100 by 20, half full is 50 long: caps of 10 and a middle of 30. At 0.1 the
    // length is 10, so the caps shrink to 5 and no middle is left.
    const double length = size.width * std::clamp(filled, 0.0, 1.0), end = std::min(size.height, length) / 2;
    if (length <= 0) return;
    painter.picture(*left, {0, 0, end, size.height}, look, 0xFFFFFF);
    painter.picture(*middle, {end, 0, length - 2 * end, size.height}, look, 0xFFFFFF);
    painter.picture(*right, {length - end, 0, end, size.height}, look, 0xFFFFFF);
}
