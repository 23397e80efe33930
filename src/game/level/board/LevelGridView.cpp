/*
 * Draws a level's ground and frame into one texture, and keeps the arrows that bob over its exits.
 * For the texture, a Frame collects vector clips in a container: first the squares, then straight
 * edges, then corners, so that the frame lies over the ground. The arrows are separate images on
 * the front layer; refreshHole makes them and puts them into vHoleImage, through which the other
 * methods raise, move and destroy them.
 */
#include "game/level/board/LevelGridView.h"

#include "base/config/LevelMode.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/display/Quad.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

constexpr uint32_t GROUND = 0x17606C;
constexpr double BORDER = 12, CORNER = 6;  // how thick the frame is; how much of an edge a corner takes

struct Frame {
    // CORNER times this unit is whole, and so is BORDER, which is twice as much. At a scale of
    // 1.3, 7.8 is rounded to 8: a corner takes 8 pixels, the border 16, and the unit is 1.333.
    const LevelModel& level;
    // All edges lie on whole pixels, so that no seams show.
    const double unit = std::round(CORNER * LevelMaker::SCALE_PCT) / CORNER, cell = LevelMaker::SCALE;
    const Ref<Container> drawing = make<Container>();

    // Also asked about places outside the level: addEdge looks at column -1, and isStump from
    // there at -2. getCell has to answer for these too.
    bool isCell(int x, int y) const { return level.getCell({x, y}).isBoard(); }
    // A hole of one cell has no room for a frame: a stump stands in it.
    bool isStump(int x, int y) const {
        // Diagonal neighbours don't matter. An exit is never a stump, so it stays open and gets a
        // frame around it.
        return !isCell(x, y) && level.getCell({x, y}).ground != LevelCell::Ground::exit && isCell(x - 1, y) && isCell(x + 1, y) &&
               isCell(x, y - 1) && isCell(x, y + 1);
    }
    bool isBoard(int x, int y) const { return isCell(x, y) || isStump(x, y); }
    // Where a column or row begins in the picture, in pixels: with a unit of 1 and cells of 48,
    // edge(2) is 12 + 96 = 108.
    double edge(int cells) const { return BORDER * unit + cells * cell; }

    DisplayObject& add(std::string_view piece, double x, double y, double across, double down, int look = 1) const {
        const auto clip = ClipLibrary::app().create(piece);
        clip->goToAndStop(look);
        clip->x = x;
        clip->y = y;
        clip->scaleX = across;
        clip->scaleY = down;
        drawing->addChild(clip);
        return *clip;
    }

    void addSquare(int x, int y) const {
        const double left = edge(x), top = edge(y);
        drawing->addChild(make<Quad>(Rect{left, top, cell, cell}, GROUND));
        const double size = cell / LevelMaker::TILE_SIZE;
        add("mcSquare", left, top, size, size, (x + y) % 2 ? 1 : 2).alpha = 0.4;
        if (isStump(x, y)) add("mcLevelGridStump", left, top, size, size);
    }

    // Along the cell's left or right edge (`across` is -1 or 1), or above or below it.
    void addEdge(int x, int y, int across, int down) const {
        // Between two board cells there is no frame.
        if (isBoard(x + across, y + down)) return;
        // How much an edge gives up at one end. Where the outline turns inwards, or another cell
        // touches diagonally, the inverse curve needs 18 units; where it runs straight on,
        // nothing; at an outer corner 6. With a unit of 1 and a cell of 48, an edge with one outer
        // corner and one straight end is 42 long, a stretch of 0.875.
        const auto trim = [&](int end) {
            const int aheadX = x + (across ? 0 : end), aheadY = y + (across ? end : 0);
            const bool ahead = isBoard(aheadX, aheadY), beyond = isBoard(aheadX + across, aheadY + down);
            return beyond ? (BORDER + CORNER) * unit : ahead ? 0 : CORNER * unit;
        };
        const double first = trim(-1), part = (cell - first - trim(1)) / LevelMaker::TILE_SIZE;
        if (across) {
            // Begins at the outer side of the border; the sign of the scale turns the piece back
            // towards the cell, so one clip serves both sides.
            add("mcLevelGridBorderVertical", edge(x + (across > 0)) + across * BORDER * unit, edge(y) + first, -across * unit, part);
        } else {
            add("mcLevelGridBorderHorizontal", edge(x) + first, edge(y + (down > 0)) + down * BORDER * unit, part, -down * unit);
        }
    }

    void addCorner(int x, int y, int across, int down) const {
        const bool beside = isBoard(x + across, y), below = isBoard(x, y + down), beyond = isBoard(x + across, y + down);
        // An outer corner belongs to a board cell that stands alone there. An inner one has board
        // on both sides and none beyond; the cell itself may be empty, when two board cells touch
        // diagonally.
        const bool isOuter = isBoard(x, y) && !beside && !below && !beyond, isInner = beside && below && !beyond;
        if (!isOuter && !isInner) return;
        const double reach = (isOuter ? BORDER : BORDER + CORNER) * unit;
        add(isOuter ? "mcLevelGridBorderCurve" : "mcLevelGridBorderCurveInverse", edge(x + (across > 0)) + across * reach,
            edge(y + (down > 0)) + down * reach, -across * unit, -down * unit);
    }

    template <class Add>
    void forEachCell(Add add) const {
        for (int y = 0; y < level.row; y++) {
            for (int x = 0; x < level.col; x++) add(x, y);
        }
    }
};

}

Ref<Texture> LevelGridView::draw(const LevelModel& level) {
    const Frame frame{level};
    Rect cells;
    frame.forEachCell([&](int x, int y) {
        // Grows from the first row and column, so empty ones there keep their room, while empty
        // ones at the far ends are cut off.
        if (frame.isBoard(x, y)) cells = cells.with({0, 0, double(x + 1), double(y + 1)});
    });
    const double border = 2 * BORDER * frame.unit;
    const Rect area{0, 0, cells.width * frame.cell + border, cells.height * frame.cell + border};
    // The size is still right for the layout when nothing is to be seen.
    if (!Texture::needsPixels) return make<Texture>(area.width, area.height);

    constexpr std::pair<int, int> SIDES[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}}, CORNERS[] = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    frame.forEachCell([&](int x, int y) {
        if (frame.isBoard(x, y)) frame.addSquare(x, y);
    });
    frame.forEachCell([&](int x, int y) {
        if (!frame.isBoard(x, y)) return;
        for (const auto& [across, down] : SIDES) frame.addEdge(x, y, across, down);
    });
    // Goes over empty cells too, since addCorner finds some inner corners from there.
    frame.forEachCell([&](int x, int y) {
        for (const auto& [across, down] : CORNERS) frame.addCorner(x, y, across, down);
    });
    return TextureUtil::getTextureOfArea(*frame.drawing, 1, area);
}

// Adds to the arrows that are there, so destroyHole has to come before a second call for another
// board.
void LevelGridView::refreshHole(const LevelModel& level, Point corner) {
    if (!Texture::needsPixels || !LevelMode::showsHatExits()) return;
    const double scale = LevelMaker::SCALE_PCT, tile = LevelMaker::SCALE;
    for (int y = 0; y < level.row; y++) {
        for (int x = 0; x < level.col; x++) {
            if (level.getCell({x, y}).ground != LevelCell::Ground::exit) continue;
            // The scale of the first drawing, in which the kept picture stays. If that was 1.5 and
            // the board now has 1.2, the arrow is scaled by 0.8.
            static const double drawn = scale;
            auto& picture = TextureData::dTexture["mcHole_1"];
            if (!picture)
                picture = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcHoleArrowContent"), drawn)->texture;
            const auto arrow = vHoleImage.emplace_back(make<Image>(picture));
            // Comes before the placing, which reads the arrow's scaled width and height.
            arrow->setScale(scale / drawn);
            arrow->touchable = false;
            arrow->alpha = 0.9;
            arrow->x = corner.x + x * tile - int(arrow->width() / 2) + int(tile / 2) + 12 * scale;
            arrow->y = corner.y + y * tile + 0.1 * arrow->height() + 5 * scale;
            GpuGlobal::FRONT->addChild(arrow);
            tween(arrow, 1).to(Prop::y, arrow->y - 10).ease(Ease::quadOut).repeat().yoyo();
        }
    }
}

void LevelGridView::refreshHoleIndex() {
    // Adding a child again to its own parent moves it to the top.
    for (const auto& arrow : vHoleImage) arrow->parent()->addChild(arrow);
}

void LevelGridView::hideHole(double way) {
    for (const auto& arrow : vHoleImage) tween(arrow, 1).to(Prop::x, arrow->x + way).ease(Ease::quintInOut);
}

void LevelGridView::destroyHole() {
    // The list is emptied first, so a second call finds nothing to destroy.
    for (const auto& arrow : std::exchange(vHoleImage, {})) arrow->destroy();
}
