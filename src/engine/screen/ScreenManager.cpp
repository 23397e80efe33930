#include "engine/screen/ScreenManager.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"

namespace {

// Takes every touch but those of the front layer: windows and lessons go on while the board stands still.
class Cover : public Quad {
public:
    Cover() : Quad(Stage::get().area, 0, 0) {}

    DisplayObject* hit(Point own) override {
        if (!touchable) return nullptr;
        touchable = false;
        auto* beneath = Stage::get().objectAt(own);
        touchable = true;
        for (auto* object = beneath; object; object = object->parent()) {
            if (object == GpuGlobal::FRONT) return beneath;
        }
        return this;
    }
};

}

ScreenManager& ScreenManager::getInstance() { return single<ScreenManager>(); }

void ScreenManager::init(Container& newRoot) {
    root = &newRoot;
    EventBroadcaster::addEventListener(ScreenEvent::TRANSITION_IN_COMPLETE, this, &ScreenManager::onTransitionIn);
    EventBroadcaster::addEventListener(ScreenEvent::TRANSITION_OUT_COMPLETE, this, &ScreenManager::onTransitionOut);
    EventBroadcaster::addEventListener(ScreenEvent::LOCK, this, &ScreenManager::lock);
    EventBroadcaster::addEventListener(ScreenEvent::UNLOCK, this, &ScreenManager::unlock);
}

AbstractScreen* ScreenManager::getScreenById(const std::string& id) const {
    const auto found = screens.find(id);
    return found == screens.end() ? nullptr : found->second.get();
}

void ScreenManager::changeTo(const std::string& id) {
    const auto found = screens.find(id);
    if (found == screens.end() || found->second == current) return;
    const auto screen = found->second;
    if (!current) {
        current = screen;
        return screen->show(*root);
    }
    next = screen;
    leaving = current;
    screen->show(*root);
    leaving->hide();
}

void ScreenManager::finishSwitch() {
    if (next) current = std::exchange(next, nullptr);
    if (const auto left = std::exchange(leaving, nullptr)) left->destroy();
}

void ScreenManager::onTransitionIn(const ScreenEvent& event) {
    if (next && next->id == event.id) current = std::exchange(next, nullptr);
}

void ScreenManager::onTransitionOut(const ScreenEvent& event) {
    if (leaving && leaving->id == event.id) std::exchange(leaving, nullptr)->destroy();
}

void ScreenManager::lock() {
    if (cover) return;
    cover = std::make_shared<Cover>();
    Stage::get().addChild(cover);
}

void ScreenManager::unlock() {
    if (const auto lifted = std::exchange(cover, nullptr)) lifted->destroy();
}
