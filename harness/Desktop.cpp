/*
 * Puts the mouse interface over a running phone game by hiding or destroying the phone's views and
 * building desktop ones on the same controllers. The map needs only openMap(). A level is entered
 * first, through startLevel() or startLesson(), and dressLevel() then replaces what stands around
 * its board. Each function lets game time pass before it returns, so that the caller finds the
 * screen settled.
 */
#include "harness/Desktop.h"

#include <utility>

#include "desktop/PageLayout.h"
#include "desktop/bar/UserInterfaceView.h"
#include "desktop/level/LevelDataContainerView.h"
#include "desktop/level/LevelDataView.h"
#include "desktop/level/PowersView.h"
#include "desktop/map/MapScreen.h"
#include "desktop/tutorial/TutorialLevel.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/MobileWordsController.h"
#include "harness/Finger.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/store/pack/StoreStarterPackButton.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Steps.h"

namespace {
// The phone's bar is hidden, not destroyed, so the controller's `view` still points to a live
// object. The new bar is not put in its place there: the caller gets it.
Ref<UserInterfaceView> replaceBar() {
    auto& phone = *UserInterfaceController::getInstance().view;
    phone.sprite->visible = false;
    phone.mobileSettingsButton->alpha = 0;
    const auto bar = make<UserInterfaceView>(*PageLayout::create(*GpuGlobal::FRONT));
    bar->show();
    return bar;
}

void loadLevel(int number) {
    LevelController::getInstance().loadLevel(std::to_string(number));
    MobileWordsController::getInstance().createGridWords();
}

// What is to differ in the level must be set before this call, as six seconds of play pass in it.
// That is why startLevel() changes the challenge first, and startLesson() the lesson.
void enterLevel() {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
    Steps::advance(6);
}
}

Desktop::Map Desktop::openMap() {
    MapController::getInstance().screen->content->visible = false;
    // The static pointer is cleared before destroy() runs, so nothing can reach the button through
    // it any more.
    if (MobileMapScreen::starterPack) std::exchange(MobileMapScreen::starterPack, nullptr)->destroy();
    const auto bar = replaceBar();
    const auto screen = make<MapScreen>(bar);
    screen->show(*GpuGlobal::CONTAINER);
    Steps::advance(0.7);
    return {bar, screen};
}

void Desktop::startLevel(int number, int seconds) {
    loadLevel(number);
    // Zero leaves the level its own challenge. The model is found by the same id that loadLevel()
    // was given, the number as text.
    if (seconds > 0) {
        auto& level = *LevelController::getInstance().model.getLevelModelByID(std::to_string(number));
        level.challengeType = LevelChallengeType::TIME;
        level.challengeValue = seconds;
    }
    enterLevel();
}

// Needs a level on the screen: the board, the phone's data view and its powers view are all used
// without a test for null.
Desktop::Level Desktop::dressLevel(bool hasPanel) {
    auto& levels = LevelController::getInstance();
    levels.data->destroy();
    std::exchange(PowersController::getInstance().view, nullptr)->destroy();
    // Makes the grid 450 page units wide. At a page scale of 2 and a grid width of 600 that is 900
    // / 600 = 1.5. The cover gets the same scale and position, or it would no longer lie on the
    // grid.
    const double scale = 450 * PageLayout::scale() / levels.view->grid->sprite->width();
    for (const auto& layer : {levels.view->grid->sprite, levels.view->grid->cover}) {
        layer->setScale(scale);
        layer->x = 305 * PageLayout::scale();
    }

    const auto page = PageLayout::create(*GpuGlobal::CONTAINER);
    const Ref<LevelDataView> data =
        hasPanel ? make<LevelDataContainerView>(*page, levels.currLevelModel) : make<LevelDataView>(*page, levels.currLevelModel);
    // Until here the controller still holds the view destroyed above, so the new one must be in
    // place before time passes again.
    levels.data = data;
    data->showBoss();  // the banner has gone
    const Level level{page, replaceBar(), data, make<PowersView>(*page, Point{236, 120})};
    Steps::advance(1.2);
    return level;
}

Ref<TutorialLevel> Desktop::startLesson(int script) {
    // Script 21 runs on level 11 and script 41 on level 21; any other on the level of its own
    // number.
    loadLevel(script == 21 ? 11 : script == 41 ? 21 : script);  // where the boxes and the hats are new
    auto& lessons = TutorialController::getInstance();
    const auto lesson = TutorialLevel::getByNumber(script);
    // The lesson that came with the level is ended before its successor is set, and both happen
    // before the level is entered.
    lessons.destroy();
    lessons.level = lesson;
    enterLevel();
    return lesson;
}

void Desktop::hover(const DisplayObject& object) {
    Stage::get().touch(Touch::hover, 0, middleOf(object));
    Steps::advance(0.05);
}
