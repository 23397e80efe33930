/*
 * Moves a tile about the screen and notes when things happen to it. Changes of the rules go to
 * PieceView, and the overrides here add a time in `moments`, which MobilePieceImage paints by, and
 * often some particles. A fall is a chain: refreshPosition() waits, startStep() takes the next
 * cell, moveTo() tweens there, and onCompleteTrajectoryStep() goes on until the trajectory is
 * empty and the hole is checked. The flags hasExploded, isMovingToTeleport and isOnTrajectory keep
 * a second movement from starting meanwhile. A tile that explodes leaves the board's layer and is
 * moved by update() until it is below the stage and destroys itself.
 */
#include "game/level/board/piece/MobilePieceView.h"

#include "engine/LoopManager.h"
#include "engine/device/Settings.h"
#include "engine/util/MathUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/effect/BoardShock.h"
#include "game/level/board/effect/MobilePieceScore.h"
#include "game/level/board/effect/PieceFireworksUtil.h"
#include "game/level/board/effect/PieceParticles.h"
#include "game/level/board/piece/MobilePieceImage.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceTrajectoryHelper.h"
#include "game/level/rules/ScoreColor.h"
#include "game/power/HelpPower.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"

namespace {

// Stands for "no limit" in a passage that is to cut on one side only.
constexpr double FAR = 1e5;  // pixels

// Where a row of cells begins, in the board's layer.
double getTop(int row) { return MobilePieceView::getPosition({0, row}).y - 1.5 * LevelMaker::SCALE_PCT; }

PieceParticles& particles() { return PieceParticles::getInstance(); }

}

void MobilePieceView::build() {
    showPicture();
    PieceView::build();
}

void MobilePieceView::showPicture() {
    // The picture keeps a reference to this view, so it must not outlive it; destroy() takes the
    // sprite down with it. Without pixels the tile works on with no picture.
    if (Texture::needsPixels) sprite->addChild(make<MobilePieceImage>(*this));
}

void MobilePieceView::destroy() {
    // First out of the loop, so that update() isn't called on a destroyed sprite. explode() is
    // what puts it in.
    LoopManager::getInstance().remove(this);
    sprite->destroy();
    PieceView::destroy();
}

double MobilePieceView::size() { return 44 * LevelMaker::SCALE_PCT; }

Point MobilePieceView::getPosition(Cell grid) {
    const double margin = LevelView::EXTRA_X * LevelMaker::SCALE_PCT;
    return {grid.x * LevelMaker::SCALE + margin, grid.y * LevelMaker::SCALE + margin};
}

void MobilePieceView::place(Point position) {
    sprite->x = position.x;
    sprite->y = position.y;
}

void MobilePieceView::refreshPosition(double wait, bool force) {
    // A tween of no length serves as a timer on the sprite.
    tween(sprite, 0).delay(wait).then({this, [this, force] { startStep(force); }});
}

void MobilePieceView::startStep(bool force) {
    if (hasExploded || isMovingToTeleport || isOnTrajectory) return;
    // With no way to go, a step happens only when forced: the tile then drops to its own cell.
    if (currentTrajectory.empty() && !force) return;
    if (isHat()) isHolePieceFalling = true;
    isOnTrajectory = true;
    if (currentTrajectory.empty()) return moveTo(grid(), 0.4, Ease::bounceOut);

    // Has to come before the erase, since it reads the last cell of the trajectory, which may be
    // the one taken out here.
    const double seconds = getTimeToAnimation();
    const Cell next = currentTrajectory.front();
    currentTrajectory.erase(currentTrajectory.begin());
    // Asked after the erase: empty means that this is the last cell, and only there does the tile
    // bounce.
    moveTo(next, seconds, currentTrajectory.empty() ? Ease::bounceOut : Ease::linear);
}

void MobilePieceView::moveTo(Cell grid, double seconds, double (*ease)(double)) {
    const auto [x, y] = getPosition(grid);
    // The bounce ease reaches its end for the first time at 1/2.75 of its time. A step of 0.4
    // seconds thus lands 0.2 + 0.145 = 0.345 seconds from now, and the picture squashes just then.
    constexpr double TOUCHDOWN = 1 / 2.75;  // of the way, in time: then it bounces
    moments.startsFall = Moment::now(0.2);
    // Compares the function itself, so a bounce wrapped in another function would not count as a
    // landing.
    if (ease == Ease::bounceOut) moments.lands = Moment::now(0.2 + TOUCHDOWN * seconds);
    tween(sprite, seconds).delay(0.2).to(Prop::x, x).to(Prop::y, y).ease(ease).then({this, &MobilePieceView::onCompleteTrajectoryStep});
}

void MobilePieceView::onCompleteTrajectoryStep() {
    isOnTrajectory = false;
    // The window held for this one step; the next is painted uncut.
    passage.reset();
    if (currentTrajectory.empty()) {
        manageGoingToHole();
    } else {
        startStep(false);
    }
}

// A fifth of a second, and a little more for a long way. New tiles fall the faster the deeper they go.
double MobilePieceView::getTimeToAnimation() const {
    static const int tile = LevelMaker::SCALE;  // of the first board, whatever the others have
    const double distance = std::abs(sprite->y - currentTrajectory.back().y * tile);
    // With SCALE_PCT at 1, a tile on the board with 200 pixels to go gets 100 * 0.003 + 0.2 = 0.5
    // seconds. One from above the board with 260 to go gets (300 - 78) * 0.2 = 44.4, so 0.33
    // seconds, and with 500 to go 0.29.
    const double shown = sprite->y <= -50 ? (300 - 0.3 * distance) * 0.2 : distance * 0.5;
    return shown * 0.3 / LevelMaker::SCALE_PCT * 0.01 + 0.2;
}

// Open to the sides and downwards, and cut at the top of the entry's row, so that the tile seems
// to come out of it.
void MobilePieceView::comeOutAt(Cell entry) { passage = {{-FAR, getTop(entry.y), 2 * FAR, FAR}}; }

void MobilePieceView::walk(Cell from, Cell to) {
    // Starting from another cell than its own means that it comes in at a different place from
    // where it leaves. The sprite jumps to the entry, and the twin, kept at the old place by the
    // difference, walks out in step with it; the window is the board's area, which hides what is
    // outside.
    if (from != grid()) {
        const Point leaves{sprite->x, sprite->y};
        place(getPosition(from));
        const double edge = getTop(0), cell = LevelMaker::SCALE;
        passage = {{edge, edge, board->col * cell, board->row * cell}, {leaves.x - sprite->x, leaves.y - sprite->y}};
    }
    const auto [x, y] = getPosition(to);
    tween(sprite, 1).delay(0.1).to(Prop::x, x).to(Prop::y, y).ease(Ease::linear).then({this, [this] {
                                                                                           passage.reset();
                                                                                           manageGoingToHole();
                                                                                       }});
}

void MobilePieceView::tweenToGridPosition(double (*ease)(double)) {
    if (hasExploded || isMovingToTeleport) return;
    const auto [x, y] = getPosition(grid());
    moments.glides = Moment::now();
    // Both lie at the end of the glide, so the tile isn't squashed on its way and lands when it
    // arrives.
    moments.startsFall = moments.lands = Moment::now(1);
    tween(sprite, 1).to(Prop::x, x).to(Prop::y, y).ease(ease);
}

// Sinks the tile out of its cell, then brings it in again at the entrance. Both flags stay up
// until tweenBellowComplete() has waited, so startStep() refuses to move it in between.
void MobilePieceView::tweenExitBellow(Cell entrance) {
    stopTweens(*sprite);
    place(getPosition(grid()));
    isMovingToTeleport = isOnTrajectory = true;
    moments.glides = Moment::now();
    // The lower edge is at -FAR + FAR + y + size, the bottom of its present cell, so the tile
    // vanishes as it sinks past it.
    passage = {{-FAR, -FAR, 2 * FAR, FAR + sprite->y + size()}};
    // After the placing above, which needs the old cell. From here on the model is at the entrance
    // while the sprite still sinks.
    setGrid(entrance);
    PieceTrajectoryHelper::getPieceTrajectory(*this);
    tween(sprite, 0.5).to(Prop::y, sprite->y + size()).ease(Ease::quintIn).then({this, [this, entrance] {
                                                                                     particles().puff(sprite->toGlobal({size() / 2, 0}));
                                                                                     comeOutAt(entrance);
                                                                                     tweenBellowComplete();
                                                                                 }});
}

void MobilePieceView::tweenBellowComplete() {
    place({getPosition(grid()).x, -size()});
    tween(sprite, 0.5).then({this, [this] {
                                 // Set again, as the tile may have been given another column
                                 // during the wait.
                                 sprite->x = getPosition(grid()).x;
                                 currentTrajectory.clear();
                                 // The flags have to be down before startStep(), which would
                                 // return at once otherwise. With the trajectory cleared, the
                                 // forced step goes straight to the tile's own cell.
                                 isMovingToTeleport = isOnTrajectory = false;
                                 startStep(true);
                             }});
}

void MobilePieceView::manageGoingToHole() {
    auto& controller = LevelController::getInstance();
    // Reached after each finished fall or walk, so for a tile that isn't to go down a hole it ends
    // here.
    if (!goDownHole || !board || !controller.view) return;
    controller.view->manageHolePieceCallback(*this);
    controller.notifyObjectFit(*this);
    const auto [x, y] = getMiddle();
    MobilePieceScore::show({x, y + LevelMaker::SCALE}, 500, ScoreColor::CARTOLA_SCORE, 1.4);
    particles().burst({x, y + LevelMaker::SCALE / 2}, 1.6);
    liftToFront();
    tween(sprite, 1).to(Prop::y, StageUtil::STAGE_HEIGHT + 2 * size()).then({this, &MobilePieceView::destroy});
}

// Off the board's layer, where it would be cut off at the edge. It stays in its place on the screen.
void MobilePieceView::liftToFront() {
    // Adds the layer's own offset and nothing else, so it holds for a layer that is neither scaled
    // nor turned.
    if (const auto* const layer = sprite->parent()) place({sprite->x + layer->x, sprite->y + layer->y});
    GpuGlobal::FRONT->addChildAt(sprite, 0);  // behind the lights and the points
    // The window was in the coordinates of the old layer, and would cut the tile in the wrong
    // place here.
    passage.reset();
    moments.flies = Moment::now();
}

void MobilePieceView::explode() {
    // Both are read before the rules run, which may change them. A tile that had exploded before,
    // or that the rules keep whole, goes no further.
    const bool hadExploded = hasExploded, hadMoss = liesOnMoss();
    PieceView::explode();
    if (hadExploded || !hasExploded) return;
    if (hadMoss) particles().scatterLeaves(getMiddle(), true);
    stopTweens(*sprite);
    liftToFront();
    const int middle = int(size() / 2);
    // The pivot moves to the middle so that update() spins the tile about it; adding the same
    // amount to the place keeps it where it was. From here on x and y are its middle, as the
    // particles and the shock below expect.
    sprite->pivotX = sprite->pivotY = middle;
    place({sprite->x + middle, sprite->y + middle});

    auto& random = Random::looks();
    // Pixels a frame: one to five to either side, and six upwards at first.
    velocity = {(1 + 4 * random.number()) * (random.below(2) ? 1 : -1), -6};
    thrown = BoardShock::throwAt({sprite->x, sprite->y});
    LoopManager::getInstance().add(this);
    particles().burst({sprite->x, sprite->y});
}

void MobilePieceView::update() {
    place({sprite->x + velocity.x + thrown.x, sprite->y + velocity.y + thrown.y});
    thrown = {thrown.x * 0.9, thrown.y * 0.9};
    sprite->rotation += MathUtil::d2r(velocity.x);
    const bool isSmooth = Settings::FPS >= 60;  // otherwise each frame has to do more
    // At the lower rate one frame does the work of two: 0.95 squared is about 0.9, and the pull
    // doubles from 0.9 to 1.8.
    velocity = {velocity.x * (isSmooth ? 0.95 : 0.9), velocity.y + (isSmooth ? 0.9 : 1.8)};
    // Comes last, because the sprite is gone afterwards.
    if (sprite->y - 2 * size() > StageUtil::STAGE_HEIGHT) destroy();
}

// What its picture moves by.

Point MobilePieceView::getMiddle() const { return sprite->toGlobal({size() / 2, size() / 2}); }

bool MobilePieceView::liesOnMoss() const {
    const auto& level = LevelController::getInstance().currLevelModel;
    return Texture::needsPixels && level && level->getFirstStationaryObstacleByGrid(grid());
}

void MobilePieceView::select() {
    // Asked before the base call, so that choosing a chosen tile again doesn't press it anew.
    if (!selected && !isGold) moments.pressed = Moment::now();
    PieceView::select();
}

void MobilePieceView::gold() {
    const bool isNew = !isGold;
    PieceView::gold();
    if (!isNew) return;
    moments.turnsGold = Moment::now();
    // If the tile loses its gold and regains it within a tenth of a second, the old call is still
    // waiting and carries on; a second chain would double the sparks.
    if (Texture::needsPixels && !nextSparkle.isWaiting()) sparkle();
}

void MobilePieceView::sparkle() {
    // Ends the chain by not asking for the next call.
    if (!isGold || hasExploded) return;
    particles().sparkle(getMiddle());
    nextSparkle = delayedCall(0.1, {this, &MobilePieceView::sparkle});
}

void MobilePieceView::refuse() { moments.refused = Moment::now(); }

void MobilePieceView::appear(double wait) {
    if (!Texture::needsPixels) return;
    // paint() shows nothing until this moment has come, so the tile stays unseen during the wait.
    moments.appears = Moment::now(wait);
    delayedCall(wait, {this, [this] { particles().celebrate(getMiddle(), color); }});
}

// Not when the level begins with it, nor in a machine, nor when a star is on its way to show it.
void MobilePieceView::showChange() {
    // A change set for later is left alone, or it would be shown too early.
    if (!Texture::needsPixels || !board || passage || moments.changesKind.age() < 0) return;
    moments.changesKind = Moment::now();
    particles().celebrate(getMiddle(), color);
}

bool MobilePieceView::markToExplode(bool mark) {
    if (HelpPower::isRunning) return false;
    isMarkHidden = false;
    return PieceView::markToExplode(mark);
}

void MobilePieceView::turnToSpecial(Color newColor, bool shouldCreateScore) {
    const bool hadMoss = liesOnMoss();
    PieceView::turnToSpecial(newColor, shouldCreateScore);
    // Leaves fly only if the change itself took the moss away, hence the look before and after.
    if (hadMoss && !liesOnMoss()) particles().scatterLeaves(getMiddle(), true);
    showChange();
}

void MobilePieceView::turnToBomb(int increase) {
    PieceView::turnToBomb(increase);
    showChange();
}

void MobilePieceView::resetBomb() {
    const int before = timerBomb;
    PieceView::resetBomb();
    // A reset that leaves the count as it was isn't celebrated.
    if (timerBomb != before) showChange();
}

void MobilePieceView::turnToIlusion(int level) {
    PieceView::turnToIlusion(level);
    showChange();
}

void MobilePieceView::backToIlusion() {
    PieceView::backToIlusion();
    moments.changesKind = Moment::now();
    particles().burst(getMiddle());
}

void MobilePieceView::box(int layers) {
    PieceView::box(layers);
    showChange();
}

void MobilePieceView::unbox() {
    if (isMovingObstacle()) {
        isGonnaBeDestroyed = true;  // no rocket needs to come
        tween(sprite, 1).to(Prop::alpha, 0).ease(Ease::quintOut);
        moments.changesKind = Moment::now();
        particles().puff(getMiddle());
    } else if (isBreakeableBox()) {
        moments.losesBox = Moment::now();
        particles().scatterSplinters(getMiddle());
    }
    // Asked before the base call, which takes the layer off. The rocket starts after it, when the
    // box is open.
    const bool opens = boxLayers == 1 && !isRock();
    PieceView::unbox();
    if (opens && isFireworks) PieceFireworksUtil::activate(*this);
}

void MobilePieceView::removeMossOver() {
    PieceView::removeMossOver();
    moments.losesMoss = Moment::now();
    particles().scatterLeaves(getMiddle(), false);
}

void MobilePieceView::blast() { particles().blast(getMiddle(), color, aSpecialDirection); }

void MobilePieceView::changeLetter() {
    PieceView::changeLetter();
    moments.changesLetter = Moment::now();
}

void MobilePieceView::updateBombTimer() {
    PieceView::updateBombTimer();
    // Also restarts the glow of the last moves, which paintBase() counts from here.
    moments.ticks = Moment::now();
}

void MobilePieceView::onBombExplode() {
    PieceView::onBombExplode();
    // From now on paintLayers() shows the explosion in place of the tile.
    moments.bursts = Moment::now();
    particles().detonate(getMiddle(), 2.2);
    if (auto* const layer = sprite->parent()) layer->addChild(sprite);  // above its neighbours
}

void MobilePieceView::removeFromVetor() {
    PieceView::removeFromVetor();
    // Lets the tiles fall into the gap, provided there is still a view.
    if (const auto& view = LevelController::getInstance().view) view->forceFallPieces();
}
