/*
 * Makes a clip into an entry for another game, with a description that appears while the mouse is
 * over it and a link that opens on a click. The entry, its description and the tutorial arrow
 * share one parent but come and go separately: the description is added only under the mouse, and
 * the arrow stays until the entry is first pointed at or removeArrow() is called.
 */
#include "desktop/map/MoreGamesItem.h"

#include <cmath>
#include <utility>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "runtime/device/Device.h"
#include "runtime/display/Container.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

MoreGamesItem::MoreGamesItem(Ref<Clip> clip, Container& parent, Point location, const Game& game, int maxLevel)
    : content(std::move(clip)), description(ClipLibrary::app().create("mcMoreGamesDescription")), url(game.url) {
    content->x = location.x;
    content->y = location.y;
    content->goToAndStop(1);
    parent.addChild(content);
    if (content->hasChild("$text")) {
        content->text("$text").setMarkup(LanguageData::localize(LanguageKey::NEW_GAME));
        // The label needs both a new game and a player beyond level 20, so it first shows at 21.
        content->child("$text").visible = game.isNew && maxLevel > 20;
    }
    description->text("$text").setMarkup(game.description);
    description->x = 335;
    description->y = location.y - 4;
    // It must not take the mouse from the entry, whose leaving would take the description away.
    description->touchable = false;
}

void MoreGamesItem::createArrow() {
    // A late or repeated call does nothing, so there is one arrow at a time.
    if (hasEnded() || arrow) return;
    arrow = PageLayout::add(*content->parent(), "mcTutorialArrowMobile");
    arrow->setScale(0.8);
    // An arrow 50 wide starts 70 to the left of the entry, which leaves a gap of 20.
    arrow->x = content->x - 1.4 * arrow->width();
    arrow->y = content->y + 35 - std::floor(arrow->height() / 2);
}

void MoreGamesItem::removeArrow() {
    if (arrow) std::exchange(arrow, nullptr)->destroy();
}

void MoreGamesItem::addEvents() {
    content->onTouch.add({this, &MoreGamesItem::onTouch});
    HandCursor::set(*content, true);
}

void MoreGamesItem::removeEvents() {
    content->onTouch.remove({this, &MoreGamesItem::onTouch});
    HandCursor::set(*content, false);
}

void MoreGamesItem::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover) {
        removeArrow();
        content->goToAndStop(2);
        content->parent()->addChild(description);
    } else if (touch.phase == Touch::left) {
        content->goToAndStop(1);
        description->removeFromParent();
    } else if (PageLayout::isClick(touch, *content)) {
        Device::openLink(url);
        FacebookRequestController::getInstance().sendAppEvent("crosspromotion_clicked", "map");
    }
}

void MoreGamesItem::destroy() {
    removeEvents();
    removeArrow();
    // It may be on no parent at this time, so it is destroyed on its own.
    description->destroy();
    content->destroy();
    end();
}
