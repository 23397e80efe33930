#include "game/tutorial/MobileTutorialLevel.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/tutorial/Darkness.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"

Rect MobileTutorialLevel::getArea(Cell cell) {
    const auto [x, y] = LevelController::getInstance().view->grid->sprite->toGlobal(MobilePieceView::getPosition(cell));
    return {x, y, MobilePieceView::size(), MobilePieceView::size()};
}

void MobileTutorialLevel::darken(std::vector<Rect> lit, double opacity) {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    // What these levels are about.
    const auto& view = *LevelController::getInstance().view;
    const int number = view.model->number;
    for (const auto& piece : view.levelPieces->vPieces()) {
        if ((number == 11 && piece->isBox()) || (number == 21 && piece->isHat())) lit.push_back(getArea(piece->grid()));
    }
    black = Darkness::around(lit, opacity);
    GpuGlobal::FRONT->addChild(black);
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshSettingsIndex();
    if (number == 21) view.grid->refreshHoleIndex();
}

bool MobileTutorialLevel::isOnDarkness(const Touch& touch) const { return touch.target == black.get(); }

void MobileTutorialLevel::say(const std::string& text) { bubble = make<TutorialBubble>(text, current + 1); }

void MobileTutorialLevel::clear() {
    if (black) std::exchange(black, nullptr)->destroy();
    if (bubble) std::exchange(bubble, nullptr)->destroy();
    way.clear();
    isBoardFree = false;
}

void MobileTutorialLevel::reset() {
    clear();
    if (++current == countSteps()) return TutorialController::getInstance().destroy();
    delayedCall(1.4, {this, &MobileTutorialLevel::create});
}

void MobileTutorialLevel::destroy() {
    clear();
    end();
}
