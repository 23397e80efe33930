/*
 * Remembers the last few blasts and works out, from their age and distance, how far a place is
 * pushed at this moment. Nothing is stored for a tile, so callers ask again whenever they draw.
 */
#include "game/level/board/effect/BoardShock.h"

#include <vector>

#include "game/level/board/LevelMaker.h"
#include "game/level/board/Motion.h"

namespace {

constexpr double CELLS_A_SECOND = 22, SWING = 0.45, LASTS = 1;
constexpr size_t MOST = 4;  // at a time: in a long chain, more only blur

struct Shock {
    Point middle;
    double strength;
    Moment begin = Moment::now();
};
std::vector<Shock> shocks;

}

void BoardShock::add(Point middle, double strength) {
    if (shocks.size() == MOST) shocks.erase(shocks.begin());
    shocks.push_back({middle, strength});
}

Point BoardShock::shoveAt(Point place) {
    Point shove;
    for (const auto& [middle, strength, begin] : shocks) {
        if (!begin.isWithin(LASTS)) continue;
        const double x = place.x - middle.x, y = place.y - middle.y, distance = std::sqrt(x * x + y * y),
                     cells = distance / LevelMaker::SCALE;
        // The wave needs time to arrive: 11 cells away a tile waits 0.5 s, then swings for 0.45 s.
        const double done = (begin.age() - cells / CELLS_A_SECOND) / SWING;
        // The check for half a cell also keeps a distance of zero out of the divisions below.
        if (cells < 0.5 || done <= 0 || done >= 1) continue;
        const double way = 3 * strength * LevelMaker::SCALE_PCT * (1 - done) * (1 - done) * std::sin(Motion::ROUND * done) / (1 + cells);
        shove = {shove.x + way * x / distance, shove.y + way * y / distance};
    }
    return shove;
}

Point BoardShock::throwAt(Point place) {
    // Only a blast added in this very step throws tiles.
    if (shocks.empty() || shocks.back().begin.age() > 0) return {};
    const double x = place.x - shocks.back().middle.x, y = place.y - shocks.back().middle.y, distance = std::hypot(x, y);
    // Beyond half a tile the throw has the same strength at any distance.
    const double speed = distance < LevelMaker::SCALE / 2 ? 0 : 5.5 * LevelMaker::SCALE_PCT / distance;
    return {speed * x, speed * y};
}
