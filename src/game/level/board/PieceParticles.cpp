/*
 * Draws the short-lived stars, rings, rays and glows around the tiles. Each public effect first
 * calls begin, which clears out finished particles and puts this object on the front layer, and
 * then adds particles that hold their whole course from the start. Nothing is updated from frame
 * to frame: paint works out place, size, turn and opacity from each particle's age. A particle's
 * from is in scaled coordinates of the layer, while way and weight are unscaled and are multiplied
 * by SCALE_PCT in paint.
 */
#include "game/level/board/PieceParticles.h"

#include <numbers>

#include "engine/window/GpuGlobal.h"
#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/rules/MobilePieceTextureUtil.h"
#include "runtime/core/Random.h"
#include "runtime/display/Container.h"

namespace {

constexpr double ROUND = 2 * std::numbers::pi, CELL = LevelMaker::TILE_SIZE;

// Uses looks() and not the rules() by which rocket targets and frog tiles are chosen. How many
// numbers are drawn here depends on whether there is a display, and that must not sway the game.
double random(double from, double to) { return from + (to - from) * Random::looks().number(); }
Point towards(double angle, double distance) { return {std::cos(angle) * distance, std::sin(angle) * distance}; }

struct Art {
    Ref<Texture> star = PieceTextures::get(MobilePieceTextureUtil::PARTICLE_STAR_MINI), light = PieceTextures::get("Light.png"),
                 ring = PieceTextures::get("Ring.png"), ray = PieceTextures::get("Ray.png");
};
// Loaded on first use, which comes after begin has found that textures are wanted. Particles point
// into this object, so it has to outlive them, as a static does.
const Art& art() {
    static const Art all;
    return all;
}

}

// False when there is nobody to see it.
bool PieceParticles::begin() {
    if (!Texture::wanted || !GpuGlobal::FRONT) return false;
    // Finished particles are dropped only when a new effect starts; until then paint passes over
    // them.
    std::erase_if(particles, [](auto& particle) { return particle.begin.age() > particle.seconds; });
    touchable = false;
    if (parent() != GpuGlobal::FRONT) GpuGlobal::FRONT->addChildAt(refTo(this), 0);  // above the board, behind what flies off it
    return true;
}

// One star from a random spot of the tile, rising slowly. With grows at 0 it shrinks to nothing by
// its end.
void PieceParticles::sparkle(Point corner) {
    if (!begin()) return;
    const double scale = LevelMaker::SCALE_PCT, size = random(0.5, 1);
    particles.push_back({.picture = &art().star,
                         .from = {corner.x + random(0, CELL) * scale, corner.y + random(0, CELL) * scale},
                         .way = {0, -random(10, 20)},
                         .seconds = random(1, 2),
                         .across = size,
                         .down = size,
                         .grows = 0,
                         .turns = random(-2, 2),
                         .fades = Ease::linear});
}

void PieceParticles::burst(Point middle, double size) {
    if (!begin()) return;
    flash(middle, 0x6B5320, 1.1 * size, 0.28);
    for (int i = 0; i < 15; i++) {
        const double star = random(0.5, 1) * size, angle = random(0, ROUND);
        // The stars start on a circle around the middle, not in it. This goes into from, so it is
        // scaled here, unlike the way below.
        const Point rim = towards(angle, 12 * size * LevelMaker::SCALE_PCT);
        particles.push_back({.picture = &art().star,
                             .from = {middle.x + rim.x, middle.y + rim.y},
                             .way = towards(angle, random(14, 30) * size),
                             .seconds = random(0.5, 1),
                             .across = star,
                             .down = star,
                             .turns = random(-3, 3),
                             .weight = 14});
    }
}

void PieceParticles::celebrate(Point corner, uint32_t color) {
    if (!begin()) return;
    const double scale = LevelMaker::SCALE_PCT;
    // 22 is half of the 44 over which the stars below are strewn, so glow and ring sit in the
    // middle of them.
    const Point middle{corner.x + 22 * scale, corner.y + 22 * scale};
    flash(middle, color, 2.2, 0.5);
    particles.push_back({.picture = &art().ring,
                         .from = middle,
                         .seconds = 0.45,
                         .across = 0.5,
                         .down = 0.5,
                         .grows = 3,
                         .alpha = 0.9,
                         .color = color,
                         .shines = true,
                         .fades = Ease::quadOut});
    for (int i = 0; i < 20; i++) {
        const double size = random(0.7, 1.1);
        particles.push_back({.picture = &art().star,
                             .from = {corner.x + random(0, 44) * scale, corner.y + random(0, 44) * scale},
                             .way = {0, -15},
                             .seconds = 0.6,
                             .begin = Moment::now(random(0, 0.4)),
                             .across = size,
                             .down = size,
                             .turns = random(ROUND / 2, ROUND),
                             .alpha = random(0.7, 1)});
    }
}

// The lines count only for pink, where they give the directions of the rays. Blue sends rays along
// h and v, and other colours along all four; both also have narrower and shorter-lived rays than
// pink.
void PieceParticles::blast(Point middle, PieceModel::Color color, const std::vector<BlastLine>& lines) {
    if (!begin()) return;
    using enum BlastLine;
    const bool isBlue = color == PieceModel::Color::blue, isPink = color == PieceModel::Color::pink;
    const uint32_t light = isBlue ? 0x2F9FD8 : isPink ? 0xD8408C : 0x7FB41E;
    flash(middle, light, isBlue ? 2.6 : 3.6, 0.45);
    particles.push_back({.picture = &art().ring,
                         .from = middle,
                         .seconds = 0.5,
                         .across = 0.6,
                         .down = 0.6,
                         .grows = isBlue ? 5.0 : 7.0,
                         .color = light,
                         .shines = true,
                         .fades = Ease::quadOut});
    // As far as it reaches: the neighbours, or the whole board.
    const auto reach = isPink ? lines : isBlue ? std::vector{h, v} : std::vector{h, v, d1, d2};
    for (const auto line : reach) {
        // In shares of a full turn: 0.25 is a right angle and 0.125 is 45 degrees. It is
        // multiplied by ROUND below.
        const double angle = line == h ? 0 : line == v ? 0.25 : line == d1 ? 0.125 : -0.125;
        particles.push_back({.picture = &art().ray,
                             .from = middle,
                             .seconds = isPink ? 0.6 : 0.42,
                             .across = isPink ? 3.0 : 0.8,
                             .down = isPink ? 1.6 : 1.0,
                             .grows = isPink ? 2.5 : 2,
                             .turn = angle * ROUND,
                             .color = light,
                             .shines = true});
    }
    for (int i = 0; i < 16; i++) {
        const double size = random(0.6, 1.4);
        particles.push_back({.picture = &art().star,
                             .from = middle,
                             .way = towards(random(0, ROUND), random(40, isBlue ? 80 : 110)),
                             .seconds = random(0.5, 0.9),
                             .across = size,
                             .down = size,
                             .turns = random(-4, 4),
                             .weight = 20});
    }
}

// Small pieces of glow tinted with the given colour. The weight of 40 beats the longest throw of
// 36, so even one thrown straight up ends 4 units below its start.
void PieceParticles::crumble(Point middle, uint32_t color) {
    if (!begin()) return;
    for (int i = 0; i < 12; i++) {
        const double size = random(0.1, 0.28);
        particles.push_back({.picture = &art().light,
                             .from = middle,
                             .way = towards(random(0, ROUND), random(14, 36)),
                             .seconds = random(0.35, 0.7),
                             .across = size,
                             .down = size,
                             .grows = 0.4,
                             .color = color,
                             .weight = 40});
    }
}

// Leaves a single star for each call, so a row of them takes repeated calls along the way.
void PieceParticles::trail(Point place) {
    if (!begin()) return;
    const double size = random(0.5, 1);
    particles.push_back({.picture = &art().star,
                         .from = place,
                         .way = {0, -random(0, 5)},
                         .seconds = 0.4,
                         .across = size,
                         .down = size,
                         .grows = 0,
                         .turns = random(0, ROUND)});
}

// Does not call begin, so the caller must have done so. Callers add it before their other
// particles, and it is therefore painted beneath them. It grows from 0.7 to 1.05 of the given
// size: 2.2 goes from 1.54 to 2.31.
void PieceParticles::flash(Point middle, uint32_t color, double size, double seconds) {
    particles.push_back({.picture = &art().light,
                         .from = middle,
                         .seconds = seconds,
                         .across = size * 0.7,
                         .down = size * 0.7,
                         .grows = 1.5,
                         .color = color,
                         .shines = true,
                         .fades = Ease::quadOut});
}

void PieceParticles::paint(Painter& painter, const Look& look) const {
    const Brush stage{painter, look};
    for (const auto& one : particles) {
        if (!one.begin.isWithin(one.seconds)) continue;
        // The throw is quick at first and then slows, while the fall below goes by the square of
        // progress and gathers speed. Halfway through its time a particle has covered about 97% of
        // its way but only a quarter of its fall, which bends the path into an arc.
        const double progress = one.begin.progress(one.seconds), way = Ease::quintOut(progress), unit = LevelMaker::SCALE_PCT;
        // Runs from 1 to grows, most of it early: with grows at 3 the factor is 2.5 at half time.
        const double size = unit * (1 + (one.grows - 1) * Ease::quadOut(progress));
        const Point place{one.from.x + one.way.x * way * unit, one.from.y + (one.way.y * way + one.weight * progress * progress) * unit};
        auto brush = stage.at(place, size * one.across, size * one.down, one.turn + one.turns * progress);
        brush.look.shines = one.shines;
        // Opacity starts at the particle's own alpha and reaches 0 as its fades curve reaches 1,
        // so it does not vanish at a jump when its time is up.
        brush.faded(one.alpha * (1 - one.fades(progress))).picture(*one.picture, Point{}, one.color);
    }
}
