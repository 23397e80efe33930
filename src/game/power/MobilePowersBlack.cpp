/*
 * Darkens the scenery and moves one power's button to the layer of the game, then puts everything
 * back. All that init() changes is kept in a single shared Overlay, so there is at most one at a
 * time. PowersController calls destroy() when a power is paid for and when it shuts down itself.
 */
#include "game/power/MobilePowersBlack.h"

#include <utility>

#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobileLevelBackGround.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowerModel.h"
#include "game/power/PowersController.h"
#include "runtime/display/Button.h"
#include "runtime/display/Container.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"

namespace {
struct Overlay {
    Ref<Quad> black;
    Ref<Container> lifted, home;
    std::vector<Ref<PieceView>> boxes;
};
}

Button* MobilePowersBlack::getPowerByModel(const PowerModel& model) {
    const auto& bar = PowersController::getInstance().view;
    const auto* const item = bar ? bar->getPowerItemViewByName(model.name) : nullptr;
    return item ? item->button.get() : nullptr;
}

void MobilePowersBlack::init(Button& button) {
    // An earlier overlay is undone first, or its button would never return to the bar.
    destroy();
    auto& overlay = single<Overlay>();
    overlay.black = make<Quad>(Stage::get().area, 0, 0.8);
    GpuGlobal::CONTAINER->addChildAt(overlay.black, 0);  // where there is no scenery
    MobileLevelBackGround::addImageOverBG(overlay.black);
    overlay.lifted = refTo(button.parent());  // with its icon and badge
    // Read before the move below, which gives the container another parent.
    overlay.home = refTo(overlay.lifted->parent());
    GpuGlobal::GAME->addChild(overlay.lifted);
    for (const auto& piece : LevelController::getInstance().view->levelPieces->vPieces()) {
        if (!piece->isBox()) continue;
        piece->addEvents();
        overlay.boxes.push_back(piece);
    }
}

void MobilePowersBlack::destroy() {
    // The shared overlay is emptied at once, so a second call finds no quad and returns.
    const auto overlay = std::exchange(single<Overlay>(), {});
    if (!overlay.black) return;
    overlay.black->destroy();
    // The bar may have been destroyed meanwhile, and its button with it.
    if (!overlay.lifted->hasEnded()) overlay.home->addChild(overlay.lifted);
    for (const auto& piece : overlay.boxes) {
        // A tile whose box was opened in the meantime keeps its events.
        if (piece->isBox()) piece->removeEvents();
    }
}
