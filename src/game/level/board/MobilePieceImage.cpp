/*
 * Paints a tile from the state of its view, layer upon layer. paint() first clips a tile that is
 * still outside the frame, then lets pose() bend the brush, and the other methods draw with that
 * brush in units of a tile 44 wide. Movement isn't stored here: sizes, opacities and frames are
 * worked out on each call from the ages of the piece's moments or from the common clock. An event
 * is therefore shown by setting its moment on the piece.
 */
#include "game/level/board/MobilePieceImage.h"

#include <numbers>

#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelGoalType.h"
#include "game/level/rules/MobilePieceTextureUtil.h"
#include "runtime/display/BitmapFont.h"

namespace {

using Names = MobilePieceTextureUtil;
using Color = PieceModel::Color;
using Kind = PieceModel::Kind;

constexpr double TILE = 44;
constexpr Point MIDDLE{TILE / 2, TILE / 2};
constexpr Rect WHOLE{0, 0, TILE, TILE};
// Reaches 5 units out at the left and the top, and ends at 43.4.
constexpr Rect BOMB{-5, -5, 1.1 * TILE, 1.1 * TILE};

// Everything that a tile may show, looked up once.
struct Art {
    static Ref<Texture> get(std::string_view name) { return PieceTextures::get(name); }
    static Ref<Texture> get(std::string_view name, int level) { return get(Names::getPieceTexture(name, level)); }
    static const BitmapFont& font(std::string_view name) { return BitmapFont::get(std::string(name)); }
    using Frames = std::vector<Ref<Texture>>;

    Ref<Texture> base = get(Names::NORMAL), gold = get(Names::GOLD), hat = get(Names::HAT), rock = get(Names::ROCK);
    Ref<Texture> blocker = get(Names::MOVING_BLOCKER), fireworks = get(Names::FIREWORKS), arrow = get(Names::PINK_ARROW);
    Ref<Texture> bomb = get(Names::BOMB), bombIllusion = get(Names::BOMB_ILLUSION), bombWhite = get(Names::BOMB_WHITE);
    // Indexed by piece.color, as are the colorLetters, so both must keep the order of
    // PieceModel::Color. Members are initialized as declared, which is why base has to stand
    // above.
    Frames colors{base, get(Names::BLUE), get(Names::GREEN), get(Names::PINK)};
    Frames illusions{get(Names::ILLUSION, 1), get(Names::ILLUSION, 2), get(Names::ILLUSION, 3)};
    Frames boxes{get(Names::BOX, 1), get(Names::BOX, 2), get(Names::BOX, 3), get(Names::BOX, 4)};
    // The first two layers are painted below the letter, the last two above it; see the two calls
    // of paintMoss().
    Frames moss{get(Names::MOSS, 2), get(Names::MOSS, 3), get(Names::MOSS_THICK), get(Names::MOSS_THICK)};
    Frames mark = PieceTextures::getAll(Names::TO_EXPLODE), spiral = PieceTextures::getAll(Names::ILLUSION_SPIRAL),
           bombSpiral = PieceTextures::getAll("BombSpiral"), fuse = PieceTextures::getAll(Names::BOMB_IDLE),
           explosion = PieceTextures::getAll(Names::BOMB_EXPLOSION), boxBreak = PieceTextures::getAll(Names::BOX_BREAK),
           walking = PieceTextures::getAll(Names::WALKING);

    const BitmapFont &letters = font(Names::BASE_FONT), &goldLetters = font(Names::GOLD_FONT),
                     &illusionLetters = font(Names::ILLUSION_FONT), &bombLetters = font(Names::BOMB_FONT),
                     &timer = font(Names::BOMB_TIMER_FONT);
    std::array<const BitmapFont*, 4> colorLetters{&letters, &font(Names::BLUE_FONT), &font(Names::GREEN_FONT), &font(Names::PINK_FONT)};
};

const Art& art() {
    // The look-ups happen at the first call, and all tiles share the result from then on.
    static const Art all;
    return all;
}

// The frame to be seen now of a series that takes so many seconds, over and over.
const Ref<Texture>& frameOf(const Art::Frames& frames, double seconds) {
    // The clock counts microseconds and is common to all tiles, so equal series run in step. Of 10
    // frames, 2.35 passes show frame 3. The series must not be empty.
    const double passes = double(Steps::time(false)) / 1e6 / seconds;
    return frames[size_t((passes - std::floor(passes)) * double(frames.size()))];
}

const Ref<Texture>& frameAt(const Art::Frames& frames, double progress) {
    // A progress of 1 would point behind the end and is held at the last frame: of 8 frames, 0.5
    // shows frame 4 and 1 shows frame 7.
    return frames[std::min(size_t(progress * double(frames.size())), frames.size() - 1)];
}

// Measures the text in a first pass and draws it in a second, so that it is centred on topMiddle.
// Characters that the font lacks are left out of both, which keeps the rest centred. Each byte
// counts as a character of its own, which suits plain letters and digits.
void paintText(const Brush& brush, const BitmapFont& font, std::string_view text, double size, Point topMiddle) {
    const double scale = size / font.size;
    double width = 0;
    for (const char letter : text) {
        if (const auto glyph = font.glyphs.find(char32_t(letter)); glyph != font.glyphs.end()) width += glyph->second.advance * scale;
    }
    double pen = topMiddle.x - width / 2;
    for (const char letter : text) {
        const auto found = font.glyphs.find(char32_t(letter));
        if (found == font.glyphs.end()) continue;
        const auto& [texture, x, y, advance] = found->second;
        // A glyph without a picture still moves the pen on.
        if (texture) brush.picture(texture, {pen + x * scale, topMiddle.y + y * scale, texture->width * scale, texture->height * scale});
        pen += advance * scale;
    }
}

// Something springs back: from 1 to 0 in so many seconds, and beyond it on the way.
double spring(const Moment& moment, double seconds, double swings = 1.5) {
    // Outside its time the result is exactly 0, on which the shortcut in pose() relies. In
    // between, a third of the way through 1.5 swings, the cosine is -1 and the result about -0.21.
    if (!moment.isWithin(seconds)) return 0;
    const double p = moment.age() / seconds;
    return std::exp2(-5 * p) * (1 - p) * std::cos(2 * std::numbers::pi * swings * p);
}

bool isBombOpen(const MobilePieceView& piece) { return piece.isBomb() && !piece.isBox(); }

}

MobilePieceImage::MobilePieceImage(const MobilePieceView& piece) : piece(piece), multiplier(piece.multiplier) {}

// The same square whatever is painted: the picture of a bomb begins 5 units outside it.
Rect MobilePieceImage::contents() const { return {0, 0, MobilePieceView::size(), MobilePieceView::size()}; }

void MobilePieceImage::paint(Painter& painter, const Look& look) const {
    const auto& moments = piece.moments;
    // A negative age means that the moment is still to come: until then the tile stays unseen.
    if (moments.appears.age() < 0) return;
    // Whatever comes in comes from under the frame.
    const auto& view = LevelController::getInstance().view;
    const auto first = MobilePieceView::getPosition({0, 0});
    const double x = piece.sprite->x, y = piece.sprite->y, tile = LevelMaker::SCALE;
    const double width = view ? view->model->col * tile : 0, height = view ? view->model->row * tile : 0;
    // True while part of the tile lies outside the cells of the board. Exploded tiles are left
    // out, so they may fly across the frame, and so are tiles without a cell, such as the preview
    // in the word bar.
    const bool comesIn = view && !piece.hasExploded && piece.grid() != NOWHERE &&
                         (x < first.x || y < first.y || x > first.x + width - tile || y > first.y + height - tile);
    if (comesIn) {
        const double edge = 12 * LevelMaker::SCALE_PCT;
        // The frame is fixed on the board, while this brush starts at the tile, hence the
        // subtraction: with the edge at 18, a tile at x = -30 is cut off left of its own 48.
        painter.clip({edge - x, edge - y, width, height}, look);
    }
    // Made after the clipping, which uses the plain look: the frame must not be squashed or turned
    // along with the tile.
    const Brush brush = pose(Brush{painter, look}.scaled(LevelMaker::SCALE_PCT));
    // A closed box hides what is in it. For a second after a layer has gone, the inside is painted
    // too, since the lost layer is then fading.
    const bool isOpen = !piece.isBox() || moments.losesBox.isWithin(1);
    const bool isGone = piece.isFireworks && !piece.isBox();  // with its rocket
    if (isOpen && !isGone) {
        paintBase(brush);
        paintMoss(brush, 0, 2);
        paintLetter(brush);
        paintArrows(brush);
    }
    paintBoxes(brush);
    // The thick layers come after the letter and the boxes, and so cover them.
    paintMoss(brush, 2, 4);
    if (piece.hasToExplode && !piece.isMarkHidden) brush.picture(frameOf(art().mark, 1), MIDDLE);
    paintWalker(brush);
    if (isBombOpen(piece)) paintBomb(brush);
    // Has to match the clip above, so nothing in between may return early.
    if (comesIn) painter.unclip();
}

// Squashed, stretched and shaken.
Brush MobilePieceImage::pose(const Brush& brush) const {
    const auto& moments = piece.moments;
    // Each spring starts at its full amount: a press begins at 0.86 of the size, a turn to gold at
    // 1.18, a change of kind at 1.3.
    double size = 1 - 0.14 * spring(moments.pressed, 0.4) + 0.18 * spring(moments.turnsGold, 0.45) + 0.3 * spring(moments.changesKind, 0.6);
    if (moments.flies) size += 0.2 * Ease::quadOut(moments.flies.progress(0.2));  // towards us
    if (moments.appears) size *= Ease::springOut(moments.appears.progress(0.5));
    // A refused tile shakes by up to 4 units, less and less over 0.35 seconds.
    double aside = 4 * std::sin(40 * moments.refused.age()) * (moments.refused.isWithin(0.35) ? 1 - moments.refused.progress(0.35) : 0);
    double turn = 0.12 * spring(moments.losesBox, 0.5, 3);
    // The column shifts the phase, so that neighbours in a row don't tremble in step.
    if (piece.hasToExplode && !piece.isMarkHidden) turn += 0.025 * std::sin(double(Steps::time(false)) / 16000 + piece.grid().x * 2);
    // It lands on its lower edge.
    double flat = 0.2 * spring(moments.lands, 0.45);
    // A landing still to come means that the tile is falling. It gets longer and thinner within
    // 0.12 seconds, up to 1.07 times its height and 0.951 of its width.
    if (moments.lands.age() < 0) flat = -0.07 * moments.sets.progress(0.12);
    if (piece.isMovingObstacle()) flat += 0.02 * std::sin(double(Steps::time(false)) / 3e5 + piece.grid().x);
    // Springs that are over add exact zeros, so a plain comparison finds the tile at rest and
    // spares it the three transforms.
    if (size == 1 && aside == 0 && turn == 0 && flat == 0) return brush;
    // Read from left to right: the squash is made around the middle of the lower edge, so the tile
    // keeps its footing; size and turn around the tile's middle; the last step goes back to the
    // upper left corner, from which the layers are measured. A flat of 0.2 gives 1.14 of the width
    // and 0.8 of the height.
    return brush.at({MIDDLE.x + aside, TILE}, 1 + 0.7 * flat, 1 - flat).at({0, -MIDDLE.y}, size, size, turn).at({-MIDDLE.x, -MIDDLE.y});
}

// Moss shows through the tile that lies on it.
double MobilePieceImage::getBaseAlpha() const {
    const auto& level = LevelController::getInstance().currLevelModel;
    if (piece.hasExploded || piece.isHat() || piece.grid() == NOWHERE || !level) return 1;
    // Half a tile is taken off the margin, so the cell is the one under the tile's middle. It
    // follows the sprite and not grid(): a moving tile turns translucent over the moss that it is
    // just passing.
    const double margin = LevelView::EXTRA_X * LevelMaker::SCALE_PCT - MobilePieceView::size() / 2;
    const auto cell = [&](double place) { return int(std::floor((place - margin) / LevelMaker::SCALE)); };
    const auto* const moss = level->getFirstStationaryObstacleByGrid({cell(piece.sprite->x), cell(piece.sprite->y)});
    return moss ? 0.5 : 1;
}

void MobilePieceImage::paintBase(const Brush& brush) const {
    const auto& moments = piece.moments;
    if (piece.isBomb()) {
        // The fade takes 2 seconds but comes late: after one second, 1 - 0.5^5 leaves about 0.97.
        const Brush faded = brush.faded(1 - (moments.bursts ? Ease::quintIn(moments.bursts.progress(2)) : 0));
        if (!moments.ticks || piece.timerBomb > 3) return faded.picture(piece.illusion ? art().bombIllusion : art().bomb, BOMB);
        // The last moves glow, the faster the fewer they are.
        const double beat = moments.ticks.age() / (0.35 * std::max(piece.timerBomb, 1)), way = std::abs(std::remainder(beat, 2));
        // The way runs from 0 to 1 and back. One run takes 1.05 seconds with three moves left and
        // 0.35 with one; the max() keeps the divisor from becoming 0 when none is left.
        const double heat = Ease::quadOut(way);
        // Blends one colour channel: from 0x65, which is 101, to 0xFF, a heat of 0.5 gives 178. At
        // full heat the three channels together make pure red.
        const auto mix = [&](int shift, int from, int to) { return uint32_t(from + (to - from) * heat) << shift; };
        const bool isViolet = piece.illusion > 0;
        return faded.picture(art().bombWhite, BOMB,
                             mix(16, isViolet ? 0xAF : 0x65, 0xFF) | mix(8, isViolet ? 0x67 : 0x65, 0) | mix(0, isViolet ? 0xF2 : 0x65, 0));
    }
    if (piece.isMovingObstacle()) return brush.picture(art().blocker, WHOLE);
    if (piece.isHat() || piece.isRock()) return brush.picture(piece.isHat() ? art().hat : art().rock, WHOLE);

    // Gold goes before illusion, and illusion before colour. Illusion levels count from 1 and the
    // pictures from 0.
    const auto& base = piece.isGold     ? art().gold
                       : piece.illusion ? art().illusions[size_t(std::clamp(piece.illusion, 1, 3) - 1)]
                                        : art().colors[size_t(piece.color)];
    // A chosen tile is darkened, except a gold one, which keeps its full colour.
    brush.faded(getBaseAlpha()).picture(base, WHOLE, piece.selected && !piece.isGold ? 0xCCCCCC : 0xFFFFFF);
    double white = piece.isWhite ? 0.8 : 0;
    for (const auto& light : {moments.turnsGold, moments.changesKind}) {
        // The strongest light wins and they don't add up: on a tile that is white already, a flash
        // of at most 0.6 changes nothing against the 0.8.
        if (light.isWithin(0.25)) white = std::max(white, 0.6 * (1 - light.progress(0.25)));
    }
    // The white shape is found by the name of the base, so each base picture needs a counterpart
    // with this prefix.
    if (white > 0) brush.faded(white).picture(PieceTextures::get("White_" + base->name), WHOLE);
    if (piece.illusion && !piece.isGold) {
        constexpr double ALPHA[] = {0.2, 0.35, 0.6};
        // The spiral turns once, in half a second, when the letter changes, and otherwise rests on
        // its first frame.
        const double turning = moments.changesLetter.isWithin(0.5) ? moments.changesLetter.progress(0.5) : 0;
        brush.faded(ALPHA[std::clamp(piece.illusion, 1, 3) - 1]).picture(frameAt(art().spiral, turning), MIDDLE);
    }
}

// Paints the layers from first up to, but not including, last. With three layers, the call for 0
// to 2 paints two of them and the call for 2 to 4 the third.
void MobilePieceImage::paintMoss(const Brush& brush, int first, int last) const {
    constexpr Point PLACE{21.5, 21.5};
    for (int i = first; i < std::min(piece.mossLayers, last); i++) brush.picture(art().moss[size_t(i)], PLACE);
    const auto& lost = piece.moments.losesMoss;
    // The count has already dropped, so it is the index of the lost layer: from two layers to one,
    // layer 1 swells and fades. The range check leaves this to the one call in whose range it
    // falls.
    if (piece.mossLayers < first || piece.mossLayers >= last || !lost.isWithin(0.4)) return;
    const double gone = lost.progress(0.4);
    brush.at(PLACE, 1 + 0.4 * gone, 1 + 0.4 * gone).faded(1 - gone).picture(art().moss[size_t(piece.mossLayers)], Point{});
}

void MobilePieceImage::paintLetter(const Brush& brush) const {
    if (!piece.letter || piece.isHat() || piece.isRock() || piece.isMovingObstacle()) return;
    const auto& moments = piece.moments;
    double alpha = 1;
    // The old letter fades out in a quarter of a second and the new one fades in during the next:
    // 0.6 is left after 0.1 seconds, nothing at 0.25. This sets the opacity alone; the letter is
    // whatever the piece holds by then.
    if (const double age = moments.changesLetter.age(); age >= 0 && age < 0.5)
        alpha = age < 0.25 ? 1 - 4 * age : Ease::quadOut(4 * age - 1);
    if (moments.bursts) alpha = 1 - moments.bursts.progress(2);
    // The first match decides, so a gold tile has gold letters whatever else it is.
    const auto& font = piece.isGold         ? art().goldLetters
                       : piece.isSpecial()  ? *art().colorLetters[size_t(piece.color)]
                       : piece.isBomb()     ? art().bombLetters
                       : piece.isIllusion() ? art().illusionLetters
                                            : art().letters;
    constexpr double SIZE = 30;
    const Point shift = piece.isBomb() ? Point{2, 1} : Point{};
    const double top = MIDDLE.y - font.lineHeight * SIZE / font.size / 2;
    const Brush ink = brush.faded(alpha);
    paintText(ink, font, {&piece.letter, 1}, SIZE, {MIDDLE.x + shift.x, top + shift.y});
    // A multiplier is written from 2 upwards, and not on special tiles.
    if (multiplier <= 1 || piece.isSpecial()) return;
    const double small = 10, line = art().letters.lineHeight * small / art().letters.size;
    // Centred 6.5 units from the right edge, with its line ending 3 above the lower one.
    paintText(ink, art().letters, std::to_string(multiplier), small, {TILE - 6.5, TILE - 3 - line});
}

// Two for each line of a pink tile's blast, restless.
void MobilePieceImage::paintArrows(const Brush& brush) const {
    if (!piece.isPink()) return;
    struct Arrow {
        Point from, to;
        int angle;
    };
    // One row for each direction, in the order of the values in aSpecialDirection, which index it.
    // The points are offsets from the tile's middle, the angles degrees; each arrow moves 2 units
    // along each axis that it uses.
    constexpr Arrow ARROWS[][2] = {
        {{{17, 3}, {15, 3}, 0}, {{-18, 3}, {-16, 3}, 180}},
        {{{0, 21}, {0, 19}, 90}, {{0, -15}, {0, -13}, 270}},
        {{{-14, -10}, {-12, -8}, 225}, {{15, 19}, {13, 17}, 45}},
        {{{14, -10}, {12, -8}, -45}, {{-15, 19}, {-13, 17}, 135}},
    };
    // The clock divided by half a million microseconds goes from 0 to 1 and back once a second, in
    // step on all tiles.
    const double way = Ease::quadOut(std::abs(std::remainder(double(Steps::time(false)) / 5e5, 2)));
    for (const auto line : piece.aSpecialDirection) {
        for (const auto& [from, to, angle] : ARROWS[size_t(line)]) {
            const Point place{MIDDLE.x + from.x + (to.x - from.x) * way, MIDDLE.y + from.y + (to.y - from.y) * way};
            brush.at(place, 1, 1, angle * std::numbers::pi / 180).picture(art().arrow, Point{});
        }
    }
}

void MobilePieceImage::paintBoxes(const Brush& brush) const {
    // There are four pictures, so boxLayers must not be above 4.
    for (int i = 0; i < piece.boxLayers; i++) brush.picture(art().boxes[size_t(i)], WHOLE);
    if (piece.isFireworks && piece.isBox()) brush.picture(art().fireworks, WHOLE);
    const auto& lost = piece.moments.losesBox;
    // While other layers remain, the lost one swells and fades over them. Its index is the number
    // left: from three to two, picture 2.
    if (piece.isBox() && lost.isWithin(1)) {
        const double gone = lost.progress(1);
        brush.at(MIDDLE, 1 + 0.3 * gone, 1 + 0.3 * gone)
            .faded(1 - gone)
            .picture(art().boxes[size_t(std::min(piece.boxLayers, 3))], Point{});
    }
    // The last layer breaks in a series of frames instead, over a third of a second.
    if (!piece.isBox() && lost.isWithin(0.33)) brush.picture(frameAt(art().boxBreak, lost.progress(0.33)), MIDDLE);
}

void MobilePieceImage::paintWalker(const Brush& brush) const {
    if (!piece.walkerDirection) return;
    const auto& walks = piece.moments.walks;
    // The length of the series divided by 30 makes 30 frames a second. A belt at rest shows the
    // first frame.
    const auto& belt = walks.isWithin(1) ? frameOf(art().walking, double(art().walking.size()) / 30) : art().walking.front();
    brush.picture(belt, Point{MIDDLE.x, TILE - 12 + 7});
    brush.picture(Art::get(Names::getPieceTexture(Names::WALKER_DIRECTION, piece.walkerDirection)), Point{7, 7});
}

void MobilePieceImage::paintBomb(const Brush& brush) const {
    constexpr double SMOKE_ENDS = 44;  // then the series turns into moss
    const auto& bursts = piece.moments.bursts;
    const bool hasBurst = bool(bursts);
    // Multiplying by hasBurst keeps the number opaque until the burst; from then on it reads 0 and
    // fades in 2 seconds.
    paintText(brush.faded(1 - bursts.progress(2) * hasBurst), art().timer, std::to_string(hasBurst ? 0 : piece.timerBomb), 15, {39.4, 2.5});
    if (!hasBurst) {
        const auto& spark = frameOf(art().fuse, 1 / 3.0);
        // Divided by the unit, the pixels of the texture become tile units, here enlarged 1.4
        // times.
        brush.picture(spark, Rect{-6, 0, 1.4 * spark->width / PieceTextures::unit(), 1.4 * spark->height / PieceTextures::unit()});
    } else if (const double frame = bursts.age() * 30; frame < SMOKE_ENDS) {
        // Runs at 30 frames a second, so the smoke ends after about 1.47 seconds, before the bomb
        // has quite faded. A shorter series stays on its last frame until then.
        brush.picture(art().explosion[std::min(size_t(frame), art().explosion.size() - 1)], Point{MIDDLE.x - 3, MIDDLE.y - 2});
    }
}
