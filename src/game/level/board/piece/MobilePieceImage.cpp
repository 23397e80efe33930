/*
 * Paints one tile afresh on each call from the present state of its MobilePieceView, with nothing
 * remembered between frames but the multiplier. paint() sets the scale, the board's shove and the
 * clipping window, pose() bends the brush by the tile's recent moments, and paintLayers() then
 * lays the pictures from the bottom up: shadow, base, thin moss, letter, arrows, bomb count,
 * boxes, thick moss, mark. The order of these calls is what hides one thing behind another.
 * Textures and fonts come from a single Art, shared by the tiles and built at the first use.
 */
#include "game/level/board/piece/MobilePieceImage.h"

#include <array>

#include "base/config/LevelMode.h"
#include "game/level/board/Brush.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/Motion.h"
#include "game/level/board/effect/BoardShock.h"
#include "game/level/board/piece/MobilePieceTextureUtil.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "runtime/display/BitmapFont.h"

namespace {

using namespace Motion;
using Names = MobilePieceTextureUtil;
using Color = PieceModel::Color;
using Frames = std::vector<Ref<Texture>>;

// Measures in this file are in units of a 44 wide tile; paint() scales the brush by SCALE_PCT,
// which matches MobilePieceView::size().
constexpr double TILE = 44;
constexpr Point MIDDLE{TILE / 2, TILE / 2};
constexpr Rect WHOLE{0, 0, TILE, TILE};
// Reaches from -5 to 43.4 both ways, so a bomb overhangs its tile at the upper left.
constexpr Rect BOMB{-5, -5, 1.1 * TILE, 1.1 * TILE};
constexpr uint32_t SHADOW = 0x2B1B4D;

// Centres the text on the given point. It goes through the letters twice: first to add up the
// advances, then to draw from half that width left of the middle. One char is taken as one glyph,
// so the text has to be single-byte.
void paintText(const Brush& brush, const BitmapFont& font, std::string_view text, double size, Point middle) {
    const double scale = size / font.size;
    double width = 0;
    for (const char letter : text) width += font.glyph(char32_t(letter)).advance * scale;
    double pen = middle.x - width / 2;
    const double top = middle.y - font.lineHeight * scale / 2;
    for (const char letter : text) {
        const auto& [texture, x, y, advance] = font.glyph(char32_t(letter));
        // A glyph without a texture draws nothing, but still moves the pen on.
        if (texture) brush.stretch(texture, {pen + x * scale, top + y * scale, texture->width * scale, texture->height * scale});
        pen += advance * scale;
    }
}

// A negative age is a moment still to come. Until then the tile looks plain, though the model has
// its new colour already.
Color getShownColor(const MobilePieceView& piece) { return piece.moments.changesKind.age() < 0 ? Color::none : piece.color; }
// Hiding the mark works on hasToExplode alone; a tile about to be destroyed shows it regardless.
bool showsMark(const MobilePieceView& piece) { return (piece.hasToExplode && !piece.isMarkHidden) || piece.isGonnaBeDestroyed; }

}

// A picture that can light up. Colours only darken, so it has a white twin.
struct MobilePieceImage::Face {
    Face(std::string_view name) : picture(PieceTextures::get(name)), white(PieceTextures::get(Text::join("White_", name))) {}
    // The level goes into the name before both lookups: BOX with 2 gives "Box2.png" and
    // "White_Box2.png".
    Face(std::string_view name, int level) : Face(Names::getPieceTexture(name, level)) {}
    Ref<Texture> picture, white;
};

// Everything that a tile may show, looked up once.
struct MobilePieceImage::Art {
    static const BitmapFont& font(std::string_view name) { return BitmapFont::get(std::string(name)); }

    Face gold{Names::GOLD}, hat{Names::HAT}, rock{Names::ROCK};
    Face bomb{Names::BOMB}, bombIllusion{Names::BOMB_ILLUSION}, bombWhite{Names::BOMB_WHITE};
    // Indexed by the number of the Color, so the order has to follow PieceModel::Color;
    // colorLetters below keeps the same order.
    Face colors[4]{Names::NORMAL, Names::BLUE, Names::GREEN, Names::PINK};
    Face illusions[3]{{Names::ILLUSION, 1}, {Names::ILLUSION, 2}, {Names::ILLUSION, 3}};
    Face boxes[4]{{Names::BOX, 1}, {Names::BOX, 2}, {Names::BOX, 3}, {Names::BOX, 4}};
    // Indexed by the layer, counted from 0. Layers 0 and 1 lie under the letter, 2 and 3 share the
    // thick picture and lie over it.
    Face moss[4]{{Names::MOSS, 2}, {Names::MOSS, 3}, Names::MOSS_THICK, Names::MOSS_THICK};
    Ref<Texture> blocker = PieceTextures::get(Names::MOVING_BLOCKER), fireworks = PieceTextures::get(Names::FIREWORKS),
                 arrow = PieceTextures::get(Names::PINK_ARROW), glint = PieceTextures::get("Glint.png");
    Frames mark = PieceTextures::getAll(Names::TO_EXPLODE), spiral = PieceTextures::getAll(Names::ILLUSION_SPIRAL),
           bombSpiral = PieceTextures::getAll("BombSpiral"), fuse = PieceTextures::getAll(Names::BOMB_IDLE),
           explosion = PieceTextures::getAll(Names::BOMB_EXPLOSION), boxBreak = PieceTextures::getAll(Names::BOX_BREAK);

    const BitmapFont &letters = font(Names::BASE_FONT), &goldLetters = font(Names::GOLD_FONT),
                     &illusionLetters = font(Names::ILLUSION_FONT), &bombLetters = font(Names::BOMB_FONT),
                     &timer = font(Names::BOMB_TIMER_FONT);
    // Takes the address that `letters` is bound to, so it has to be declared after it: members are
    // initialised in the order of their declaration.
    std::array<const BitmapFont*, 4> colorLetters{&letters, &font(Names::BLUE_FONT), &font(Names::GREEN_FONT), &font(Names::PINK_FONT)};
};

const MobilePieceImage::Art& MobilePieceImage::art() {
    static const Art all;
    return all;
}

// The board finds its tiles by their places, and one that flies away is in no finger's way.
MobilePieceImage::MobilePieceImage(const MobilePieceView& piece) : piece(piece), multiplier(piece.multiplier) { touchable = false; }

Rect MobilePieceImage::contents() const { return {0, 0, MobilePieceView::size(), MobilePieceView::size()}; }

void MobilePieceImage::paint(Painter& painter, const Look& look) const {
    if (piece.moments.appears.age() < 0) return;
    const auto& passage = piece.passage;
    Brush brush = Brush{painter, look}.scaled(LevelMaker::SCALE_PCT);
    // The shove is looked up by where the tile's middle comes to lie, and goes into the look, so
    // that pose and layers inherit it. The clipping window below uses the unshoved look and stays
    // put.
    if (piece.board) brush.look = brush.shifted(BoardShock::shoveAt(brush.look.matrix * MIDDLE)).look;
    if (!passage) return paintLayers(pose(brush));

    const auto& [seen, twin] = *passage;
    // The window is in the coordinates of the sprite's parent, so the sprite's place is taken off:
    // a window at x 100 and a sprite at 130 give -30. Each clip needs its unclip, so don't return
    // in between.
    painter.clip({seen.x - piece.sprite->x, seen.y - piece.sprite->y, seen.width, seen.height}, look);
    paintLayers(pose(brush));
    // A tile that leaves at one edge and enters at another is seen in both places; the twin is the
    // offset of the second.
    if (twin != Point{}) paintLayers(pose(brush.shifted(twin)));
    painter.unclip();
}

// Squashed, stretched and shaken.
Brush MobilePieceImage::pose(const Brush& brush) const {
    const auto& moments = piece.moments;
    const double own = 0.37 * piece.grid().x + 0.23 * piece.grid().y;  // so that neighbours don't move as one

    // The terms are offsets from 1 that add up, so that events may overlap without one cutting off
    // another.
    double size = 1 - 0.13 * spring(moments.pressed, 0.36) + 0.12 * spring(moments.turnsGold, 0.42) +
                  0.26 * spring(moments.changesKind, 0.55) + 0.16 * spring(moments.ticks, 0.45) - 0.22 * arc(moments.glides, 1);
    // Multiplied, not added: the elastic ease starts at 0, so the tile grows out of nothing
    // whatever else moves it, and is back at 1 after 0.3 seconds.
    if (moments.appears) size *= Ease::elasticOut(moments.appears.progress(0.3)) + 0.3 * arc(moments.appears, 0.4);
    // It jumps at us, and dwindles as it falls, so that the board is soon seen again. Hats stay whole: they are the prize.
    if (moments.flies) size += 0.25 * arc(moments.flies, 0.26) - (piece.isHat() ? 0 : 0.45 * Ease::quadOut(moments.flies.progress(0.7)));

    // The cap holds the sine's argument at 42 or less however long ago the refusal was; the fade
    // of 0.4 seconds is over long before.
    const double aside = 4.5 * fade(moments.refused, 0.4) * std::sin(42 * std::min(moments.refused.age(), 1.0));
    double turn = 0.13 * spring(moments.losesBox, 0.5, 3) + 0.09 * spring(moments.losesMoss, 0.5, 3);
    if (moments.glides.isWithin(1)) turn += 0.22 * arc(moments.glides, 1) * wave(0.45, own);
    if (showsMark(piece)) turn += 0.03 * wave(0.14, own);

    // It lands on its lower edge.
    double flat = moments.lands.age() < 0 ? -0.07 * moments.startsFall.progress(0.1) : 0.16 * spring(moments.lands, 0.36);
    if (piece.isMovingObstacle()) flat += 0.02 * wave(1.9, own);
    // The lower bound of 1 keeps the wave's first argument from becoming 0 when the count has run
    // out.
    if (piece.isBomb() && piece.timerBomb <= 3 && moments.ticks) size += 0.03 * (1 + wave(0.35 * std::max(piece.timerBomb, 1)));

    // A tile at rest skips the three transforms.
    if (size == 1 && aside == 0 && turn == 0 && flat == 0) return brush;
    // Read it from the end: the middle goes to the origin, is scaled and turned there, is lifted
    // 22 above the lower edge, and the whole is flattened towards that edge. With flat at 0.1 and
    // the rest idle, the middle sinks from 22 to 44 - 22 * 0.9 = 24.2, while the lower edge stays
    // at 44.
    return brush.at({MIDDLE.x + aside, TILE}, 1 + 0.7 * flat, 1 - flat).at({0, -MIDDLE.y}, size, size, turn).at({-MIDDLE.x, -MIDDLE.y});
}

void MobilePieceImage::paintLayers(const Brush& brush) const {
    const auto& moments = piece.moments;
    // A burst bomb shows its explosion instead of the usual layers.
    if (moments.bursts) return paintExplosion(brush);
    if (moments.flies && !piece.isBomb()) {
        const double height = 7 * LevelMaker::SCALE_PCT * moments.flies.progress(0.15);
        // The white twin serves as a stencil: tinting white gives exactly the shadow's colour. At
        // full height it lies twice as far down as to the right.
        brush.shifted({height / 2, height}).faded(0.4).stretch((piece.isHat() ? art().hat : art().gold).white, WHOLE, SHADOW);
    }
    if (!piece.isBox() && !piece.isFireworks) {  // that one has gone with its rocket
        paintBase(brush);
        paintMoss(brush, 0, 2);
        paintLetter(brush);
        paintArrows(brush);
        if (piece.isTicking) paintBomb(brush);  // also one that has been coloured: it still counts
    }
    // Also called when no box is left, since the last layer still has to break apart.
    paintBoxes(brush);
    paintMoss(brush, 2, 4);
    if (piece.mossLayers == 3 && !piece.isBox()) paintLetter(brush.faded(0.4));  // it shimmers through the last bush
    // The series runs once a second on the common clock, so marked tiles stay in step.
    if (showsMark(piece)) brush.picture(PieceTextures::frameAt(art().mark, std::fmod(seconds(), 1)), MIDDLE);
}

// It lights up for a moment when something happens to it.
void MobilePieceImage::paintFace(const Brush& brush, const Face& face, const Rect& area, uint32_t color) const {
    const auto& moments = piece.moments;
    // The strongest flash wins instead of their sum, so several events at once don't bleach the
    // face further than the brightest of them would.
    const double white = std::max({piece.isWhite ? 0.8 : 0, 0.5 * fade(moments.turnsGold, 0.14), 0.9 * fade(moments.changesKind, 0.3),
                                   0.9 * fade(moments.appears, 0.35), 0.8 * fade(moments.flies, 0.16), 0.6 * fade(moments.losesBox, 0.15)});
    brush.stretch(face.picture, area, color);
    brush.faded(white).stretch(face.white, area);
}

// Moss shows through the tile that lies on it, the more the further it has slid on. Less so through one whose colour tells something.
double MobilePieceImage::getBaseAlpha() const {
    if (!piece.board || piece.isGold || piece.isUnderMoss()) return 1;
    const Point first = MobilePieceView::getPosition({0, 0});
    // The sprite's place in cells, with fractions while it slides.
    const double x = (piece.sprite->x - first.x) / LevelMaker::SCALE, y = (piece.sprite->y - first.y) / LevelMaker::SCALE;
    const Cell nearest{int(std::lround(x)), int(std::lround(y))};
    auto& level = *piece.board->level;
    // The cell's own flag is not enough; the obstacle must still be lying there too.
    if (!level.getCell(nearest).hasMoss || !level.getFirstStationaryObstacleByGrid(nearest)) return 1;
    // 1 in the middle of a cell and 0 half way to the next, so nothing jumps when the nearest cell
    // changes. A quarter of a cell off gives 0.5, hence an alpha of 0.75 for a plain tile and 0.9
    // for a special one.
    const double share = 1 - 2 * std::max(std::abs(x - nearest.x), std::abs(y - nearest.y));
    return 1 - share * (piece.isSpecial() || piece.illusion || piece.selected ? 0.2 : 0.5);
}

// A chosen tile is pressed in, and a fifth darker; honey stays warm. One of a wrong word blushes.
uint32_t MobilePieceImage::getBaseColor() const {
    // Being chosen goes before blushing. Gold tiles skip this tint.
    if (piece.selected && !piece.isGold) return piece.isSpecial() || piece.illusion || piece.isBomb() ? 0xCCCCCC : 0xF2C896;
    const double blush = fade(piece.moments.refused, 0.55);
    return blush > 0 ? mix(0xFFFFFF, 0xFF9C90, Ease::quadOut(blush)) : 0xFFFFFF;
}

void MobilePieceImage::paintBase(const Brush& brush) const {
    const auto& moments = piece.moments;
    // Painted directly, without paintFace: the blocker has no white twin to flash with.
    if (piece.isMovingObstacle()) return brush.stretch(art().blocker, WHOLE);
    if (piece.isHat() || piece.isRock()) return paintFace(brush, piece.isHat() ? art().hat : art().rock, WHOLE);

    // Clamped so that it is a valid index even at 0, where it goes unused; levels above 3 look
    // like the third.
    const int grade = std::clamp(piece.illusion, 1, 3) - 1;
    if (!piece.isBomb()) {
        // Gold hides an illusion, and an illusion hides a colour.
        const auto& face = piece.isGold ? art().gold : piece.illusion ? art().illusions[grade] : art().colors[int(getShownColor(piece))];
        paintFace(brush.faded(getBaseAlpha()), face, WHOLE, getBaseColor());
    } else if (!moments.ticks || piece.timerBomb > 3) {
        paintFace(brush, piece.illusion ? art().bombIllusion : art().bomb, BOMB, getBaseColor());
    } else {
        // The last moves glow, the faster the fewer they are.
        const double heat = std::abs(std::remainder(moments.ticks.age() / (0.35 * std::max(piece.timerBomb, 1)), 2));
        // The heat runs from 0 to 1 and back, starting at 0 with each tick. With one move left it
        // is red after 0.35 seconds and grey again after 0.7; with three left these are 1.05 and
        // 2.1.
        paintFace(brush, art().bombWhite, BOMB, mix(piece.illusion ? 0xAF67F2 : 0x656565, 0xFF0000, Ease::quadOut(heat)));
    }
    if (!piece.illusion || piece.isGold) return;
    constexpr double ALPHA[] = {0.2, 0.35, 0.6};
    // The spiral turns only while the letter changes, and otherwise rests on its first picture.
    const double turned = moments.changesLetter.isWithin(0.5) ? moments.changesLetter.progress(0.5) : 0;
    brush.faded(ALPHA[grade]).picture(PieceTextures::frameAt(piece.isBomb() ? art().bombSpiral : art().spiral, turned), MIDDLE);
}

// Paints the layers from `first` up to, but without, `last`. The letter is painted between the two
// calls.
void MobilePieceImage::paintMoss(const Brush& brush, int first, int last) const {
    // A count equal to `first` goes on: no layer of this range is left, but the one just lost may
    // still be fading here.
    if (piece.mossLayers < first) return;
    const auto paintLayer = [&](const Brush& with, int layer, double size) {
        // The fourth layer is a second, smaller bush on the third.
        const double width = size * (layer < 2 ? 48 : layer == 2 ? 60 : 44), lift = layer == 3 ? 4 : 0;
        // The lowest layer takes the tile's own tint, so that it darkens and turns gold with it.
        // The third is darkened while the fourth sits on it, to set the two apart.
        paintFace(with, art().moss[layer], {MIDDLE.x - width / 2, MIDDLE.y - lift - width / 2, width, width},
                  layer == 0                            ? (piece.isGold ? 0xFFEE70 : getBaseColor())
                  : layer == 2 && piece.mossLayers == 4 ? 0xA8B8B0
                                                        : 0xFFFFFF);
    };
    for (int i = first; i < std::min(piece.mossLayers, last); i++) paintLayer(brush, i, 1);
    const double left = fade(piece.moments.losesMoss, 0.3);
    // The count has dropped already, so it is the index of the lost layer: from 3 to 2 layers,
    // layer 2 fades out in the second call, growing from 1 to 1.4 times its size.
    if (piece.mossLayers < last && left > 0) paintLayer(brush.faded(left), piece.mossLayers, 1.4 - 0.4 * left);
}

void MobilePieceImage::paintLetter(const Brush& brush) const {
    if (!piece.letter || piece.isHat() || piece.isRock() || piece.isMovingObstacle()) return;
    const Color color = getShownColor(piece);
    const bool isPlainBomb = color == Color::none && piece.illusion == 0;
    // A bomb with a colour or an illusion has the bomb's letters only in a seasonal look;
    // otherwise it falls through to the font of its colour or illusion.
    const bool hasBombLetters = piece.isBomb() && (isPlainBomb || LevelMode::hasSeasonalLook());
    const auto& font = piece.isGold           ? art().goldLetters
                       : hasBombLetters       ? art().bombLetters
                       : color != Color::none ? *art().colorLetters[size_t(color)]
                       : piece.illusion > 0   ? art().illusionLetters
                                              : art().letters;
    // An illusion's letter is sucked into its spiral, and another one comes out.
    const double gone = arc(piece.moments.changesLetter, 0.5), size = 1 - 0.5 * gone;
    // The turn changes sides at 0.25 seconds, when the letter has faded out entirely, so the jump
    // isn't seen.
    const double turn = piece.moments.changesLetter.age() < 0.25 ? gone : -gone;
    const Point middle = piece.isBomb() ? Point{MIDDLE.x + 2, MIDDLE.y + 1} : MIDDLE;
    // The view covers the single char in the piece and has no closing zero. The text is centred on
    // the origin, because the brush has been moved to the middle already and turns and shrinks
    // about it.
    paintText(brush.at(middle, size, size, turn).faded(1 - gone), font, {&piece.letter, 1}, 30, {});
    if (multiplier > 1 && color == Color::none)
        paintText(brush, piece.isGold ? art().goldLetters : art().letters, std::to_string(multiplier), 10, {TILE - 7.5, TILE - 10.5});

    // Now and then a coloured tile twinkles, so that one doesn't forget it.
    if (color == Color::none || piece.isGold) return;
    // Above 0 only while the wave is over 13/14, a short part of its course, and 1 at its peak.
    // The place on the grid shifts the phase, so neighbours twinkle at different times.
    const double twinkle = 14 * wave(3.4, 0.37 * piece.grid().x + 0.23 * piece.grid().y) - 13;
    if (twinkle > 0) brush.at({8, 7}, 1.1 * twinkle, 1.1 * twinkle, 2 * seconds()).picture(art().glint);
}

// Two for each line of a pink tile's blast, restless.
void MobilePieceImage::paintArrows(const Brush& brush) const {
    if (!piece.isPink()) return;
    struct Arrow {
        Point from, to;
        int angle;
    };
    // Indexed by the number of the direction, so the rows have to keep its order: level, upright,
    // falling to the right, falling to the left. Places are offsets from FACE.
    constexpr Arrow ARROWS[][2] = {
        {{{17, 3}, {15, 3}, 0}, {{-18, 3}, {-16, 3}, 180}},
        {{{0, 21}, {0, 19}, 90}, {{0, -15}, {0, -13}, 270}},
        {{{-14, -10}, {-12, -8}, 225}, {{15, 19}, {13, 17}, 45}},
        {{{14, -10}, {12, -8}, -45}, {{-15, 19}, {-13, 17}, 135}},
    };
    constexpr Point FACE{MIDDLE.x, MIDDLE.y - 5};  // it ends above the lip
    // Goes from 0 to 1 and back once a second, which draws the arrows about two units inwards and
    // lets them out again.
    const double way = Ease::quadOut(std::abs(std::remainder(2 * seconds(), 2)));
    for (const auto line : piece.aSpecialDirection) {
        for (const auto& [from, to, angle] : ARROWS[size_t(line)]) {
            const Point place{FACE.x + std::lerp(from.x, to.x, way), FACE.y + std::lerp(from.y, to.y, way)};
            brush.at(place, 1, 1, angle * ROUND / 360).picture(art().arrow);
        }
    }
}

void MobilePieceImage::paintBoxes(const Brush& brush) const {
    // The lowest layer comes first; there are pictures for four.
    for (int i = 0; i < piece.boxLayers; i++) paintFace(brush, art().boxes[i], WHOLE);
    if (piece.isFireworks && piece.isBox()) brush.stretch(art().fireworks, WHOLE);
    const auto& lost = piece.moments.losesBox;
    if (!lost.isWithin(1)) return;
    // The count has dropped already, so it is the index of the layer just lost: with 2 left, the
    // third picture springs off. The bound of 3 keeps the index within the four.
    if (piece.isBox()) {
        // The layer springs off.
        const double gone = Ease::quintOut(lost.progress(1)), size = 1 + 0.45 * gone;
        brush.at({MIDDLE.x, MIDDLE.y - 8 * gone}, size, size, 0.3 * gone)
            .faded(1 - gone)
            .picture(art().boxes[std::min(piece.boxLayers, 3)].picture);
    } else if (lost.isWithin(1 / 3.0)) {
        brush.picture(PieceTextures::frameAt(art().boxBreak, lost.progress(1 / 3.0)), MIDDLE);
    }
}

// Its count, and its burning cord.
void MobilePieceImage::paintBomb(const Brush& brush) const {
    const auto count = std::to_string(piece.timerBomb);
    const double size = 1 + 0.6 * spring(piece.moments.ticks, 0.5);
    // Two digits are wider, so their middle lies further in. The text is centred on the brush's
    // origin, so the count swells about its own middle at a tick.
    paintText(brush.at(count.size() > 1 ? Point{37, 5} : Point{39, 9}, size, size), art().timer, count, 15, {});
    brush.stretch(PieceTextures::frameAt(art().fuse, std::fmod(3 * seconds(), 1)), {-6, 0, 1.4 * 18, 1.4 * 14});
}

// What is left of a bomb is black, and fades behind its smoke.
void MobilePieceImage::paintExplosion(const Brush& brush) const {
    const auto& bursts = piece.moments.bursts;
    // The ease keeps the remains nearly whole at first: after one of the two seconds they have
    // lost only 0.5 to the fifth, about 3 percent.
    const Brush rest = brush.faded(1 - Ease::quintIn(bursts.progress(2)));
    rest.stretch(art().bombWhite.picture, BOMB, 0x3A3440);
    // Fades on top of the fading remains, so the zero goes sooner: after one second it is at about
    // 0.48.
    paintText(rest.faded(1 - bursts.progress(2)), art().timer, "0", 15, {39, 11});
    // The last picture of the series is the thick moss.
    const auto frame = size_t(bursts.age() * 30);
    // Thirty pictures a second, without the last. Written as frame + 1 because size() - 1 would
    // wrap round for an empty series.
    if (frame + 1 < art().explosion.size()) brush.picture(art().explosion[frame], MIDDLE);
}
