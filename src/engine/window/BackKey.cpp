/*
 * Keeps a list of callbacks and a list of covering views in one object that listens for the back
 * key. A press calls the last callback that isn't empty, unless a cover is on the stage.
 */
#include "engine/window/BackKey.h"

#include <vector>

#include "engine/event/EventBroadcaster.h"
#include "engine/event/MobileButtonEvent.h"
#include "runtime/display/DisplayObject.h"

namespace {

struct Bound : Owner {
    std::vector<Callback> answers;
    std::vector<std::weak_ptr<DisplayObject>> covers;

    void build() { EventBroadcaster::addEventListener(MobileButtonEvent::BACK, this, &Bound::onBack); }
    bool isCovered() {
        // Drops covers that are gone or off the stage. So a view has to be on the stage by the
        // next check, or it is forgotten for good.
        std::erase_if(covers, [](auto& cover) { return cover.expired() || !cover.lock()->stage(); });
        return !covers.empty();
    }
    void onBack() {
        if (isCovered()) return;
        std::erase_if(answers, [](auto& answer) { return !answer; });
        if (answers.empty()) return;
        // Called through a copy, because the callback may unbind itself and so change the list.
        const auto last = answers.back();
        last();
    }
};

Bound& bound() {
    // Never deleted, so it is still there while static objects are destroyed at exit.
    static const auto* const one = new Ref<Bound>(make<Bound>());
    return **one;
}

}

void BackKey::bind(const Callback& answer) {
    // Binding a known callback again moves it to the end instead of listing it twice.
    unbind(answer);
    bound().answers.push_back(answer);
}

void BackKey::cover(const Ref<DisplayObject>& view) { bound().covers.push_back(view); }

bool BackKey::isBound() {
    const auto& answers = bound().answers;
    return bound().isCovered() || std::any_of(answers.begin(), answers.end(), [](auto& answer) { return bool(answer); });
}

void BackKey::unbind(const Callback& answer) {
    std::erase_if(bound().answers, [&](auto& known) { return known == answer; });
}
