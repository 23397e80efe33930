/*
 * Shows a clip as a button on the map and stacks such buttons down the left edge. show() must come
 * before any hovering, which turns the clip's frames.
 */
#include "meta/mode/EventMapButton.h"

#include "engine/classic/ClassicButton.h"
#include "engine/window/WindowScale.h"
#include "meta/ui/UserInterfaceController.h"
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

void EventMapButton::addToLeftEdge(Container& map) {
    constexpr double FROM_EDGE = 8, BELOW_BAR = 100, PITCH = 110;  // units of a window
    const double scale = getWindowScale();
    x = std::round(FROM_EDGE * scale);
    // Buttons in the same column have exactly the same rounded x. This one is counted before it is
    // added, so it doesn't count itself: at scale 1, with two there, it stands 100 + 220 = 320
    // below the bar.
    const auto isAbove = [&](const auto& other) { return dynamic_cast<EventMapButton*>(other.get()) && other->x == x; };
    const auto above = double(std::ranges::count_if(map.children(), isAbove));
    y = std::round(UserInterfaceController::getInstance().height() + (BELOW_BAR + PITCH * above) * scale);
    map.addChild(refTo(this));
}

void EventMapButton::onHover(const Touch& touch) {
    if (touch.phase == Touch::hover) content->goToAndStop(2);
    if (touch.phase == Touch::left) content->goToAndStop(1);
}

void EventMapButton::destroy() {
    if (button) std::exchange(button, nullptr)->destroy();
    Container::destroy();
}
