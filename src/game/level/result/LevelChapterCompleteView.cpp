#include "game/level/result/LevelChapterCompleteView.h"

#include "base/config/LevelData.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "engine/window/WindowScale.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MobileMapScreen.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void LevelChapterCompleteView::showAfterLastLevel() {
    static bool wasShown = false;
    const auto& played = LevelController::getInstance().currLevelModel;
    const bool isLast = played && played->number == LevelData::MAX_LEVEL && played->goalsAchieved();
    if (isLast && !std::exchange(wasShown, true)) make<LevelChapterCompleteView>();
}

void LevelChapterCompleteView::build() {
    MobileMapScreen::disable();
    backdrop = make<Backdrop>(0.4);
    const auto clip = ClipLibrary::app().create("mcChapterComplete");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::CHAPTER_COMPLETED_RMW));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::FINISHED_ALL_LEVELS_RMW));
    constexpr int LEVELS_BY_CHAPTER = 20;
    clip->clip("$frame").goToAndStop(UserDataController::getInstance().model.maxLevel / LEVELS_BY_CHAPTER);

    window = make<GpuObject>(*clip, getWindowScale());
    window->addEventToButton("$button", {this, &LevelChapterCompleteView::hide});
    window->center();
    GpuGlobal::FRONT->addChild(window->container);
    WindowAnimationUtil::show(window->container);
}

void LevelChapterCompleteView::hide() {
    window->removeEvents();
    backdrop->fadeOut();
    WindowAnimationUtil::hide(window->container, {this, &LevelChapterCompleteView::destroy});
}

void LevelChapterCompleteView::destroy() {
    MobileMapScreen::enable();
    backdrop->destroy();
    window->destroy(true);
    end();
}
