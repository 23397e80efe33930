/*
 * Sends a rocket from a fireworks piece to one other piece of the board and strikes it there. The
 * target is chosen and marked at launch, the rocket flies for a second, and on arrival the target
 * is hit before the fireworks piece leaves and the board falls. Both gaps are thus there when the
 * fall begins. The view's rocket count spans all of this, and others wait on it through isActive.
 */
#include "game/level/board/PieceFireworksUtil.h"

#include "data/SoundController.h"
#include "engine/util/MathUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/board/PieceTextures.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelGoalType.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "runtime/core/Random.h"
#include "runtime/display/MovieClip.h"

namespace {

using Pieces = std::vector<Ref<PieceView>>;

// A goal without a letter of its own takes any letter. Goal types not named here are served by no
// piece, so they add nothing to the choice.
bool servesGoal(const PieceView& piece, const LevelGoalModel& goal) {
    const auto& type = goal.type;
    if (type == LevelGoalType::BLUE_SPECIAL || type == LevelGoalType::GREEN_SPECIAL) return piece.isSpecial();
    if (type == LevelGoalType::MUTATOR) return piece.illusion > 0;
    if (type == LevelGoalType::BOXES) return piece.isBox();
    if (type == LevelGoalType::CHARS) return piece.isLetter() && (!goal.letter || goal.letter == piece.letter);
    if (type == LevelGoalType::VOGAL) return PieceCharUtil::isVogal(piece.letter);
    return type == LevelGoalType::CONSONANT && !PieceCharUtil::isVogal(piece.letter);
}

// Takes the list by value, so that erasing leaves the caller's list whole for a second draw.
// Pieces already marked isGonnaBeDestroyed are left out, which keeps two rockets from one target.
// Null if nothing remains.
Ref<PieceView> draw(Pieces pieces) {
    std::erase_if(pieces, [](auto& piece) {
        return piece->isFireworks || piece->isRock() || piece->isHat() || MobilePieceView::of(*piece).isGonnaBeDestroyed;
    });
    return pieces.empty() ? nullptr : pieces[size_t(Random::rules().below(int(pieces.size())))];
}

// Bombs about to go off and what holds up a hat; without any, what the goal asks for; else anything.
Ref<PieceView> getTarget(const LevelView& view) {
    // The first goal is read without a check, so the level must have at least one. The second
    // counts only once the first is completed.
    auto& level = *view.model;
    const auto& pieces = view.levelPieces->vPieces();
    const auto* const first = level.getGoalByIndex(0);
    const auto* const second = level.getGoalByIndex(1);
    const auto& goal = second && first->isCompleted() ? *second : *first;

    Pieces urgent, useful;
    bool hasHats = false;
    for (const auto& piece : pieces) {
        if (piece->isBomb() && piece->timerBomb <= 2) urgent.push_back(piece);
        if (servesGoal(*piece, goal) || level.getFirstStationaryObstacleByGrid(piece->grid())) useful.push_back(piece);
        if (!piece->isHat()) continue;
        hasHats = true;
        // Looks down the hat's column for the first other piece, past gaps: with a hat at y 3,
        // nothing at 4 and a piece at 5, the one at 5 is urgent. If that piece is a bomb with 2 or
        // less on its timer it is listed twice, and is twice as likely to be drawn.
        for (Cell below = piece->grid(); below.y < level.row; below.y++) {
            auto* const obstacle = view.levelPieces->at(below);
            if (!obstacle || obstacle == piece.get()) continue;
            urgent.push_back(refTo(obstacle));
            break;
        }
    }
    // A hat on the board shuts out the goal's pieces even when nothing urgent was found; the
    // choice then falls to any piece that draw allows.
    const auto wanted = draw(urgent.empty() && !hasHats ? useful : urgent);
    return wanted ? wanted : draw(pieces);
}

// One hit takes off one layer, in this order: illusion, box, then the piece itself. The mark is
// cleared first because a piece that survives must be open to later rockets. Under moss it is
// neither checked as a special nor taken off the board, but explode still runs.
void hit(LevelView& view, MobilePieceView& target) {
    target.isGonnaBeDestroyed = false;
    LevelController::getInstance().notifyPieceMatch(target);
    if (target.illusion > 1) return target.backToIlusion();
    if (target.isBreakeableBox()) {
        target.createBoxScore();
        return target.unbox();
    }
    if (!target.isUnderMoss()) {
        PiecesSpecial::checkSpecial({refTo<PieceView>(&target)}, *view.levelPieces);
        view.levelPieces->splice(target);
    }
    target.explode();
}

}

bool PieceFireworksUtil::isActive() {
    const auto& view = LevelController::getInstance().view;
    return view && view->rockets > 0;
}

// Does nothing without a view. Without a target the fireworks piece still leaves, only with no
// rocket.
void PieceFireworksUtil::activate(MobilePieceView& fireworks) {
    const auto view = LevelController::getInstance().view;
    if (!view) return;
    const auto target = getTarget(*view);
    const auto box = refTo(&fireworks);
    const auto leave = [view = view.get(), box] {
        view->levelPieces->splice(*box);
        box->destroy();
        view->forceFallPieces();
    };
    if (!target) {
        delayedCall(0, {view, leave});
        return;
    }

    auto& aimed = MobilePieceView::of(*target);
    aimed.isGonnaBeDestroyed = true;
    // Counted at launch and taken back one second after the hit, so isActive holds for about two
    // seconds. Each launch needs its own decrement, or the frogs would wait for ever.
    view->rockets++;
    const auto rocket = make<MovieClip>(std::vector{PieceTextures::get("Firework1.png"), PieceTextures::get("Firework2.png")}, 15);
    const double half = MobilePieceView::size() / 2;
    // Both ends are fixed now. The rocket flies to where the target stood at launch, even if that
    // piece moves meanwhile.
    const Point from{fireworks.sprite->x + half, fireworks.sprite->y + half}, to{aimed.sprite->x + half, aimed.sprite->y + half};
    rocket->setScale(LevelMaker::SCALE_PCT / LevelMaker::ASSETS_SCALE);
    rocket->pivotX = rocket->texture->width / 2;
    rocket->pivotY = rocket->texture->height / 2;
    rocket->rotation = MathUtil::getAngleBetweenPoints(to, from);
    rocket->x = from.x;
    rocket->y = from.y;
    rocket->touchable = false;
    rocket->setOnClock(true);
    view->grid->sprite->addChild(rocket);
    delayedCall(0.1, {view, [] { SoundController::getInstance().playSoundFX("sRocket", 20); }});
    tween(rocket, 1).to(Prop::x, to.x).to(Prop::y, to.y).ease(Ease::quintIn).then({view, [=, view = view.get()] {
                                                                                       rocket->destroy();
                                                                                       // The reference keeps the piece alive during the
                                                                                       // flight, but something else may have taken it off
                                                                                       // the board; then only the fireworks piece leaves.
                                                                                       if (target->board)
                                                                                           hit(*view, MobilePieceView::of(*target));
                                                                                       leave();
                                                                                       SoundController::getInstance().playSoundFX(
                                                                                           "sFireworksExplosion");
                                                                                       delayedCall(1, {view, [view] { view->rockets--; }});
                                                                                   }});
}
