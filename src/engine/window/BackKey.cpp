#include "engine/window/BackKey.h"

#include <vector>

#include "engine/event/EventBroadcaster.h"
#include "engine/event/MobileButtonEvent.h"

namespace {

struct Bound : Owner {
    std::vector<Callback> answers;

    void build() { EventBroadcaster::addEventListener(MobileButtonEvent::BACK, this, &Bound::onBack); }
    void onBack() {
        std::erase_if(answers, [](auto& answer) { return !answer; });
        if (answers.empty()) return;
        const auto last = answers.back();
        last();
    }
};

Bound& bound() {
    static const auto* const one = new Ref<Bound>(make<Bound>());
    return **one;
}

}

void BackKey::bind(const Callback& answer) {
    unbind(answer);
    bound().answers.push_back(answer);
}

bool BackKey::isBound() {
    const auto& answers = bound().answers;
    return std::any_of(answers.begin(), answers.end(), [](auto& answer) { return bool(answer); });
}

void BackKey::unbind(const Callback& answer) {
    std::erase_if(bound().answers, [&](auto& known) { return known == answer; });
}
