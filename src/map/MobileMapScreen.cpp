/*
 * Builds the map's layers and switches touches on and off for windows that lie above them. The
 * camera moves the inner sprite, which holds the sections, while the outer container stays in
 * place and passes touches to the camera.
 */
#include "map/MobileMapScreen.h"

#include "data/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "ui/MobileUserInterfaceView.h"
#include "ui/UserInterfaceController.h"

MobileMapScreen::MobileMapScreen() : AbstractScreen(Screen::MAP) {}

void MobileMapScreen::show(Container&) {
    content = make<Container>();
    sprite = make<Container>();
    content->addChild(make<Quad>(Stage::get().area, 0, 0));  // takes the touches where no picture is yet
    content->addChild(sprite);
    GpuGlobal::CONTAINER->addChild(content);
    camera = make<MobileMapCamera>(sprite);
    // Listens on the outer container, so a finger on the empty ground moves the map too, and the
    // camera still hears it while it has made the sprite untouchable.
    content->onTouch.add({camera, &MobileMapCamera::onTouch});
    isMoving = false;
    enable();
    transitionInComplete();
}

// The camera goes first because it works on the sprite. An empty content means that nothing was
// built or that all is gone already.
void MobileMapScreen::destroy() {
    if (!content) return;
    std::exchange(camera, nullptr)->destroy();
    std::exchange(sprite, nullptr)->destroy();
    std::exchange(content, nullptr)->destroy();
}

void MobileMapScreen::disable() {
    isEnable = false;
    GpuGlobal::CONTAINER->touchable = false;
    const auto& bar = UserInterfaceController::getInstance().view;
    if (!bar) return;
    bar->setSettingsVisible(false);
    // During a level the settings are only made invisible, not hidden for good with the bar's own
    // call.
    if (ScreenManager::getInstance().getCurrentScreenId() != Screen::GAME) bar->hideSettings();
}

void MobileMapScreen::enable() {
    isEnable = true;
    GpuGlobal::GAME->touchable = GpuGlobal::CONTAINER->touchable = GpuGlobal::FRONT->touchable = true;
    const auto& result = LevelResultController::getInstance();
    // Touches are back by now, but the settings stay away while a level's window or its result is
    // open.
    if (LevelController::getInstance().detail || result.view || result.continueView) return;
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->setSettingsVisible(true);
}
