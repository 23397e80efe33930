/*
 * Picks random plain letters on the board and turns each into something else while a saucer shines
 * on it. checkRain groups the level's types by effect, marks a tile as being updated and passes it
 * to showUFO. That sets a timer for change, which clears the mark and lets transformPiece apply
 * the code. The timer does not hang on the animation, so tiles change without a window too.
 */
#include "game/level/board/obstacle/LevelRainUtil.h"

#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/board/piece/PieceTextures.h"
#include "game/level/rules/PiecesSpecial.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Random.h"
#include "runtime/display/MovieClip.h"

namespace {

using Color = PieceModel::Color;

// What a saucer can do, by its code. Bombs have their moves behind the "n".
constexpr std::string_view EFFECTS[] = {"s1", "s2", "s3", "n", "b", "c", "d", "e", "m", "j", "k"};

// Codes must match exactly, except that "n" gathers whatever contains an n: from "n2", "n5" and
// "b" it takes the first two.
std::vector<std::string> getAllowed(const std::vector<std::string>& types, std::string_view effect) {
    std::vector<std::string> allowed;
    std::copy_if(types.begin(), types.end(), std::back_inserter(allowed),
                 [&](auto& type) { return effect == "n" ? type.find('n') != type.npos : type == effect; });
    return allowed;
}

// The list must not be empty. The result refers into it, so the list has to outlive its use.
template <class List>
const auto& draw(const List& list) {
    return list[size_t(Random::rules().below(int(list.size())))];
}

void transformPiece(PieceView& piece, std::string_view type) {
    if (type == "s1") return piece.turnToSpecial(Color::blue);
    if (type == "s2") return piece.turnToSpecial(Color::green);
    if (type == "s3") {
        piece.aSpecialDirection.push_back(PiecesSpecial::getRandomBlueSpecialDirection());
        return piece.turnToSpecial(Color::pink);
    }
    // The number starts at the second character: "n12" makes a bomb with 12.
    if (type.find('n') != type.npos) return piece.turnToBomb(Value(type.substr(1)).toInt());
    // The place in the string gives the number of layers: "b" is at 0 and makes one, "e" at 3
    // makes four. Below, "m", "j" and "k" give levels 1 to 3 in the same way, and an unknown code
    // changes nothing.
    if (const auto layers = std::string_view("bcde").find(type); layers != std::string_view::npos) return piece.box(int(layers) + 1);
    if (const auto level = std::string_view("mjk").find(type); level != std::string_view::npos) piece.turnToIlusion(int(level) + 1);
}

// A letter that the finger holds stays one until it is let go.
void change(const Ref<MobilePieceView>& piece, const std::string& type) {
    if (piece->selected) {
        // Asks again every tenth of a second. The mark stays on meanwhile, so no other saucer
        // chooses this tile.
        delayedCall(0.1, {piece, [=] { change(piece, type); }});
        return;
    }
    piece->isBeingUpdated = false;
    // The tile may have left the board during the wait; then only the mark is cleared.
    if (piece->board) transformPiece(*piece, type);
}

// From the corner of the screen to the tile, a light on it, and back. Light things come from friends, all others from the owl.
void showUFO(LevelView& view, const Ref<MobilePieceView>& piece, const std::string& type, double delay) {
    // The saucer arrives at 1.4, its light is full at 1.8 and starts to fade at 1.9, so the change
    // falls into the brightest moment. It must be scheduled before the return below, or tiles
    // would stay marked and unchanged without a window.
    delayedCall(delay + 1.8, {piece, [=] { change(piece, type); }});
    if (!Texture::needsPixels) return;
    const double scale = LevelMaker::SCALE_PCT;
    const auto saucer = make<Container>();
    const auto light = make<MovieClip>(std::vector{PieceTextures::get("OvniAnima1.png"), PieceTextures::get("OvniAnima2.png")});
    light->x = 12 * scale;
    light->y = 32 * scale;
    light->setWidth(50 * scale);
    light->setHeight(43 * scale);
    light->alpha = 0;
    light->setOnClock(true);
    saucer->addChild(light);
    const auto body = make<Image>(PieceTextures::get(type[0] == 's' ? "OvniRuzu.png" : "OvniCoruja.png"));
    body->setWidth(77 * scale);
    body->setHeight(46 * scale);
    saucer->addChild(body);
    // The body bobs inside the saucer, so this does not disturb the flight, which moves the
    // container.
    tween(body, 0.4).to(Prop::y, -3 * scale).repeat().yoyo();
    saucer->touchable = false;
    saucer->x = StageUtil::STAGE_WIDTH;
    saucer->y = StageUtil::STAGE_HEIGHT;
    saucer->rotation = -0.5;
    Popup::addBeneath(*GpuGlobal::FRONT, saucer);

    // So high that its light falls on the tile and on no other.
    const Point middle = view.getCenter(piece->grid());
    // 37 is the middle of the light across: it begins at 12 and is 50 wide, so 12 + 25. 52 lies
    // within its height, which runs from 32 to 75.
    const double x = middle.x - 37 * scale, y = middle.y - 52 * scale;
    tween(saucer, 1.4).delay(delay).to(Prop::x, x).to(Prop::y, y).to(Prop::rotation, 0).ease(Ease::elasticOut);
    tween(light, 0.4).delay(delay + 1.4).to(Prop::alpha, 1).ease(Ease::quintOut);
    tween(light, 0.4).delay(delay + 1.9).to(Prop::alpha, 0).ease(Ease::quintIn);
    // The targets are read now, while the saucer still stands in the corner, so it flies back
    // there however far the first flight has taken it by then.
    tween(saucer, 1)
        .delay(delay + 2.2)
        .to(Prop::x, saucer->x)
        .to(Prop::y, saucer->y)
        .to(Prop::rotation, 1)
        .ease(Ease::elasticIn)
        .then({saucer, &Container::destroy});
}

}

void LevelRainUtil::checkRain(LevelView& view) {
    const auto& level = *view.model;
    const auto& pieces = view.levelPieces->vPieces();
    std::vector<std::vector<std::string>> effects;
    for (const auto effect : EFFECTS) {
        if (auto allowed = getAllowed(level.rainType, effect); !allowed.empty()) effects.push_back(std::move(allowed));
    }
    // Empty lists must be turned away here, since draw needs at least one entry.
    if (level.goalsAchieved() || effects.empty() || pieces.empty()) return;
    for (int i = 0; i < level.rainAmount; i++) {
        // Random tries are limited so that a board with few plain letters cannot hold up the loop.
        // With three saucers each has six tries; one that finds nothing does not come.
        for (int tries = 0; tries < 2 * level.rainAmount; tries++) {
            auto& piece = MobilePieceView::of(*draw(pieces));
            if (piece.isBeingUpdated || piece.kind != PieceModel::Kind::letter || piece.isSpecial() || piece.isBox()) continue;
            // Marked at once, not when the saucer arrives, so that the next ones in this loop pass
            // it over.
            piece.isBeingUpdated = true;
            // First an effect is drawn, then a type within it, so many bombs do not crowd out the
            // rest: with "n2", "n5" and "b", an even draw gives "b" half the time. Saucers set out
            // 0.2 seconds apart.
            showUFO(view, refTo(&piece), draw(draw(effects)), 0.2 * i);
            break;
        }
    }
}
