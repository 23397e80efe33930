/*
 * Runs a visit to the map: it shows the sections, starts the music, takes the loading screen away,
 * and leaves less urgent work to delayed calls. Those calls belong to an owner made anew for each
 * visit, which ends when the map is left or changes its player. A chosen level arrives as an event
 * and is passed on to the level controller.
 */
#include "map/MapController.h"

#include "config/FeatureUtil.h"
#include "data/SoundController.h"
#include "engine/device/MobileUtil.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/loading/PreloaderEvent.h"
#include "engine/loading/UpdateAppView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "game/power/PowersController.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionController.h"
#include "map/section/SectionManager.h"
#include "map/section/SectionsView.h"
#include "runtime/device/Memory.h"
#include "runtime/time/Calls.h"
#include "ui/MobileUserInterfaceView.h"
#include "ui/UserInterfaceController.h"

namespace {

// A window that has opened meanwhile has put it away, and brings it back.
void showBar() {
    if (MobileMapScreen::isEnable) UserInterfaceController::getInstance().show();
}

}

void MapController::init(Container&, AbstractScreen& shown) {
    // The screen must be a MobileMapScreen, as enter() uses its sprite without asking.
    screen = dynamic_cast<MobileMapScreen*>(&shown);
    Memory::giveBack();  // what the level has used, behind the loading screen
    enter();
}

void MapController::enter() {
    // Owns the delayed calls below. Ending it keeps them from reaching a map that is gone.
    visit = make<Owner>();
    model.store();
    PowersController::getInstance().setPowers();
    SectionController::getInstance().show(screen->sprite);
    EventBroadcaster::addEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    SoundController::getInstance().playMainmenu();
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();
    // Comes after the sections have been put on the screen, so the loading screen doesn't uncover
    // an empty map.
    EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));

    // The feature's name contains the app's version, so the update window can be switched on for
    // one version alone.
    if (FeatureUtil::isFeatureActive("update_version_android_" + MobileUtil::getAppVersion()))
        delayedCall(0.2, {visit, [] { make<UpdateAppView>(true); }});
    delayedCall(0.3, {visit, showBar});
    delayedCall(1, {visit, Memory::giveBack});  // what reading the sections has used
    delayedCall(1, {visit, &LevelChapterCompleteView::showAfterLastLevel});
    // The start doesn't wait for the section server.
    delayedCall(1, {visit, [this] { SectionManager::getInstance().checkSections(Value(model.currentSectionID).toInt(1)); }});
}

void MapController::hide() {
    // There is no visit yet if the map has never been entered.
    if (visit) visit->end();
    EventBroadcaster::removeEventListener(LevelDetailEvent::SHOW, this, &MapController::onShowDetail);
    SectionController::getInstance().destroy();
    screen = nullptr;
}

// Enters again on the same screen, with a new visit. A map that isn't shown needs nothing, because
// init() enters it the next time.
void MapController::reset() {
    if (!screen) return;
    visit->end();
    enter();
    MobileMapScreen::enable();
}

void MapController::onShowDetail(const LevelDetailEvent& event) {
    // The sections hear of the choice before the level's window opens.
    SectionController::getInstance().view->onLevelChosen();
    LevelController::getInstance().showDetail(event.levelID);
}
