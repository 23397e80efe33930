/*
 * Carries a tile from build to destroy: it is marked, chosen, changed by machines, scored and
 * blown up. Marks spread through checkSpecialExplosion and markToExplode, which call each other.
 * ON_MUTATE_PIECES drives the letters of illusions and the countdown of bombs, mostly through
 * delayed calls, so these check the state again when they run. Points, moss and the end of the
 * level go through LevelController.
 */
#include "game/level/rules/PieceView.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/level/rules/PieceEvent.h"
#include "game/level/rules/PieceScoreUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "game/level/rules/RandomUtil.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"

void PieceView::build() {
    // All 26 letters are equally likely here, without the weights of the language.
    if (letter == ANY_LETTER) letter = char('A' + Random::rules().below(26));
    hasEvent = mossLayers <= 2;
    wasBox = isBox() || isMovingObstacle();
    if (kind == Kind::bomb) turnToBomb();
    if (illusion > 0) {
        EventBroadcaster::addEventListener(PieceEvent::ON_MUTATE_PIECES, this, &PieceView::onMutatePieces);
        changeLetter();
    }
}

void PieceView::destroy() {
    EventBroadcaster::removeEventListener(PieceEvent::ON_MUTATE_PIECES, this, &PieceView::onMutatePieces);
    end();
}

void PieceView::setGrid(Cell grid) {
    // The board is told before and after the change, so that it sees the old cell on leaving and
    // the new one on entering.
    if (board) board->leave(*this);
    cell = grid;
    if (board) board->enter(*this);
}

int PieceView::getMossLevel() const {
    // Moss over the tile hides what lies on the ground: 3 for several layers, 2 for one, 1 for an
    // obstacle on the ground alone.
    if (isUnderMoss()) return mossLayers > 1 ? 3 : 2;
    const auto& level = LevelController::getInstance().currLevelModel;
    return level && !level->getStationaryObstaclesByGrid(cell).empty() ? 1 : 0;
}

int PieceView::getPoints(int base) const {
    const auto& level = LevelController::getInstance().currLevelModel;
    // A stronger illusion is only worn down by a word, so it pays nothing yet.
    if (!level || isUnderMoss() || illusion > 1) return 0;
    // A plain tile of 250 with illusion 1 and multiplier 3 gives 250 * 2 * 3 = 1500, and 1750 with
    // moss on its cell.
    const int points = base * (illusion ? 2 : 1) * std::max(multiplier, 1);
    return level->getFirstStationaryObstacleByGrid(cell) ? points + PieceScoreUtil::PIECE : points;
}

void PieceView::addEvents() {
    // Two layers of moss let the letter through, more don't.
    if (!isBox() && !isHat() && !isMovingObstacle() && mossLayers <= 2) hasEvent = true;
}

void PieceView::select() {
    if (!isGold) selected = true;
}

void PieceView::unselect() {
    selected = false;
    if (!hasExploded && !isGold && !isHat()) markToExplode(false);
}

void PieceView::gold() {
    // Must come before isGold is set, because markToExplode ignores gold tiles.
    markToExplode(false);
    isGold = true;
    if (isSpecial()) checkSpecialExplosion(true);
}

void PieceView::ungold() {
    if (!isGold) return;
    isGold = false;
    markToExplode(false);
    // The mark was already cleared in gold(), so markToExplode sees no change and the blast area
    // has to be unmarked here.
    if (isSpecial()) checkSpecialExplosion(false);
}

bool PieceView::markToExplode(bool mark) {
    if (isHat() || isRock() || isGold) return false;
    const bool isNews = hasToExplode != mark;
    hasToExplode = mark;
    // Spreads only when the mark changes; otherwise two special tiles in each other's reach would
    // call each other without end.
    if (isNews && isSpecial() && !isBox()) checkSpecialExplosion(mark);
    return mark;
}

void PieceView::checkSpecialExplosion(bool mark, Color as, bool hideMark) {
    if (!board) return;
    const auto markOne = [&](PieceView& piece) {
        piece.markToExplode(mark);
        if (hideMark) piece.hideMark();
    };
    // `as` lets a tile mark the area of another colour before it has that colour.
    const auto blast = as == Color::none ? color : as;
    for (const auto grid : PiecesSpecial::getBlastArea(*this, blast)) {
        if (auto* const piece = board->at(grid)) markOne(*piece);
    }
    if (blast == Color::pink) markOne(*this);
}

void PieceView::turnToSpecial(Color newColor, bool shouldCreateScore) {
    if (isRock() || (isBox() && newColor == Color::pink)) return;
    const bool wasBomb = isBomb();
    color = newColor;
    // A coloured bomb becomes a letter but keeps isTicking, so its countdown goes on.
    if (!isIllusion() && !isMovingObstacle()) kind = Kind::letter;
    if (shouldCreateScore) createScore(2 * (wasBomb ? PieceScoreUtil::BOMB : PieceScoreUtil::PIECE));
}

void PieceView::turnToBomb(int increase) {
    kind = Kind::bomb;
    isTicking = true;
    // The count set by the mode replaces the tile's own. Without one, a timer of 5 and an increase
    // of 2 give 7.
    timerBomb = LevelMode::getBombCount().value_or(timerBomb) + increase;
    // For two seconds the bomb isn't armed, so a move that ends in that time doesn't tick it. An
    // illusion listens already, which is why isArmed is needed as well.
    delayedCall(2, {this, [this] {
                        isArmed = true;
                        EventBroadcaster::addEventListener(PieceEvent::ON_MUTATE_PIECES, this, &PieceView::onMutatePieces);
                    }});
}

void PieceView::resetBomb() {
    if (isBomb() && timerBomb == 1) timerBomb = 3;
}

void PieceView::turnToIlusion(int level) {
    if (illusion > 0) return;
    // A bomb keeps its kind and is an illusion besides.
    if (!isBomb()) kind = Kind::illusion;
    illusion = level;
    EventBroadcaster::addEventListener(PieceEvent::ON_MUTATE_PIECES, this, &PieceView::onMutatePieces);
    changeLetter();
}

void PieceView::backToIlusion() {
    ungold();
    // Goes from 3 to 2 and from 2 to 1, but not to 0: the tile stays an illusion.
    illusion = std::max(illusion - 1, 1);
    unselect();
}

void PieceView::box(int layers) {
    wasBox = true;
    boxLayers = layers;
}

void PieceView::unbox() {
    markToExplode(false);
    if (!isBreakeableBox()) return;
    if (isMovingObstacle()) {
        delayedCall(1, {this, &PieceView::removeFromVetor});
        return;
    }
    // A box of three layers needs three calls, and only the last one goes on to the sound and the
    // notice.
    if (--boxLayers > 0) return;
    SoundController::getInstance().playSoundFX("sBoxBreak");
    LevelController::getInstance().notifyBoxBroken(*this);
    if (isFireworks) return removeEvents();  // nothing of it is left to be seen
    addEvents();
}

void PieceView::removeMossOver() {
    if (mossLayers > 0) mossLayers--;
    addEvents();
    unselect();
}

void PieceView::turnToMovingObstacle() {
    wasBox = true;
    kind = Kind::movingObstacle;
    letter = 0;
}

void PieceView::setAsHoleMatch() {
    // Resets the plain data alone; the cell, the board and the marks of the view stay.
    static_cast<PieceModel&>(*this) = {};  // whatever a machine has made of it
    kind = Kind::hat;
}

void PieceView::explode() {
    auto& controller = LevelController::getInstance();
    markToExplode(false);
    // Under moss the blow goes to the moss. This comes before hasExploded is set, so that the tile
    // can still explode later.
    if (isUnderMoss()) return controller.destroyOverMoss(*this);
    if (hasExploded) return;
    // Set before the notices, so that a blast that comes back to this tile ends at the check
    // above.
    hasExploded = true;
    if (isBlue()) controller.notifyBlueSpecialExplode(*this);
    if (isGreen()) controller.notifyGreenSpecialExplode(*this);
    if (illusion > 0) controller.notifyMutatorExplode(*this);
    removeEvents();
    createScore(isBomb() ? PieceScoreUtil::BOMB : PieceScoreUtil::PIECE);
}

void PieceView::createScore(int base) {
    auto& controller = LevelController::getInstance();
    // A tile pays once: one that has scored in turnToSpecial adds nothing when it explodes. The
    // points are taken before destroyRemove, since moss on the cell raises them.
    if (!hasCreatedScore) {
        hasCreatedScore = true;
        controller.addPoints(getPoints(base));
    }
    if (!isUnderMoss() && !ignoreMossRemove) controller.destroyRemove(cell);
}

void PieceView::createBoxScore() { LevelController::getInstance().addPoints(PieceScoreUtil::BOX); }

void PieceView::onMutatePieces(const PieceEvent& event) {
    if (hasExploded || !board || LevelController::getInstance().isLevelEnded) return;
    if (illusion > 0) {
        if (!canChangeLetter) return;
        canChangeLetter = false;
        // Further events within 0.2 seconds are dropped.
        delayedCall(0.2, {this, [this] { canChangeLetter = true; }});
        changeLetter();
    }
    // Only a move comes without a cell, so a shuffle or the hammer changes letters but doesn't
    // tick bombs.
    if (isArmed && isTicking && !event.gridRed) delayedCall(0.5, {this, &PieceView::checkBomb});
}

void PieceView::changeLetter() {
    // The letter is drawn now, vowel or consonant by chance, and shown a quarter of a second
    // later.
    const char next = LevelPieceUtil::getPieceValueWithVogalSelection(board, letter, RandomUtil::chance());
    // What the finger holds stays as it is, or a word that is shown as right would be refused.
    delayedCall(0.25, {this, [this, next] {
                           if (!selected && !isGold) setPieceChar(next);
                       }});
}

void PieceView::checkBomb() {
    // A word may have taken the bomb or ended the level just before it would go off.
    if (hasExploded || !board || !canTick || LevelController::getInstance().isLevelEnded) return;
    // Counts at most once a second, even if several checks are waiting.
    canTick = false;
    delayedCall(1, {this, [this] { canTick = true; }});
    // A bomb that shows 3 goes to 2, then to 1, and goes off at the third tick.
    if (timerBomb > 1) return updateBombTimer();
    onBombExplode();
    auto& controller = LevelController::getInstance();
    if (controller.currLevelModel) controller.currLevelModel->bombExploded = true;
    // Tied to the controller, because the tile itself is destroyed after the same two seconds.
    delayedCall(2, {refTo(&controller), [] { LevelController::getInstance().checkLevelEnded(); }});
}

void PieceView::updateBombTimer() {
    timerBomb--;
    if (timerBomb <= 3) kind = Kind::bomb;  // also one that has been coloured
}

void PieceView::onBombExplode() {
    SoundController::getInstance().playSoundFX("sFireworksExplosion");
    delayedCall(2, {this, &PieceView::removeFromVetor});
}

void PieceView::removeFromVetor() {
    if (board) board->splice(*this);
    destroy();
}
