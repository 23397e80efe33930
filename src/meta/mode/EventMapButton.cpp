#include "meta/mode/EventMapButton.h"

#include "engine/classic/ClassicButton.h"
#include "engine/window/WindowScale.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void EventMapButton::show(std::string_view clipName, const Callback& onClick) {
    content = ClipLibrary::app().create(clipName);
    content->name = clipName;
    content->setScale(getWindowScale());
    addChild(content);
    button = make<ClassicButton>(content, onClick);
    onTouch.add({this, &EventMapButton::onHover});
}

void EventMapButton::onHover(const Touch& touch) {
    if (touch.phase == Touch::hover) content->goToAndStop(2);
    if (touch.phase == Touch::left) content->goToAndStop(1);
}

void EventMapButton::destroy() {
    if (button) std::exchange(button, nullptr)->destroy();
    Container::destroy();
}
