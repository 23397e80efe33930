/*
 * Turns touches on a clip into a pressed look, a springy return and a click. The place, area and
 * parent at rest are remembered, because the clip itself moves and shrinks while pressed; both the
 * return and the hit test go by them. addEvents() and removeEvents() are a pair, and destroy()
 * undoes the listening before it drops the content.
 */
#include "engine/classic/ClassicButton.h"

#include "engine/sound/SoundController.h"
#include "engine/window/BackKey.h"
#include "runtime/display/HandCursor.h"

// The scale is read only here, so the content needs its final scale beforehand; each press and
// release sets it from this value.
ClassicButton::ClassicButton(const Ref<Container>& content, Callback clickHandler, Callback overHandler, bool useBack)
    : content(content),
      clickHandler(std::move(clickHandler)),
      overHandler(std::move(overHandler)),
      useBack(useBack),
      scale(content->scaleX) {
    for (const auto* name : {"$text", "$over", "$down"}) {
        if (auto* child = content->find(name)) child->touchable = false;
    }
    showLook("$over", false);
    showLook("$down", false);
    rest();
}

void ClassicButton::addEvents() {
    content->onTouch.add({this, &ClassicButton::onTouch});
    HandCursor::set(*content, true);
    if (useBack) BackKey::bind({this, &ClassicButton::click});
}

void ClassicButton::removeEvents() {
    content->onTouch.remove({this, &ClassicButton::onTouch});
    HandCursor::set(*content, false);
    if (useBack) BackKey::unbind({this, &ClassicButton::click});
}

void ClassicButton::destroy() {
    if (hasEnded()) return;
    removeEvents();
    content = nullptr;
    clickHandler = overHandler = {};
    end();
}

void ClassicButton::onTouch(const Touch& touch) {
    // A second finger takes over the button, and the end of the first one's touch is then ignored.
    if (touch.phase == Touch::began) finger = touch.finger;
    switch (touch.phase) {
        case Touch::began: press(); break;
        case Touch::ended:
            if (touch.finger == finger) release(touch.point);
            break;
        case Touch::hover: hover(true); break;
        case Touch::left: hover(false); break;
        case Touch::moved: break;
    }
}

void ClassicButton::press() {
    showLook("$over", false);
    showLook("$down", true);
    // Measured again only under a new parent. Otherwise the clip may still be springing back, and
    // its passing place would be taken for the one at rest.
    if (content->parent() != parent) rest();
    stopTweens(*content);
    // A tenth of the size is lost, so half of that is added on each side: a button 100 wide at 20
    // now spans 25 to 115, still centred on 70.
    content->setScale(0.9 * scale);
    // About its middle.
    content->x = x + area.width * 0.05;
    content->y = y + area.height * 0.05;
}

// What counts is where the button stands at rest, not its smaller pressed look.
void ClassicButton::release(Point point) {
    showLook("$down", false);
    tween(content, 0.5).to(Prop::x, x).to(Prop::y, y).to(Prop::scale, scale).ease(Ease::springOut);
    if (parent && (parent->toStage() * area).contains(point)) click();
}

void ClassicButton::hover(bool isOver) {
    auto* look = content->find("$over");
    // With an `$over` look, repeated hovers call the handler once; without that child each hover
    // calls it.
    if (!useOver || (look && look->visible == isOver)) return;
    showLook("$over", isOver);
    const auto handler = overHandler;
    if (isOver) handler();
}

void ClassicButton::click() {
    // The handler may destroy this button, which empties the member, so a copy is called and
    // nothing of the button is used afterwards.
    const auto handler = clickHandler;
    handler();
    SoundController::getInstance().playSoundFX("sClick");
}

void ClassicButton::showLook(const char* name, bool visible) {
    if (auto* look = content->find(name)) look->visible = visible;
}

void ClassicButton::rest() {
    parent = content->parent();
    x = content->x;
    y = content->y;
    area = content->bounds();
}
