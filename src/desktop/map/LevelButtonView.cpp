/*
 * Places a level's button on its map section, changes its look under the mouse and opens the level
 * on a click. Only an open level gets the touch handler, but onClick() can also be called
 * directly. The friends' pictures are thrown away and made anew by refresh(), not updated in
 * place.
 */
#include "desktop/map/LevelButtonView.h"

#include <utility>

#include "base/config/LevelData.h"
#include "desktop/PageLayout.h"
#include "desktop/map/LevelFriendPicView.h"
#include "engine/sound/SoundController.h"
#include "game/level/rules/LevelModel.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/MobileLevelButtonView.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/display/Container.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr int RESTING = 1, OVER = 2, PRESSED = 3;  // frames of the shine
}

LevelButtonView::LevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen)
    : model(model), content(MobileLevelButtonView::createContent(model, isOpen)), isOpen(isOpen) {
    content->x = model.point.x - 2;
    content->y = model.point.y - 9;
    const auto arrow = PageLayout::add(content->clip("$arrow"), "mcMobileLevelButtonArrow", {-12, -36});
    // The arrow lies on the button and mustn't catch its clicks.
    arrow->touchable = false;
    section.addChild(content);
}

void LevelButtonView::build() {
    if (isOpen) content->onTouch.add({this, &LevelButtonView::onTouch});
    HandCursor::set(*content, isOpen);
    refresh();
}

void LevelButtonView::refresh() {
    if (friends) std::exchange(friends, nullptr)->destroy();
    const auto& all = FriendsController::getInstance().model;
    // Without a friends model the old pictures are already gone and no new ones come.
    if (!all) return;
    if (auto here = all->getFriendsByLevelID(model.levelID()); !here.empty()) friends = make<LevelFriendPicView>(*content, here);
}

void LevelButtonView::markArrowAsVisible() {
    // The last level loses its arrow once it has a star; with none it still shows it. The chest
    // index is refreshed in either case.
    const bool isAllDone = model.number == LevelData::MAX_LEVEL && model.levelModel && model.levelModel->maxStars > 0;
    content->child("$arrow").visible = !isAllDone;
    ChestEventController::getInstance().refreshIndexByLevel(model.number);
}

void LevelButtonView::markArrowAsInvisible() { content->child("$arrow").visible = false; }

void LevelButtonView::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover) content->clip("$shine").goToAndStop(OVER);
    if (touch.phase == Touch::left) content->clip("$shine").goToAndStop(RESTING);
    if (touch.phase == Touch::began || touch.phase == Touch::ended) showPressed(touch.phase == Touch::began);
    // A release while the map is moving doesn't open the level.
    if (PageLayout::isClick(touch, *content) && !MobileMapScreen::isMoving) onClick(true);
}

void LevelButtonView::showPressed(bool isPressed) {
    // Both parts sink by one, from 13 to 14 and from 14 to 15, and so keep their distance.
    content->child("$colors").y = isPressed ? 14 : 13;
    content->child("$shine").y = isPressed ? 15 : 14;
    content->clip("$shine").goToAndStop(isPressed ? PRESSED : RESTING);
}

void LevelButtonView::onClick(bool byPointer) {
    if (hasEnded()) return;
    // The first click sets the flag and plays the sound; another within a second still opens the
    // level, but silently.
    if (!std::exchange(playedSound, true)) {
        SoundController::getInstance().playSoundFX("sClick");
        delayedCall(1, {this, [this] { playedSound = false; }});
    }
    MobileLevelButtonView::open(model, byPointer);
}

void LevelButtonView::destroy() {
    if (friends) friends->destroy();
    content->destroy();
    end();
}
