/*
 * Picks a target for the rocket of a broken box, shows the flight and strikes when it lands.
 * activate() counts the rocket in `blows` at once and puts off launch(), which marks the target
 * and sets a timer for the landing. The picture runs beside that timer and decides nothing, so the
 * game goes the same way without a window.
 */
#include "game/level/board/effect/PieceFireworksUtil.h"

#include "base/config/LevelGoalType.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/Motion.h"
#include "game/level/board/effect/PieceParticles.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/board/piece/PieceTextures.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "game/power/PowerStrike.h"
#include "runtime/core/Random.h"
#include "runtime/display/MovieClip.h"

namespace {

using Pieces = std::vector<Ref<PieceView>>;

constexpr double FLIGHT = 1;  // seconds

bool servesGoal(const PieceView& piece, const LevelGoalModel& goal) {
    const auto& type = goal.type;
    if (type == LevelGoalType::BLUE_SPECIAL || type == LevelGoalType::GREEN_SPECIAL) return piece.isSpecial();
    if (type == LevelGoalType::MUTATOR) return piece.illusion > 0;
    if (type == LevelGoalType::BOXES) return piece.isBox();
    // A goal without a letter of its own takes any letter.
    if (type == LevelGoalType::CHARS) return piece.isLetter() && (!goal.letter || goal.letter == piece.letter);
    if (type == LevelGoalType::VOGAL) return PieceCharUtil::isVogal(piece.letter);
    return type == LevelGoalType::CONSONANT && !PieceCharUtil::isVogal(piece.letter);
}

// Works on its own copy of the list, since it strikes out what a rocket may not aim at, including
// tiles another rocket is already flying to. Gives null when nothing is left.
Ref<PieceView> draw(Pieces pieces) {
    std::erase_if(pieces, [](auto& piece) {
        return piece->isFireworks || piece->isRock() || piece->isHat() || MobilePieceView::of(*piece).isGonnaBeDestroyed;
    });
    return pieces.empty() ? nullptr : pieces[size_t(Random::rules().below(int(pieces.size())))];
}

// Bombs about to go off and what holds up a hat; without any, what the goal asks for; else anything.
Ref<PieceView> getTarget(const LevelView& view) {
    auto& level = *view.model;
    const auto& pieces = view.levelPieces->vPieces();
    const auto* const first = level.getGoalByIndex(0);
    const auto* const second = level.getGoalByIndex(1);
    // The second goal counts only once the first is completed. A level must have a first goal, as
    // it is used unchecked.
    const auto& goal = second && first->isCompleted() ? *second : *first;

    Pieces urgent, useful;
    bool hasHats = false;
    for (const auto& piece : pieces) {
        if (piece->isBomb() && piece->timerBomb <= 2) urgent.push_back(piece);
        // A tile that lies over a stationary obstacle is as useful as one the goal names.
        if (servesGoal(*piece, goal) || level.getFirstStationaryObstacleByGrid(piece->grid())) useful.push_back(piece);
        if (!piece->isHat()) continue;
        hasHats = true;
        // Goes down the column from the hat, past gaps and the hat itself, to the first piece
        // below it.
        for (Cell below = piece->grid(); below.y < level.row; below.y++) {
            auto* const obstacle = view.levelPieces->at(below);
            if (!obstacle || obstacle == piece.get()) continue;
            urgent.push_back(refTo(obstacle));
            break;
        }
    }
    // With a hat on the board the goal's tiles are passed over, even if `urgent` is empty. A hat
    // that stands on a rock, with no bomb near its end, leaves only the rock, which draw() strikes
    // out; then anything on the board will do.
    const auto wanted = draw(urgent.empty() && !hasHats ? useful : urgent);
    return wanted ? wanted : draw(pieces);
}

// Takes off one layer at a time: the first case that fits returns, so a tile in a breakable box
// loses only the box and stays.
void hit(LevelView& view, MobilePieceView& target) {
    // A tile that survives the hit can be aimed at again.
    target.isGonnaBeDestroyed = false;
    // Comes before the changes below, so the controller is told of the tile as it was when struck.
    LevelController::getInstance().notifyPieceMatch(target);
    if (target.illusion > 1) return target.backToIlusion();
    if (target.isSpecial() && target.isUnderMoss()) return PowerStrike::hit(view, target);
    if (target.isBreakeableBox()) {
        target.createBoxScore();
        return target.unbox();
    }
    if (!target.isUnderMoss()) {
        // Has to come before the splice, while the tile is still among the level's pieces. A tile
        // under moss skips both and keeps its place.
        PiecesSpecial::checkSpecial({refTo<PieceView>(&target)}, *view.levelPieces);
        view.levelPieces->splice(target);
    }
    target.explode();
}

// It shivers in its box while it gathers speed, flies in a bow, and follows its target when that falls.
void showRocket(LevelView& view, const MobilePieceView& box, const Ref<MobilePieceView>& target) {
    if (!Texture::needsPixels) return;
    const auto rocket = make<MovieClip>(std::vector{PieceTextures::get("Firework1.png"), PieceTextures::get("Firework2.png")}, 15);
    rocket->pivotX = rocket->texture->width / 2;
    rocket->pivotY = rocket->texture->height / 2;
    rocket->setOnClock(true);
    view.grid->cover->addChild(rocket);

    const double half = MobilePieceView::size() / 2, size = LevelMaker::SCALE_PCT / PieceTextures::unit();
    // The start is fixed here, while the target's place is read anew at each step of the flight.
    const Point from{box.sprite->x + half, box.sprite->y + half};
    const auto fly = [=, rocket = rocket.get(), start = Moment::now()] {
        // A target that has left the board is no longer followed by its sprite: the rocket then
        // heads for its cell.
        const Point corner = target->board ? Point{target->sprite->x, target->sprite->y} : MobilePieceView::getPosition(target->grid());
        const Point to{corner.x + half, corner.y + half};
        // The bow is highest half-way, at a quarter of `climb`: one tile above the straight line.
        const double way = Ease::quintIn(start.progress(FLIGHT)), climb = 4.0 * LevelMaker::SCALE;
        // This is the slope of the bow, so the nose points along the path: steeper up at first,
        // straight at the target half-way, downwards at the end.
        const double aim = std::atan2(to.y - from.y - climb * (1 - 2 * way), to.x - from.x);
        constexpr double PACKED = -std::numbers::pi / 4;
        rocket->x = std::lerp(from.x, to.x, way);
        rocket->y = std::lerp(from.y, to.y, way) - climb * way * (1 - way);
        // The remainder picks the shorter way round: from -45 to 170 degrees it turns by -145, not
        // 215. The shiver dies away as the rocket nears its target.
        rocket->rotation = PACKED + std::remainder(aim - PACKED, Motion::ROUND) * Ease::elasticOut(start.progress(0.5)) +
                           0.07 * (1 - way) * Motion::wave(0.08);
        rocket->setScale(size * (1 + 0.35 * Ease::quadOut(start.progress(0.3))));
        PieceParticles::getInstance().exhaust(rocket->parent()->toGlobal({rocket->x, rocket->y}), rocket->rotation);
    };
    // Sets place, turn and size at once, before the tween's first step.
    fly();
    tween(rocket, FLIGHT)
        .each({rocket, fly})
        .then({rocket, [rocket = rocket.get()] {
                   PieceParticles::getInstance().detonate(rocket->parent()->toGlobal({rocket->x, rocket->y}), 1);
                   rocket->destroy();
               }});
}

void launch(LevelView& view, const Ref<PieceView>& box) {
    const auto target = getTarget(view);
    // Runs exactly once for each launch, with or without a target, because `blows` is counted down
    // only here.
    const auto land = [&view, box, target] {
        // The target may have gone during the flight; then nothing is hit.
        if (target && target->board) hit(view, MobilePieceView::of(*target));
        // The box keeps its cell until now, so pieces fall once for both gaps.
        view.levelPieces->splice(*box);
        box->destroy();
        view.forceFallPieces();
        SoundController::getInstance().playSoundFX("sFireworksExplosion");
        delayedCall(1, {&view, [&view] { view.blows--; }});
    };
    if (!target) return land();  // it goes off in its box

    auto& aimed = MobilePieceView::of(*target);
    // Set before any other rocket can draw, so two never fly to the same tile.
    aimed.isGonnaBeDestroyed = true;
    showRocket(view, MobilePieceView::of(*box), refTo(&aimed));
    delayedCall(0.1, {&view, [] { SoundController::getInstance().playSoundFX("sRocket", 20); }});
    delayedCall(FLIGHT, {&view, land});
}

}

void PieceFireworksUtil::activate(PieceView& fireworks) {
    const auto& view = LevelController::getInstance().view;
    if (!view) return;
    // Counted here and not in launch(), so that the wait before it is covered too.
    view->blows++;
    // It takes aim when the word or blast that has broken the box is over, or it would fly to a tile that is about to go.
    delayedCall(0, {view, [view = view.get(), box = refTo(&fireworks)] { launch(*view, box); }});
}
