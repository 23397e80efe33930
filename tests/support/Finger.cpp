/*
 * Acts as the player's finger: it finds a button by name on the stage, touches its middle and lets
 * run time pass so that the game can respond.
 */
#include "tests/support/Finger.h"

#include "runtime/core/Text.h"
#include "runtime/display/Button.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

// Searches depth first from the last child to the first, so of several matches the one latest in
// the list wins. An invisible child is skipped with all it contains.
DisplayObject* findButtonIn(Container& inside, std::string_view name) {
    const auto& children = inside.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->visible) continue;
        if (const auto* const button = dynamic_cast<Button*>(child->get())) {
            if (button->name == name || button->up->name == name) return child->get();
        }
        auto* const container = dynamic_cast<Container*>(child->get());
        if (auto* const found = container ? findButtonIn(*container, name) : nullptr) return found;
    }
    return nullptr;
}

}

Point middleOf(const DisplayObject& object) {
    const Rect own = object.contents();
    return object.toGlobal({own.x + own.width / 2, own.y + own.height / 2});
}

void tap(const DisplayObject& object) {
    const Point middle = middleOf(object);
    for (const auto phase : {Touch::began, Touch::ended}) {
        Stage::get().touch(phase, 0, middle);
        // A step after each phase lets the game handle the touch before the finger lifts.
        Steps::advance(1.0 / 60);
    }
}

DisplayObject* findButton(std::string_view name) { return findButtonIn(*Stage::get().gpu, name); }

void press(std::string_view name) {
    auto* const button = findButton(name);
    if (!button) throw std::runtime_error(Text::join("no button ", name));
    tap(*button);
}

// Asks before it looks at the time left, so with 0 seconds it still asks once, without advancing.
bool wait(const std::function<bool()>& isTime, double seconds) {
    for (; !isTime(); seconds -= 0.1) {
        if (seconds <= 0) return false;
        Steps::advance(0.1);
    }
    return true;
}
