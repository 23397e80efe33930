/*
 * Keeps the cells of the frogs and sends them to other tiles once the board is at rest. build
 * leads to createFrogs after a moment, which ends with a first refresh. refreshFrogs waits, limits
 * how often it acts, has each frog jump and locks the board meanwhile. The cells count for the
 * rules; pictures merely follow them.
 */
#include "game/level/board/obstacle/PieceFrogController.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/obstacle/MobilePieceFrog.h"
#include "game/power/PowersController.h"
#include "runtime/core/Random.h"

void PieceFrogController::build() { delayedCall(0.1, {this, &PieceFrogController::createFrogs}); }

void PieceFrogController::destroy() { end(); }

void PieceFrogController::createFrogs() {
    auto& random = Random::rules();
    for (int i = 0; i < view.model->frogs; i++) {
        // Any cell will do as a start, as the refresh below sends the frogs on to valid ones. The
        // draw comes before the test for pixels, so the random numbers run alike with and without
        // a window.
        auto& frog = vFrogs.emplace_back(Frog{{random.below(view.model->col), random.below(view.model->row)}, nullptr});
        if (!Texture::needsPixels) continue;
        frog.picture = make<MobilePieceFrog>(frog.currentGrid);
        view.grid->cover->addChild(frog.picture);
    }
    refreshFrogs();
}

bool PieceFrogController::isFrogAt(Cell grid) const {
    return std::any_of(vFrogs.begin(), vFrogs.end(), [&](auto& frog) { return frog.currentGrid == grid; });
}

// Where a frog can jump to: tiles that one could play with, and no frog.
std::vector<Cell> PieceFrogController::getValidPositions() const {
    std::vector<Cell> valid;
    for (const auto& piece : view.levelPieces->vPieces()) {
        const Cell grid = piece->grid();
        // A frog's own cell counts as taken too, so a jump leads to a different one.
        if (!piece->isLetter() || piece->isUnderMoss() || isFrogAt(grid)) continue;
        const auto& code = view.model->getCell(grid).code;
        if (code != "x" && code.find('v') == code.npos) valid.push_back(grid);
    }
    return valid;
}

void PieceFrogController::refreshFrogs(bool shouldJump) {
    if (vFrogs.empty()) return;
    // Jumping locks the board, so the frogs wait while the player aims a power.
    if (view.hasPiecesMoving() || view.blows > 0 || PowersController::getInstance().isAiming()) {
        // Looks again every tenth of a second and keeps the wish to jump or not.
        delayedCall(0.1, {this, [this, shouldJump] { refreshFrogs(shouldJump); }});
        return;
    }
    // A request within the second is dropped, not put off.
    if (!canRefreshEvents) return;
    canRefreshEvents = false;
    delayedCall(1, {this, [this] { canRefreshEvents = true; }});
    if (!shouldJump) return;

    // One after another: each frog sees the cells that those before it have just taken or left, so
    // two never choose the same.
    for (auto& frog : vFrogs) jump(frog);
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    // As long as the picture takes to duck, leap and settle.
    delayedCall(2, {this, [] { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK)); }});
}

void PieceFrogController::jump(Frog& frog) {
    const auto valid = getValidPositions();
    // With nowhere to go it stays where it is.
    if (valid.empty()) return;
    frog.currentGrid = valid[size_t(Random::rules().below(int(valid.size())))];
    if (frog.picture) frog.picture->move(frog.currentGrid);
}
