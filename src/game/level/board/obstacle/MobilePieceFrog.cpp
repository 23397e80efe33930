/*
 * Paints a frog whose whole motion follows from the clock. move only notes two cells and two
 * moments; paint works out place, height and squash from them afresh each time, so no tween has to
 * be kept in step. Just the puff of the landing needs a delayed call.
 */
#include "game/level/board/obstacle/MobilePieceFrog.h"

#include "engine/picture/TextureUtil.h"
#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/Motion.h"
#include "game/level/board/effect/PieceParticles.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

constexpr double SECONDS = 2, LEAPS = 0.45, LANDS = 1.53;  // before and after those it hardly moves
constexpr Point FEET{18.5, 44};                            // in its drawing
constexpr double SIZE = 1.25;                              // of that drawing on the board

// Where its feet stand on that cell.
Point getFeet(Cell grid) {
    const auto [x, y] = MobilePieceView::getPosition(grid);
    return {x + 22 * LevelMaker::SCALE_PCT, y + 40 * LevelMaker::SCALE_PCT};
}

}

void MobilePieceFrog::move(Cell grid) {
    // The old target becomes the start, so leaps join up.
    from = std::exchange(to, grid);
    moves = Moment::now();
    lands = Moment::now(LANDS);
    // The particles want places on the stage, hence toGlobal.
    delayedCall(LANDS, {this, [this] { PieceParticles::getInstance().puff(toGlobal(getFeet(to))); }});
}

void MobilePieceFrog::paint(Painter& painter, const Look& look) const {
    using namespace Motion;
    static const double drawn = SIZE * LevelMaker::SCALE_PCT;
    // Rendered once and shared by all frogs, already at the size of the board. Frame 0 is for the
    // ground, frame 1 for the air.
    static const auto frames = TextureUtil::getTexturesFromMC(*ClipLibrary::app().create("mcPieceFrog"), drawn);
    static const auto shadow = PieceTextures::get("Light.png");

    // The height is a parabola over the way: 0 at both ends, 0.75 after a quarter and 1 halfway.
    const double scale = LevelMaker::SCALE_PCT, way = Ease::quintInOut(moves.progress(SECONDS)), height = 4 * way * (1 - way);
    const bool isDucked = moves.isWithin(LEAPS), isInAir = !isDucked && moves.isWithin(LANDS);
    const Point start = getFeet(from), end = getFeet(to), ground{std::lerp(start.x, end.x, way), std::lerp(start.y, end.y, way)};
    const Brush brush = Brush{painter, look}.faded(Ease::quintOut(appears.progress(1)));
    if (isInAir) brush.at(ground, 0.9 * scale, 0.4 * scale).faded(0.55).picture(shadow, {}, 0x2B1B4D);

    // Above zero it is squashed, below zero stretched. A full duck of 0.26 makes it 1.156 times as
    // wide and 0.74 times as high; in the air the stretch vanishes towards the top.
    const double flat = isDucked  ? 0.26 * Ease::quadOut(moves.progress(LEAPS))
                        : isInAir ? -0.16 * (1 - height)
                                  : 0.02 * wave(1.7, 0.3 * to.x) + 0.28 * spring(lands, 0.5);
    // Halfway it is two cells above the row where it lands.
    const double top = 2 * LevelMaker::SCALE + (start.y - end.y) / 2;
    // Only the sign of the column difference counts, so a far leap leans no more than a near one,
    // and one straight up or down not at all.
    const double size = SIZE * scale * (1 + 0.25 * height), lean = 0.3 * height * std::clamp(to.x - from.x, -1, 1);
    const auto& picture = *frames[isInAir];
    // A leap far down could bring `top` to zero or below, so at least one SCALE is kept. Drawing
    // from -FEET puts the feet at the origin, and squash and lean leave them in place.
    brush.at({ground.x, ground.y - std::max(top, double(LevelMaker::SCALE)) * height}, size * (1 + 0.6 * flat), size * (1 - flat), lean)
        .stretch(frames[isInAir], {-FEET.x, -FEET.y, picture.width / drawn, picture.height / drawn});
}
