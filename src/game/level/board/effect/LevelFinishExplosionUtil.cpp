/*
 * Collects the special tiles once, then works through them by delayed calls to itself. While
 * pieces move it looks again after a time step; after a blast it waits a second.
 */
#include "game/level/board/effect/LevelFinishExplosionUtil.h"

#include "engine/device/Settings.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/LevelView.h"

namespace {

void explodeNext(LevelView& view, std::vector<Ref<PieceView>> specials, Callback whenDone) {
    double wait = Settings::TIME_STEP;
    if (!view.hasPiecesMoving()) {
        std::erase_if(specials, [](auto& piece) { return !piece->board; });  // others have set them off
        // Reached only with the board at rest, so the last blast has settled before `whenDone`
        // runs.
        if (specials.empty()) return whenDone();
        SoundController::getInstance().playSoundFX("sPieceSpecial1");
        view.explodePiece(*specials.front());
        specials.erase(specials.begin());
        wait = 1;
    }
    // The shortened list is copied into the next call.
    delayedCall(wait, {&view, [=, &view] { explodeNext(view, specials, whenDone); }});
}

}

void LevelFinishExplosionUtil::explodeSpecials(LevelView& view, Callback whenDone) {
    auto specials = view.levelPieces->vPieces();
    std::erase_if(specials, [](auto& piece) { return !piece->isSpecial(); });
    explodeNext(view, std::move(specials), std::move(whenDone));
}
