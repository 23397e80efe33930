/*
 * Draws a child of a clip into a button's texture and ties one callback to it. A tap runs the
 * callback and then plays the click sound, while the back key, if bound, runs the callback alone.
 * removeEvent undoes both ties, and destroy goes through it first.
 */
#include "engine/window/ButtonObject.h"

#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/TextureUtil.h"
#include "engine/sound/SoundController.h"
#include "engine/window/BackKey.h"

namespace {

// The child itself stays as it is, to be drawn again when its look changes.
Ref<Button> draw(const DisplayObject& child, double scale, Point place) {
    const Rect area = BitmapDataUtil::getRectangle(child, scale);
    const auto button = make<Button>(TextureUtil::getTextureOfArea(child, scale * child.scaleX, area, place));
    button->name = child.name;
    button->x = place.x;
    button->y = place.y;
    return button;
}

}

ButtonObject::ButtonObject(const Ref<DisplayObject>& child, double scale, Container& parent, double positionScale)
    : button(draw(*child, scale, {child->x * positionScale, child->y * positionScale})), child(child) {
    parent.addChild(button);
}

void ButtonObject::addEvent(Callback callback, bool useBack) {
    if (hasEnded()) return;
    clickCallback = std::move(callback);
    button->onTrigger.add({this, &ButtonObject::onTriggered});
    if (useBack) backKey = delayedCall(0.4, {this, [this] { BackKey::bind({this, &ButtonObject::onBack}); }});
}

void ButtonObject::removeEvent() {
    clickCallback = {};
    button->onTrigger.clear();
    // A binding that still waits for its delay would otherwise come after the removal, and the
    // back key would reach a button without a callback.
    backKey.cancel();
    BackKey::unbind({this, &ButtonObject::onBack});
}

void ButtonObject::destroy() {
    if (hasEnded()) return;
    removeEvent();
    button->destroy();
    end();
}

// The callback may well destroy this button, and its click is still heard.
void ButtonObject::onTriggered() {
    onBack();
    SoundController::getInstance().playSoundFX("sClick");
}

void ButtonObject::onBack() {
    // Copied because the callback may call removeEvent, which empties `clickCallback` while it is
    // still running.
    const auto callback = clickCallback;
    callback();
}
