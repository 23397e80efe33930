/*
 * Keeps a list of short-lived pictures and works out from each one's age where it is and how
 * large, turned and faded; nothing is moved from frame to frame. Every effect first asks begin(),
 * which drops spent particles and hangs the layer into the window, and then appends its own.
 * flash(), ring() and scatter() don't ask, so their callers must have done so. Places are pixels
 * of the stage, while ways and weights are units of the art, scaled only when painted.
 */
#include "game/level/board/effect/PieceParticles.h"

#include "engine/window/GpuGlobal.h"
#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/Motion.h"
#include "game/level/board/effect/BoardShock.h"
#include "game/level/board/piece/MobilePieceTextureUtil.h"
#include "runtime/core/Random.h"
#include "runtime/display/Container.h"

namespace {

using Color = PieceModel::Color;
using Motion::ROUND;
using Names = MobilePieceTextureUtil;

constexpr uint32_t GLOW[] = {0xFFD84A, 0x58CBFF, 0xB4E830, 0xFF6FB4};  // by Color

// Takes its numbers from looks(), not from rules(), from which the game's own choices are drawn:
// effects are left out without a window.
double random(double from, double to) { return from + (to - from) * Random::looks().number(); }
Point towards(double angle, double distance) { return {std::cos(angle) * distance, std::sin(angle) * distance}; }
Point even(double size) { return {size, size}; }
// So far from a place of the stage, in the units of the art.
Point beside(Point place, Point way) { return {place.x + way.x * LevelMaker::SCALE_PCT, place.y + way.y * LevelMaker::SCALE_PCT}; }
Point onTile(Point middle) { return beside(middle, {random(-22, 22), random(-22, 22)}); }

// Particles keep pointers to these members, so the set must outlive them all.
struct Art {
    static Ref<Texture> get(std::string_view name) { return PieceTextures::get(name); }
    Ref<Texture> star = get(Names::PARTICLE_STAR_MINI), moss = get(Names::getPieceTexture(Names::MOSS, 1));
    Ref<Texture> light = get("Light.png"), ring = get("Ring.png"), ray = get("Ray.png"), petal = get("Petal.png"), glint = get("Glint.png");
    Ref<Texture> puff = get("Puff.png"), leaf = get("Leaf.png"), splinter = get("Splinter.png");
};
const Art& art() {
    // Made at the first effect and kept until the program ends.
    static const Art all;
    return all;
}

}

// False when there is nobody to see it.
bool PieceParticles::begin() {
    if (!Texture::needsPixels || !GpuGlobal::FRONT) return false;
    // They are spent roughly in the order in which they came.
    particles.erase(particles.begin(),
                    std::find_if(particles.begin(), particles.end(), [](auto& one) { return one.begin.age() < one.seconds; }));
    // The layer lies over the board and must not take its touches.
    touchable = false;
    if (parent() != GpuGlobal::FRONT) GpuGlobal::FRONT->addChildAt(refTo(this), 0);  // behind praise, lessons and windows
    return true;
}

int PieceParticles::getCrowding() const {
    constexpr double CROWD = 250;  // about what a long word with one blast makes
    // Gives 1 below 250 particles, 2 from 250 and 5 at 500. Effects divide their counts by it or
    // leave parts out, so a long chain thins itself.
    return 1 + int(std::pow(double(particles.size()) / CROWD, 2));
}

void PieceParticles::sparkle(Point middle) {
    if (!begin()) return;
    const bool isGlint = random(0, 1) < 0.35;
    // It drifts upwards, shrinks to nothing and fades evenly over its one or two seconds.
    particles.push_back({.picture = isGlint ? &art().glint : &art().star,
                         .from = onTile(middle),
                         .way = {0, -random(10, 20)},
                         .seconds = random(1, 2),
                         .size = even(random(0.5, 1)),
                         .lastSize = {},
                         .turns = random(-2, 2),
                         .fades = Ease::linear});
}

void PieceParticles::burst(Point middle, double size) {
    if (!begin()) return;
    // The ring is left out as soon as it gets crowded; the stars thin out by themselves in
    // scatter().
    if (getCrowding() == 1) ring(middle, 0xFFF3C0, 1.15 * size, 0.25);
    scatter(art().star, middle, 15, 38 * size, size, 16);
}

void PieceParticles::celebrate(Point middle, Color color) {
    if (!begin()) return;
    flash(middle, Motion::mix(GLOW[int(color)], 0, 0.5), 1.8, 0.4);
    ring(middle, GLOW[int(color)], 1.7, 0.45);
    for (int i = 0; i < 20; i++) {
        // The starts are spread over 0.4 s, so the tile glitters for up to a second instead of
        // flashing once.
        particles.push_back({.picture = i % 2 ? &art().glint : &art().star,
                             .from = onTile(middle),
                             .way = {0, -15},
                             .seconds = 0.6,
                             .begin = Moment::now(random(0, 0.4)),
                             .size = even(random(0.7, 1.1)),
                             .lastSize = even(0.2),
                             .grows = Ease::linear,
                             .turns = random(ROUND / 2, ROUND),
                             .alpha = random(0.7, 1)});
    }
}

void PieceParticles::blast(Point middle, Color color, const std::vector<BlastLine>& lines) {
    if (!begin()) return;
    const uint32_t glow = GLOW[int(color)];
    // Stands after begin(), so without a window the board isn't shaken either.
    // BoardShock::throwAt() knows this blast only within the same step, so tiles that are to be
    // thrown must ask right after it.
    BoardShock::add(middle, color == Color::blue ? 5 : 8);
    // In a crowd rays are thin and flowers small, or they would run into one blot.
    const int crowding = getCrowding();
    const double room = crowding == 1 ? 1 : crowding == 2 ? 0.7 : 0.5;
    // Each is drawn twice: in the tile's colour, and with a pale heart.
    if (color == Color::pink) {
        for (const auto line : lines) {
            // Indexed by BlastLine, so the order must be that of the enum: level, upright, then
            // the two slanting ones.
            constexpr double ANGLE[] = {0, ROUND / 4, ROUND / 8, -ROUND / 8};
            const double angle = ANGLE[int(line)];
            // The thin pale ray comes second because later particles are painted over earlier
            // ones.
            for (const auto& [thick, paint] : {std::pair{3.0, glow}, {1.2, 0xFFF0F8}}) {
                // The ray shoots out to 14 times its length while its thickness goes to nothing.
                // In the thickest crowd it starts at a quarter of its usual thickness.
                particles.push_back({.picture = &art().ray,
                                     .from = middle,
                                     .seconds = 0.5,
                                     .size = {1, thick * room * room},
                                     .lastSize = {14, 0},
                                     .turn = angle,
                                     .color = paint});
            }
            // Crowding is asked again at each step, since this loop fills the list itself. A step
            // of 1 gives 19 glints along the line, a step of 2 gives 10.
            for (int i = -9; i <= 9; i += getCrowding()) {
                // The further out, the later: the outermost start 0.18 s after the middle one, so
                // the glitter runs along the ray.
                particles.push_back({.picture = &art().glint,
                                     .from = onTile(beside(middle, towards(angle, 30 * i))),
                                     .seconds = 0.45,
                                     .begin = Moment::now(0.02 * std::abs(i)),
                                     .size = even(random(1, 1.8)),
                                     .lastSize = {},
                                     .grows = Ease::linear,
                                     .turns = 1.5});
            }
        }
    } else {
        // Blue makes a cross of four; the others get eight petals until there are too many
        // particles.
        const int petals = color == Color::blue || crowding > 2 ? 4 : 8;
        for (const auto& [share, paint] : {std::pair{1.0, glow}, {0.6, Motion::mix(glow, 0xFFFFFF, 0.7)}}) {
            for (int i = 0; i < petals; i++) {
                const bool isSlanted = color == Color::green && i < 4;  // these reach further, from behind the others
                // For green the first four lie at 45, 135, 225 and 315 degrees, the other four at
                // right angles. Each starts 0.1 short of its direction and turns 0.25 during its
                // life, so it swings through it.
                particles.push_back({.picture = &art().petal,
                                     .from = middle,
                                     .seconds = 0.45,
                                     .size = even(0.2 * share),
                                     .lastSize = {(isSlanted ? 1.45 : 1.2) * share * room, 1.4 * share * room},
                                     .grows = Ease::elasticOut,
                                     .middle = {32, 0},
                                     .turn = ROUND * (i + 0.5 * isSlanted) / 4 - 0.1,
                                     .turns = 0.25,
                                     .color = paint});
            }
        }
    }
    // As it gets crowded the ring goes first and the flash next; petals and rays stay, as they
    // show what was hit.
    if (crowding == 1) ring(middle, glow, color == Color::blue ? 3.4 : 4.6, 0.45);
    if (crowding <= 2) flash(middle, 0xFFFFFF, 1.3, 0.3);
    scatter(art().petal, middle, 12, color == Color::blue ? 85 : 115, 0.24, 40, glow);
}

void PieceParticles::detonate(Point middle, double size) {
    if (!begin()) return;
    BoardShock::add(middle, 5 * size);
    flash(middle, 0xFF8A1F, 2.2 * size, 0.45);
    ring(middle, 0xFFE45C, 2.2 * size, 0.45);
    // From the outside in, so that the orange and yellow puffs are painted over the grey ones.
    for (const auto& [reach, color] : {std::pair{52, 0x9A92AEu}, {40, 0xFF7A1Fu}, {24, 0xFFD02Eu}}) {
        for (int i = 0; i < 8; i++) {
            // Life grows with reach: yellow puffs last 0.22 to 0.34 s, grey ones 0.47 to 0.73 s,
            // so the fire goes out first and smoke remains. Each puff has an eighth of the circle
            // to itself, which leaves no large gaps.
            particles.push_back({.picture = &art().puff,
                                 .from = middle,
                                 .way = towards(ROUND * (i + random(0, 1)) / 8, 0.6 * reach * size),
                                 .seconds = reach * random(0.009, 0.014),
                                 .size = even(random(0.8, 1.1) * size),
                                 .lastSize = {},
                                 .grows = Ease::linear,
                                 .turns = random(-2, 2),
                                 .color = color});
        }
    }
    for (const uint32_t color : {0xFFE45C, 0xFF6A3C, 0x73D5F6}) scatter(art().glint, middle, 8, 62 * size, 1.2, 30, color);
}

void PieceParticles::scatterLeaves(Point middle, bool fromGround) {
    if (!begin()) return;
    // Goes in before the leaves, so they fly over the moss that lifts off.
    if (fromGround)
        particles.push_back({.picture = &art().moss, .from = middle, .seconds = 0.3, .lastSize = even(1.4), .fades = Ease::quadOut});
    scatter(art().leaf, middle, 10, 48, 1.4, 36);
}

void PieceParticles::scatterSplinters(Point middle) {
    // Splinters carry more weight than leaves, 56 against 36, and drop more steeply.
    if (begin()) scatter(art().splinter, middle, 9, 46, 1.1, 56);
}

void PieceParticles::puff(Point middle) {
    if (!begin()) return;
    for (int i = 0; i < 6; i++) {
        // One puff for each sixth of the circle, off its edge by up to half a sixth.
        const Point way = towards(ROUND * (i + random(0, 0.5)) / 6, random(20, 28));
        // Start and way are both squeezed in height, so the ring of dust looks flat. The negative
        // weight makes it rise instead of fall.
        particles.push_back({.picture = &art().puff,
                             .from = beside(middle, {way.x / 2, way.y / 4}),
                             .way = {0.6 * way.x, 0.3 * way.y},
                             .weight = -6,
                             .seconds = random(0.35, 0.5),
                             .size = even(random(0.5, 0.8)),
                             .lastSize = even(0.1),
                             .grows = Ease::linear,
                             .turns = random(-1, 1)});
    }
}

void PieceParticles::trail(Point place) {
    if (!begin()) return;
    // One star for each call, so the caller's pace decides how dense the trail is.
    particles.push_back({.picture = &art().star,
                         .from = beside(place, {random(-4, 4), random(-4, 4)}),
                         .way = {0, -random(0, 5)},
                         .seconds = 0.4,
                         .size = even(random(1, 1.7)),
                         .lastSize = {},
                         .grows = Ease::linear,
                         .turns = random(0, ROUND)});
}

void PieceParticles::exhaust(Point place, double angle) {
    if (!begin()) return;
    // 18 units behind the rocket's middle, against the direction in which it points.
    const Point nozzle = beside(place, towards(angle, -18));
    // Smoke first, so that the spark is painted over it.
    for (const bool isSpark : {false, true}) {
        // The negative distance throws it backwards, up to 0.6 radians to either side.
        particles.push_back({.picture = isSpark ? &art().glint : &art().puff,
                             .from = nozzle,
                             .way = towards(angle + random(-0.6, 0.6), -random(10, 28)),
                             .seconds = 0.35,
                             .size = even(random(0.35, 0.7)),
                             .lastSize = even(0.1),
                             .grows = Ease::linear,
                             .color = isSpark ? 0xFFC93Cu : 0xFFFFFFu});
    }
}

// Swells from 0.7 of its size to the whole while it fades.
void PieceParticles::flash(Point middle, uint32_t color, double size, double seconds) {
    particles.push_back({.picture = &art().light,
                         .from = middle,
                         .seconds = seconds,
                         .size = even(0.7 * size),
                         .lastSize = even(size),
                         .fades = Ease::linear,
                         .color = color,
                         .shines = true});
}

void PieceParticles::ring(Point middle, uint32_t color, double size, double seconds) {
    // Every ring starts at 0.6, whatever its final size, so a larger one spreads faster in the
    // same time.
    particles.push_back({.picture = &art().ring,
                         .from = middle,
                         .seconds = seconds,
                         .size = even(0.6),
                         .lastSize = even(size),
                         .fades = Ease::linear,
                         .color = color});
}

// The particles keep the address of `picture`, not a copy: pass a member of art(), never a
// temporary.
void PieceParticles::scatter(const Ref<Texture>& picture, Point middle, int count, double reach, double size, double weight,
                             uint32_t color) {
    // The random part turns a fraction into a chance: 15 at a crowding of 2 is 7.5, so 7 or 8
    // come. It may also become 0; then the loop doesn't run, and nothing is divided by it.
    count = int(double(count) / getCrowding() + random(0, 1));
    for (int i = 0; i < count; i++) {
        const double angle = ROUND * (i + random(0, 1)) / count, own = size * random(0.5, 1);
        // Starts at a quarter of `reach` and flies 0.3 to 0.75 of it further, so it ends within
        // `reach` before its weight pulls it down. For 38 that is from 9.5 to between 20.9 and 38.
        // Its first turn is its direction, so it points outwards.
        particles.push_back({.picture = &picture,
                             .from = beside(middle, towards(angle, 0.25 * reach)),
                             .way = towards(angle, reach * random(0.3, 0.75)),
                             .weight = weight,
                             .seconds = random(0.5, 0.9),
                             .size = even(own),
                             .lastSize = even(0.2 * own),
                             .grows = Ease::quintIn,
                             .turn = angle,
                             .turns = random(-5, 5),
                             .color = color});
    }
}

void PieceParticles::paint(Painter& painter, const Look& look) const {
    const Brush stage{painter, look};
    const double unit = LevelMaker::SCALE_PCT;
    // The order of the list is the order of painting: what is added later covers what came before.
    for (const auto& one : particles) {
        // Spent particles may still stand in the list behind one that lives longer, as begin()
        // only clears its front.
        if (!one.begin.isWithin(one.seconds)) continue;
        const double progress = one.begin.progress(one.seconds), way = Ease::quintOut(progress), grown = one.grows(progress);
        // The way is quick at first and then slows, while the weight grows with the square of the
        // time, as in a fall: a weight of 16 has pulled by 4 units half-way and by 16 at the end.
        const Point place = beside(one.from, {one.way.x * way, one.way.y * way + one.weight * progress * progress});
        // Width and height run separately from first to last size, which lets a ray grow longer
        // and thinner at once.
        const Point size{one.size.x + (one.lastSize.x - one.size.x) * grown, one.size.y + (one.lastSize.y - one.size.y) * grown};
        auto brush = stage.at(place, unit * size.x, unit * size.y, one.turn + one.turns * progress);
        brush.look.shines = one.shines;
        // `fades` tells how much of the opacity is gone: with a linear one, half of it at half the
        // time.
        brush.faded(one.alpha * (1 - one.fades(progress))).picture(*one.picture, one.middle, one.color);
    }
}
