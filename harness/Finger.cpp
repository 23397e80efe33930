/*
 * Plays the part of a finger: it sends touches to the stage and lets time pass so that the game
 * can react. Buttons are found by walking the display tree from the last child to the first, as
 * later children are drawn on top. press() joins the two, and wait() steps the clock until a
 * condition holds.
 */
#include "harness/Finger.h"

#include <ranges>

#include "runtime/core/Text.h"
#include "runtime/display/Button.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

void collectButtons(Container& inside, std::vector<Button*>& found) {
    const auto& children = inside.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        // A hidden container takes its whole branch with it. A button is not searched for others
        // inside it.
        if (!(*child)->visible) continue;
        if (auto* const button = dynamic_cast<Button*>(child->get())) {
            found.push_back(button);
        } else if (auto* const container = dynamic_cast<Container*>(child->get())) {
            collectButtons(*container, found);
        }
    }
}

void collectLiveButtons(Container& inside, std::vector<DisplayObject*>& found) {
    for (const auto& child : inside.children() | std::views::reverse) {
        auto* const container = dynamic_cast<Container*>(child.get());
        // Buttons are left out because allButtons() lists them. A container that is hidden or
        // takes no touches ends its branch, even if parts of it have listeners.
        if (!container || !child->visible || !child->touchable || dynamic_cast<Button*>(container)) continue;
        // A part that is listed is still searched, so it comes before the parts within it.
        if (!child->name.empty() && !child->onTouch.empty()) found.push_back(container);
        collectLiveButtons(*container, found);
    }
}

}

Point middleOf(const DisplayObject& object) {
    // The contents needn't begin at the origin: with x = -20 and a width of 60 the middle is at
    // 10.
    const Rect own = object.contents();
    return object.toGlobal({own.x + own.width / 2, own.y + own.height / 2});
}

void tap(const DisplayObject& object) {
    // Taken once, so the finger lifts where it went down even if the press moves or resizes the
    // object.
    const Point middle = middleOf(object);
    for (const auto phase : {Touch::began, Touch::ended}) {
        Stage::get().touch(phase, 0, middle);
        Steps::advance(1.0 / 60);
    }
}

void slide(Point from, Point to) {
    constexpr int STEPS = 12;
    Stage::get().touch(Touch::began, 0, from);
    // Twelve moves of a sixtieth of a second. From 0 to 120 they are 10 apart, and the last one
    // reaches `to` before the finger lifts.
    for (int i = 1; i <= STEPS; i++) {
        Stage::get().touch(Touch::moved, 0, {from.x + (to.x - from.x) * i / STEPS, from.y + (to.y - from.y) * i / STEPS});
        Steps::advance(1.0 / 60);
    }
    Stage::get().touch(Touch::ended, 0, to);
}

std::vector<Button*> allButtons() {
    std::vector<Button*> found;
    collectButtons(*Stage::get().gpu, found);
    return found;
}

std::vector<DisplayObject*> allLiveButtons() {
    std::vector<DisplayObject*> found;
    collectLiveButtons(*Stage::get().classic, found);
    collectLiveButtons(*Stage::get().gpu, found);
    return found;
}

// A Button wins over a live clip of the same name, even if the clip lies higher.
DisplayObject* findButton(std::string_view name) {
    for (auto* const button : allButtons()) {
        if (button->name == name || button->up->name == name) return button;
    }
    const auto live = allLiveButtons();
    const auto found = std::ranges::find(live, name, &DisplayObject::name);
    return found == live.end() ? nullptr : *found;
}

void press(std::string_view name) {
    auto* const button = findButton(name);
    if (!button) throw std::runtime_error(Text::join("no button ", name));
    tap(*button);
}

bool wait(const std::function<bool()>& isTime, double seconds) {
    // The condition is tested before any time passes, so it holds at once or is tried again every
    // tenth of a second.
    for (; !isTime(); seconds -= 0.1) {
        if (seconds <= 0) return false;
        Steps::advance(0.1);
    }
    return true;
}
