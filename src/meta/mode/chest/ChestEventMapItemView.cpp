/*
 * Draws one chest on the map, lets it fall into place and counts down the event's time. build
 * starts the chain of ticks, which renews itself each second and destroys the chest when no time
 * is left. A tap leads either to the level's window or to a view of the contents, and hide lets an
 * opened chest fade before it ends.
 */
#include "meta/mode/chest/ChestEventMapItemView.h"

#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/sound/SoundController.h"
#include "engine/time/TimeUtil.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/mode/chest/ChestEventView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void ChestEventMapItemView::build() {
    name = Text::join("chest", number);
    content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHEST, "mcChestMap");
    content->goToAndStop(number);
    content->setScale(BitmapDataUtil::SCALE);
    addChild(content);
    // Needs the content added above, from which the width comes. Half of it is cut to a whole
    // number: a width of 75 moves the chest left by 37.
    x = place.x - int(width() / 2);
    y = place.y;
    map.addChild(refTo(this));
    onTouch.add({this, &ChestEventMapItemView::onTouched});

    // In seconds: chest 1 falls at once, chest 2 after one second and chest 3 after two.
    const double delay = number - 1;
    alpha = 0;
    content->y = -content->height();
    tween(refTo(this), 0.6).delay(delay).to(Prop::alpha, 1);
    tween(content, 0.6).delay(delay + 0.2).to(Prop::y, 0).ease(Ease::bounceOut);
    tick();
}

void ChestEventMapItemView::tick() {
    const int seconds = entry->getTimeLeft();
    if (seconds <= 0) return destroy();
    content->text("$over.$text").setText(TimeUtil::getTimeBySeconds(seconds));
    timeout(1000, {this, &ChestEventMapItemView::tick});
}

void ChestEventMapItemView::onTouched(const Touch& touch) {
    // A finger lifted while the map moves, or away from the chest, is no tap.
    if (touch.phase != Touch::ended || MobileMapScreen::isMoving || !touch.isOver(*this)) return;
    SoundController::getInstance().playSoundFX("sClick");
    onClick();
}

// A chest covers its level's button. Who has reached it goes on as by that button, which opens the chest first.
void ChestEventMapItemView::onClick() {
    const int level = ChestEventController::getInstance().getLevelById(number - 1);
    if (level == UserDataController::getInstance().model.maxLevel) {
        EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, std::to_string(level)));
    } else {
        make<ChestEventView>(entry, number, isOpened);
    }
}

void ChestEventMapItemView::refreshIndex() {
    if (parent()) parent()->addChild(refTo(this));
}

void ChestEventMapItemView::hide() {
    // Set even when the marker has already ended, before the return below.
    isOpened = true;
    if (hasEnded()) return;
    touchable = false;
    refreshIndex();
    // A chest opened while it still appears would otherwise be drawn towards full and no opacity
    // at once.
    stopTweens(*this);
    tween(refTo(this), 0.4).to(Prop::alpha, 0).then({this, &ChestEventMapItemView::destroy});
}
