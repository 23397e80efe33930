/*
 * Queues touches as they come in and tells them to listeners when `deliverTouches` is called. A
 * finger's chain of objects is fixed when it comes down, and its later touches go to that chain
 * wherever it moves; hovering looks up a new chain each time. A quick second tap near the first is
 * held back when the surroundings of what the first one hit no longer lie under it.
 */
#include "runtime/display/Stage.h"

#include "runtime/time/Steps.h"

namespace {
constexpr double HASTE = 600;  // milliseconds
constexpr Point OUTSIDE{-1, -1};

double distance(Point one, Point other) { return std::hypot(one.x - other.x, one.y - other.y); }
}

Stage& Stage::get() { return single<Stage>(); }

Stage::Stage() : gpu(make<Container>()), classic(make<Container>()) {
    addChild(gpu);
    addChild(classic);
    Steps::deliverTouches = [this] { deliver(); };
}

void Stage::touch(Touch::Phase phase, int finger, Point point) { waiting.push_back({phase, finger, point, nullptr}); }

DisplayObject* Stage::hit(Point own) {
    auto* found = Container::hit(own);
    // Never null, so a chain has at least the stage in it and `front` can be used without a test.
    return found ? found : this;
}

DisplayObject* Stage::objectAt(Point point) { return hit(point); }

Stage::Chain Stage::chainAt(Point point) {
    Chain chain;
    for (auto* object = objectAt(point); object; object = object->parent()) chain.push_back(refTo(object));
    return chain;
}

void Stage::tell(const Chain& chain, const Touch& touch) {
    for (const auto& object : chain) object->onTouch.call(touch);
}

void Stage::deliver() {
    // The queue is emptied first: touches that a listener adds wait for the next delivery.
    for (const Touch& touch : std::exchange(waiting, {})) touch.phase == Touch::hover ? hover(touch) : follow(touch);
}

void Stage::hover(Touch touch) {
    const auto chain = chainAt(touch.point);
    Chain gone;
    std::copy_if(hovered.begin(), hovered.end(), std::back_inserter(gone),
                 [&](auto& object) { return std::find(chain.begin(), chain.end(), object) == chain.end(); });
    hovered = chain;
    touch.target = chain.front().get();
    if (!gone.empty()) tell(gone, {Touch::left, touch.finger, touch.point, gone.front().get()});
    tell(chain, touch);
}

void Stage::follow(Touch touch) {
    if (touch.phase == Touch::began) {
        // An earlier entry whose end never arrived would otherwise be found first below.
        std::erase_if(fingers, [&](auto& known) { return known.number == touch.finger; });
        fingers.push_back({touch.finger, touch.point, chainAt(touch.point)});
        fingers.back().isHeldBack = isMeantForAnother(fingers.back());
    }
    const auto known = std::ranges::find(fingers, touch.finger, &Finger::number);
    if (known == fingers.end()) return;
    const bool wasTap = known->isTap;
    // Once false it stays false, even if the finger slides back. On an area 1200 wide the limit is
    // 20 pixels.
    known->isTap &= distance(known->start, touch.point) <= tapSlack();
    const Finger finger = *known;
    if (touch.phase == Touch::ended) fingers.erase(known);
    if (finger.isHeldBack && finger.isTap) return;

    touch.target = finger.chain.front().get();
    // Now it is a swipe, so the listeners first get the beginning that was kept from them.
    if (finger.isHeldBack && wasTap) tell(finger.chain, {Touch::began, touch.finger, finger.start, touch.target});
    // A tap that has slipped is none for a list, but still one for a button.
    if (touch.phase == Touch::ended && isSamePlace(finger.start, touch.point)) {
        if (finger.isHeldBack) {
            touch.point = OUTSIDE;
        } else {
            remember(finger);
        }
    }
    tell(finger.chain, touch);
}

bool Stage::isSamePlace(Point one, Point other) const { return distance(one, other) < area.width / 12; }

void Stage::remember(const Finger& tap) {
    std::erase_if(taps, [](auto& earlier) { return Steps::now() - earlier.time >= HASTE; });
    const auto listener = std::ranges::find_if(tap.chain, [](auto& object) { return !object->onTouch.empty(); });
    // The stage has nothing above it, so a tap that only the stage listens to is not remembered.
    if (listener == tap.chain.end() || std::next(listener) == tap.chain.end()) return;
    taps.push_back({*std::next(listener), tap.start, Steps::now()});
}

// The second tap of a hasty finger is meant for what the first one hit, and not for what has come to lie there since.
bool Stage::isMeantForAnother(const Finger& finger) const {
    // A parent that is gone locks to null, which is in no chain, so the tap is held back as well.
    return std::ranges::any_of(taps, [&](const Tap& tap) {
        return Steps::now() - tap.time < HASTE && isSamePlace(tap.place, finger.start) &&
               std::ranges::find(finger.chain, tap.surroundings.lock()) == finger.chain.end();
    });
}
