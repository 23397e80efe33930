#include "map/MapController.h"

#include "data/SoundController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/loading/PreloaderEvent.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionController.h"
#include "map/section/SectionManager.h"
#include "runtime/time/Calls.h"
#include "ui/UserInterfaceController.h"

void MapController::init(Container&, AbstractScreen& shown) {
    screen = dynamic_cast<MobileMapScreen*>(&shown);
    SectionController::getInstance().show(screen->sprite, Value(model.currentSectionID).toInt(1));
    EventBroadcaster::addEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    SoundController::getInstance().playMainmenu();
    delayedCall(0.1, {this, [] { EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY)); }});
    delayedCall(3, {this, [this] { SectionManager::getInstance().checkSections(Value(model.currentSectionID).toInt(1)); }});
    auto& bar = UserInterfaceController::getInstance();
    delayedCall(0.3, {this, [&bar] { bar.show(); }});
    delayedCall(1, {this, &LevelChapterCompleteView::showAfterLastLevel});
}

void MapController::hide() {
    EventBroadcaster::removeEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    SectionController::getInstance().destroy();
    screen = nullptr;
}

void MapController::reset() {
    if (screen) SectionController::getInstance().show(screen->sprite, Value(model.currentSectionID).toInt(1));
}

void MapController::onShowDetail(const LevelDetailEvent& event) { LevelController::getInstance().showDetail(event.levelID); }
