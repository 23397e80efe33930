/*
 * Shows a window once the last level has been won. The check queues it with DueWindows, and the
 * window is built when its turn comes. Two statics outlive the view: one stops a second showing,
 * the other finds the open popup so that it can be destroyed from outside.
 */
#include "game/level/result/LevelChapterCompleteView.h"

#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/DueWindows.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

static bool wasShown = false;
// Weak, so that this static does not keep a closed popup alive.
static std::weak_ptr<Popup> shown;

void LevelChapterCompleteView::showAfterLastLevel() {
    const auto& played = LevelController::getInstance().currLevelModel;
    const bool isLast = played && played->number == LevelData::MAX_LEVEL && played->goalsAchieved();
    // The flag is set only when the first test passes; asking after another level does not use up
    // the one showing.
    if (!isLast || std::exchange(wasShown, true)) return;
    DueWindows::add({&LevelController::getInstance(), [] { make<LevelChapterCompleteView>(); }}, 1);
}

void LevelChapterCompleteView::destroyChapterComplete() {
    if (const auto popup = shown.lock()) popup->destroy();
    wasShown = false;
}

void LevelChapterCompleteView::build() {
    const auto clip = ClipLibrary::app().create("mcChapterComplete");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::CHAPTER_COMPLETED_RMW));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::FINISHED_ALL_LEVELS_RMW));
    // Whole division: the frame is the number of full chapters within maxLevel.
    clip->clip("$frame").goToAndStop(UserDataController::getInstance().model.maxLevel / LevelNumber::LEVELS_BY_CHAPTER);

    isOpen = true;
    const auto popup = make<Popup>(*clip, Popup::Options{.darkness = 0.4, .onClosed = {this, [] { isOpen = false; }}});
    popup->window->addEventToButton("$button", {popup, &Popup::hide});
    shown = popup;
}
