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

void MainScreenController::addScreen(const Ref<AbstractScreen>& screen, IMainScreen& controller) {
    ScreenManager::getInstance().add(screen);
    controllers[screen->id] = &controller;
}

void MainScreenController::onChangeScreen(const ScreenEvent& event) {
    auto& screens = ScreenManager::getInstance();
    screens.finishSwitch();
    if (const auto current = controllers.find(screens.getCurrentScreenId()); current != controllers.end()) current->second->hide();

    const auto wanted = controllers.find(event.id);
    if (wanted == controllers.end()) return;
    screens.changeTo(event.id);
    wanted->second->init(*root, *screens.getScreenById(event.id));
}
