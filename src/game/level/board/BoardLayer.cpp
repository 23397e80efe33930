#include "game/level/board/BoardLayer.h"

#include "game/level/board/LevelMachineUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/rules/LevelGoalType.h"
#include "game/level/rules/MobilePieceTextureUtil.h"
#include "game/level/rules/PieceUtil.h"

namespace {

using Names = MobilePieceTextureUtil;

constexpr double HALF = 22;  // a tile

// Of a tile on that cell, in the units of the art.
Point cornerOf(Cell grid) {
    const auto [x, y] = MobilePieceView::getPosition(grid);
    return {x / LevelMaker::SCALE_PCT, y / LevelMaker::SCALE_PCT};
}

}

void BoardLayer::paintGround(const LevelView& view, const Brush& brush) {
    static const auto moss = PieceTextures::get(Names::getPieceTexture(Names::MOSS, 1));
    for (const auto& obstacle : view.model->vObstacleModel) {
        if (obstacle.destroyed || obstacle.type != LevelGoalType::MOSS) continue;
        const auto [x, y] = cornerOf(obstacle.grid);
        brush.picture(moss, Point{x + HALF, y + HALF});
    }
}

void BoardLayer::paintCover(const LevelView& view, const Brush& brush) {
    static const auto ice = PieceTextures::get(Names::ICE_BLOCK), enter = PieceTextures::get(Names::PORTAL_ENTER),
                      exit = PieceTextures::get(Names::PORTAL_EXIT);
    const auto& level = *view.model;
    for (int row = 0; row < level.row; row++) {
        for (int col = 0; col < level.col; col++) {
            const auto& cell = level.getCell({col, row});
            if (!cell.hasIce && !cell.portal) continue;
            const auto [x, y] = cornerOf({col, row});
            if (cell.hasIce) brush.picture(ice, Rect{x - 3.5, y - 3.5, 49, 49});
            // It breathes, so that one sees that something goes through.
            const double breath = 1 + 0.03 * std::sin(double(Steps::time(false)) / 4e5 + col);
            const double middle = cell.isEntrance ? y - 23.5 + HALF : y + 20.5 + HALF;
            if (cell.portal) brush.at({x + HALF, middle}, breath, breath).picture(cell.isEntrance ? exit : enter, Point{});
        }
    }
    for (const auto& machine : level.levelMachine) {
        const auto& picture = LevelMachineUtil::getPicture(machine, view);
        const double width = picture->width / PieceTextures::unit(), height = picture->height / PieceTextures::unit();
        const auto [x, y] = cornerOf({machine.col, std::max(PieceUtil::getInitialRow(level, machine.col), 0)});
        brush.picture(picture, Rect{x - 1.5, y - 5.5 - 0.6 * height, width, height});
    }
}

void BoardLayer::paintLines(const LevelView& view, const Brush& brush) {
    static const auto arrow = PieceTextures::get("LinkerArrow.png");
    const auto& word = view.vPiecesSelected;
    for (size_t i = 1; i < word.size(); i++) {
        const Cell from = word[i - 1]->grid(), to = word[i]->grid();
        const auto a = cornerOf(from), b = cornerOf(to);
        const double size = Ease::springOut(MobilePieceView::of(*word[i]).moments.pressed.progress(0.3));
        const Point middle{(a.x + b.x) / 2 + HALF, (a.y + b.y) / 2 + HALF};
        // As large in both atlases.
        brush.at(middle, size, size, std::atan2(to.y - from.y, to.x - from.x)).picture(arrow, Rect{-8, -8, 16, 16});
    }
}
