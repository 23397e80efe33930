/*
 * Paints a goal's share as a green disc that fills clockwise from the bottom. set() clamps the
 * share into filled, and paint() builds the picture from a whole disc and a left half that is
 * turned behind a clip.
 */
#include "game/level/display/LevelDataPie.h"

#include <numbers>

#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"

namespace {

constexpr auto CLIP = "mcLevelDataContainerGoalGreen";

double getMiddle() { return 31 * LevelMaker::UI_SCALE_PCT; }  // of the disc, both ways

}

LevelDataPie::LevelDataPie() : disc(LevelDataArt::getTexture(CLIP, 1)), leftHalf(LevelDataArt::getTexture(CLIP, 2)) {}

Rect LevelDataPie::contents() const { return {0, 0, 2 * getMiddle(), 2 * getMiddle()}; }

void LevelDataPie::set(Prop prop, double value) {
    if (prop != Prop::value) return DisplayObject::set(prop, value);
    // A goal that overshoots, say 14 of 12, ends at exactly 1, which paint() needs to choose the
    // whole disc.
    filled = std::clamp(value, 0.0, 1.0);
}

// Half a disc turns into sight, first on the left and then, beside a left side that is full, on the right.
void LevelDataPie::paint(Painter& painter, const Look& look) const {
    if (filled == 0) return;
    const double middle = getMiddle();
    const auto show = [&](const Texture& texture, double turn, const Rect& side) {
        const double cos = std::cos(turn), sin = std::sin(turn);
        painter.clip(side, look);
        painter.picture(texture, {-middle, -middle, texture.width, texture.height},
                        {look.matrix * Matrix{cos, sin, -sin, cos, middle, middle}, look.alpha}, 0xFFFFFF);
        painter.unclip();
    };
    if (filled == 1) return show(*disc, 0, contents());
    const Rect left{0, 0, middle, 2 * middle}, right{middle, 0, middle, 2 * middle};
    if (filled > 0.5) show(*disc, 0, left);
    // At 0.25 the half is turned back by a quarter, so the left clip shows only its lower quarter.
    // At 0.75 it is turned on by a quarter and shows the upper right one, beside the full left
    // side.
    show(*leftHalf, 2 * std::numbers::pi * (filled - 0.5), filled > 0.5 ? right : left);
}
