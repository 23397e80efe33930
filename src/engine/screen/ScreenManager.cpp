/*
 * Switches between main screens and lays a cover over the game while it is locked. A switch begins
 * in changeTo() and ends when the screens report their transitions, or at once through
 * finishSwitch(). In between, `next` is the screen coming in and `leaving` the one going out,
 * while `last` waits beneath the current one.
 */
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

    // With `touchable` off the cover answers nothing, so the stage's search looks past it;
    // otherwise that search would come back here without end.
    DisplayObject* hit(Point own) override {
        if (!touchable) return nullptr;
        touchable = false;
        auto* beneath = Stage::get().objectAt(own);
        touchable = true;
        // Goes up from the touched object. A button in a window meets the front layer and gets its
        // touch; a piece of the board doesn't, and the cover takes it.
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
    EventBroadcaster::addEventListener(ScreenEvent::LOCK, this, &ScreenManager::onLock);
    EventBroadcaster::addEventListener(ScreenEvent::UNLOCK, this, &ScreenManager::onUnlock);
}

AbstractScreen* ScreenManager::getScreenById(const std::string& id) const {
    const auto found = screens.find(id);
    return found == screens.end() ? nullptr : found->second.get();
}

void ScreenManager::changeTo(const std::string& id, bool destroyCurrent, bool build) {
    finishSwitch();
    const auto found = screens.find(id);
    if (found == screens.end() || found->second == current) return;
    const auto screen = found->second;
    // Back to the screen beneath: with the game over the map, the map becomes current, `last`
    // empties and the game leaves. The map isn't built or shown again.
    if (screen == last) {
        leaving = std::exchange(current, std::exchange(last, nullptr));
        return leaving->hide();
    }
    if (const auto kept = std::exchange(last, nullptr)) kept->destroy();  // there is no way back to it
    if (current && destroyCurrent) {
        next = screen;
        leaving = current;
    } else {
        // The first screen comes this way too, whatever `destroyCurrent` says: it is current at
        // once and `last` stays empty.
        last = std::exchange(current, screen);
    }
    if (build) screen->build();
    screen->show(*root);
    if (leaving) leaving->hide();
}

void ScreenManager::finishSwitch() {
    // The new screen becomes current before the old one is destroyed, so `current` isn't left on a
    // screen that was taken down.
    if (next) current = std::exchange(next, nullptr);
    if (const auto left = std::exchange(leaving, nullptr)) left->destroy();
}

void ScreenManager::onTransitionIn(const ScreenEvent& event) {
    if (next && next->id == event.id) current = std::exchange(next, nullptr);
}

void ScreenManager::onTransitionOut(const ScreenEvent& event) {
    if (leaving && leaving->id == event.id) return std::exchange(leaving, nullptr)->destroy();
    // A screen that lay over another has left by itself, so the one beneath is current again.
    if (last && current->id == event.id) std::exchange(current, std::exchange(last, nullptr))->destroy();
}

void ScreenManager::onLock() {
    // Locks aren't counted: one UNLOCK lifts the cover after several LOCKs.
    if (lock) return;
    lock = std::make_shared<Cover>();
    auto& stage = Stage::get();
    stage.addChildAt(lock, size_t(stage.indexOf(*stage.classic)) + 1);  // the phone's own dialogs lie above the game
}

void ScreenManager::onUnlock() {
    if (const auto lifted = std::exchange(lock, nullptr)) lifted->destroy();
}
