/*
 * Answers each request for a screen by hiding the current controller, letting the ScreenManager
 * switch, and starting the wanted controller. Both classes know a screen by the same id, and
 * addScreen() registers it with both.
 */
#include "engine/screen/MainScreenController.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/ScreenManager.h"

MainScreenController& MainScreenController::getInstance() { return single<MainScreenController>(); }

void MainScreenController::init(Container& newRoot) {
    root = &newRoot;
    ScreenManager::getInstance().init(newRoot);
    EventBroadcaster::addEventListener(ScreenEvent::CHANGE_SCREEN, this, &MainScreenController::onChangeScreen);
}

void MainScreenController::addScreen(const Ref<AbstractScreen>& screen, IMainScreen& controller, bool destroysCurrent) {
    ScreenManager::getInstance().add(screen);
    entries[screen->id] = {&controller, destroysCurrent};
}

void MainScreenController::onChangeScreen(const ScreenEvent& event) {
    auto& screens = ScreenManager::getInstance();
    // Must come before the current id is read: during a switch that is still the old screen's, and
    // the wrong controller would be hidden.
    screens.finishSwitch();
    if (const auto current = entries.find(screens.getCurrentScreenId()); current != entries.end()) current->second.controller->hide();

    const auto wanted = entries.find(event.id);
    if (wanted == entries.end()) return;
    screens.changeTo(event.id, wanted->second.destroysCurrent);
    // Also reached when the wanted screen is already current: changeTo() then does nothing, and
    // the controller goes through hide() and init() again.
    wanted->second.controller->init(*root, *screens.getScreenById(event.id));
}
