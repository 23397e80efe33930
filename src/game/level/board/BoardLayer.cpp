/*
 * Paints what lies under the tiles and what lies over them, anew each time from the state of the
 * LevelView. BoardLayer calls paintGround or paintCover with a brush already scaled from the art
 * to the screen, so the sizes and offsets here are in units of the art. Cells become points
 * through middleOf. The order of the calls in paintCover is the order of the layers: conveyors
 * lowest, then ice and portals, machines on top.
 */
#include "game/level/board/BoardLayer.h"

#include "base/config/LevelGoalType.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/Motion.h"
#include "game/level/board/obstacle/LevelMachineUtil.h"
#include "game/level/board/obstacle/LevelWalkUtil.h"
#include "game/level/board/piece/MobilePieceTextureUtil.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/rules/PieceUtil.h"

namespace {

using namespace Motion;
using Names = MobilePieceTextureUtil;

constexpr double HALF = 22;  // a tile

Point middleOf(Cell grid) { return BoardLayer::middleAt(MobilePieceView::getPosition(grid)); }

// For a second after a move the belt runs at 30 pictures a second: at an age of 0.5 it shows
// number 15, wrapped round at the length of the belt. At rest it shows the first.
void paintConveyors(const LevelView& view, const Brush& brush) {
    static const auto belt = PieceTextures::getAll(Names::WALKING);
    constexpr std::string_view WAYS = "dulr";
    static const auto arrows = [&] {
        std::vector<Ref<Texture>> all;
        for (const char way : WAYS) all.push_back(PieceTextures::get(Names::getPieceTexture(Names::WALKER_DIRECTION, way)));
        return all;
    }();
    const auto& moved = view.conveyorsMoved;
    const auto& rollers = belt[moved.isWithin(1) ? size_t(moved.age() * 30) % belt.size() : 0];
    const double size = 1.1 + 0.35 * arc(moved, 1);
    for (const auto& [grid, direction] : view.model->vWalker) {
        const auto [x, y] = middleOf(grid);
        // A belt to the left is the same picture mirrored; the other directions share the
        // unmirrored one.
        brush.at({x, y + 17.5}, direction == 'l' ? -1 : 1).picture(rollers);
        // An arrow's place in `arrows` is that of its letter in WAYS, so the two must keep one
        // order. A direction that isn't in WAYS gets no arrow.
        const char shown = LevelWalkUtil::useNextDirection ? LevelWalkUtil::getNextDirection(*view.model, {grid, direction}) : direction;
        if (const auto way = WAYS.find(shown); way != WAYS.npos) brush.at({x - 15.5, y - 15.5}, size, size).picture(arrows[way]);
    }
}

// They stand on the frame, with their spouts just above the letters.
void paintMachines(const LevelView& view, const Brush& brush) {
    constexpr double DROPS = 0.7;  // seconds after it has made a tile
    const auto& machines = view.model->levelMachine;
    for (size_t i = 0; i < machines.size(); i++) {
        // machinesFired runs parallel to levelMachine and needs an entry for each machine.
        const auto& fired = view.machinesFired[i];
        const auto [x, y] = middleOf({machines[i].col, std::max(PieceUtil::getInitialRow(*view.model, machines[i].col), 0)});
        // It swells while it works, and is squeezed as the tile comes out.
        const double swell = fired.isWithin(DROPS) ? 0.16 * fired.progress(DROPS) : 0, rattle = swell * wave(0.09);
        // The squeeze goes into width and height with opposite signs. It starts where the cosine
        // is 1, so the machine first becomes wide and low, then springs to and fro while this
        // fades.
        const double flat = fired.isWithin(DROPS) ? 0 : 0.3 * fade(fired, DROPS + 0.4) * std::cos(24 * std::min(fired.age() - DROPS, 1.0));
        // The scaling is centred 19 units above the tile's middle and the picture sits 17 above
        // that, so the machine swells from near its foot.
        brush.at({x, y - HALF + 3}, 1 + swell + 2 * flat, 1 + swell - 2 * flat, 0.3 * rattle)
            .picture(LevelMachineUtil::getPicture(machines[i], fired), {0, -17});
    }
}

}

// Takes pixels: at a scale of 2, a corner at 96 gives 48 + 22 = 70.
Point BoardLayer::middleAt(Point corner) { return {corner.x / LevelMaker::SCALE_PCT + HALF, corner.y / LevelMaker::SCALE_PCT + HALF}; }

void BoardLayer::paintGround(const LevelView& view, const Brush& brush) {
    static const auto moss = PieceTextures::get(Names::getPieceTexture(Names::MOSS, 1));
    for (const auto& obstacle : view.model->vObstacleModel) {
        if (obstacle.destroyed || obstacle.type != LevelGoalType::MOSS) continue;
        // Under a cover only its flowers would look out.
        const auto* const piece = view.levelPieces->at(obstacle.grid);
        // Moss is thus left out just where a tile is under moss and isn't a box.
        if (!piece || !piece->isUnderMoss() || piece->isBox()) brush.picture(moss, middleOf(obstacle.grid));
    }
}

void BoardLayer::paintCover(const LevelView& view, const Brush& brush) {
    static const auto ice = PieceTextures::get(Names::ICE_BLOCK), enter = PieceTextures::get(Names::PORTAL_ENTER),
                      exit = PieceTextures::get(Names::PORTAL_EXIT);
    paintConveyors(view, brush);
    const auto& level = *view.model;
    for (int row = 0; row < level.row; row++) {
        for (int col = 0; col < level.col; col++) {
            const auto& cell = level.getCell({col, row});
            if (!cell.hasIce && !cell.portal) continue;
            const auto [x, y] = middleOf({col, row});
            // With 49 units on a cell of 48, the ice of neighbouring cells overlaps and leaves no
            // gap.
            if (cell.hasIce) brush.stretch(ice, {x - 24.5, y - 24.5, 49, 49});
            // It breathes, so that one sees that something goes through.
            const double breath = 1.05 + 0.03 * wave(2.5, 0.16 * col);
            if (cell.portal) brush.at({x, y + (cell.isEntrance ? -28 : 23)}, breath, breath).picture(cell.isEntrance ? exit : enter);
        }
    }
    paintMachines(view, brush);
}
