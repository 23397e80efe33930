#include "runtime/display/Stage.h"

#include "runtime/time/Steps.h"

Stage& Stage::get() { return single<Stage>(); }

Stage::Stage() : gpu(make<Container>()), classic(make<Container>()) {
    addChild(gpu);
    addChild(classic);
    Steps::deliverTouches = [this] { deliver(); };
}

void Stage::touch(Touch::Phase phase, int finger, Point point) { waiting.push_back({phase, finger, point, nullptr}); }

DisplayObject* Stage::hit(Point own) {
    auto* found = Container::hit(own);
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
    for (Touch touch : std::exchange(waiting, {})) {
        auto finger = std::find_if(fingers.begin(), fingers.end(), [&](auto& known) { return known.number == touch.finger; });
        if (touch.phase == Touch::hover) {
            const auto chain = chainAt(touch.point);
            Chain gone;
            std::copy_if(hovered.begin(), hovered.end(), std::back_inserter(gone),
                         [&](auto& object) { return std::find(chain.begin(), chain.end(), object) == chain.end(); });
            hovered = chain;
            touch.target = chain.front().get();
            if (!gone.empty()) tell(gone, {Touch::left, touch.finger, touch.point, gone.front().get()});
            tell(chain, touch);
            continue;
        }
        if (touch.phase == Touch::began) {
            if (finger != fingers.end()) fingers.erase(finger);
            fingers.push_back({touch.finger, chainAt(touch.point)});
            finger = fingers.end() - 1;
        }
        if (finger == fingers.end()) continue;
        const auto chain = finger->chain;
        if (touch.phase == Touch::ended) fingers.erase(finger);
        touch.target = chain.front().get();
        tell(chain, touch);
    }
}
