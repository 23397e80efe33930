/*
 * Shoots paper scraps from both sides and works out their places anew for each picture. The
 * constructor draws the lots for every scrap; after that a single tween moves the seconds, and
 * paint derives place, turn and size from them alone. No scrap keeps a state of its own between
 * frames, so the same time gives the same picture.
 */
#include "game/level/display/Confetti.h"

#include <array>
#include <cmath>

#include "engine/util/StageUtil.h"
#include "game/level/display/LevelDataArt.h"
#include "runtime/core/Random.h"
#include "runtime/display/Container.h"

namespace {

constexpr double LIFE = 3.2, FADE = 0.6;  // seconds
constexpr double DRAG = 4.5;              // how soon the air has used up the shot
constexpr std::array<uint32_t, 6> COLORS = {0xFFD02E, 0xFF6F91, 0x49D0BF, 0xAEE83C, 0xBE97EE, 0xFF8A3D};

}

void Confetti::shoot(Container& layer, double y, int count) {
    if (!Texture::needsPixels) return;
    const auto confetti = make<Confetti>(y, count);
    layer.addChild(confetti);
    tween(confetti, LIFE).to(Prop::value, LIFE).ease(Ease::linear).then({confetti, &Confetti::destroy});
}

Confetti::Confetti(double y, int count) : paper(LevelDataArt::getTexture("mcConfetti")) {
    touchable = false;
    const double width = StageUtil::STAGE_WIDTH;
    const auto between = [](double least, double most) { return least + (most - least) * Random::looks().number(); };
    for (int i = 0; i < count; i++) {
        // Even scraps start at -0.03 of the width and fly right, odd ones at 1.03 and fly left.
        // The angle, in radians, is between about 43 and 86 degrees above the horizontal.
        const double side = i % 2 ? -1 : 1, angle = between(0.75, 1.5), way = width * between(0.3, 1.05);
        scraps.push_back({.from = {width * (0.5 - 0.53 * side), y},
                          .reach = {side * way * std::cos(angle), -way * std::sin(angle)},
                          .fall = width * between(0.22, 0.4),
                          .spin = between(4, 10),
                          .phase = between(0, 6.3),
                          .size = between(0.6, 1),
                          .color = COLORS[size_t(i / 2) % COLORS.size()]});
    }
}

void Confetti::set(Prop prop, double value) {
    if (prop != Prop::value) return DisplayObject::set(prop, value);
    seconds = value;
    // Above 1 until 2.6 seconds, hence the cap; at 2.9 it is 0.5, and at 3.2 nothing is seen.
    alpha = std::min(1.0, (LIFE - seconds) / FADE);
}

void Confetti::paint(Painter& painter, const Look& look) const {
    // The shot slows down: after half a second about 0.89 of its way is done. The fall starts at
    // no speed and nears its full one as the shot dies away.
    const double flown = 1 - std::exp(-DRAG * seconds), fallen = seconds - flown / DRAG;
    const Rect box{-paper->width / 2, -paper->height / 2, paper->width, paper->height};
    for (const auto& scrap : scraps) {
        const double turn = scrap.phase + scrap.spin * seconds, sway = paper->width * flown * std::sin(turn / 2);
        // The cosine runs from 1 to -1, so the scrap gets flat, turns over and opens again.
        const double across = scrap.size, down = scrap.size * std::cos(turn);  // it tumbles
        const double cos = std::cos(turn / 3), sin = std::sin(turn / 3);
        Look own = look;
        own.matrix = look.matrix * Matrix{across * cos,
                                          across * sin,
                                          -down * sin,
                                          down * cos,
                                          scrap.from.x + scrap.reach.x * flown + sway,
                                          scrap.from.y + scrap.reach.y * flown + scrap.fall * fallen};
        painter.picture(*paper, box, own, scrap.color);
    }
}
