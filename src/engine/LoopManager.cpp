/*
 * Hooks into the runtime's steps and passes every nth one on to the groups that aren't paused.
 */
#include "engine/LoopManager.h"

#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/LoopManagerEvent.h"
#include "runtime/time/Steps.h"

LoopManager& LoopManager::getInstance() { return single<LoopManager>(); }

void LoopManager::start() {
    if (isRunning) return;
    isRunning = true;
    run();
    EventBroadcaster::broadcastEvent(LoopManagerEvent(LoopManagerEvent::START));
}

void LoopManager::stop() {
    if (!isRunning) return;
    isRunning = false;
    Steps::onFrame.remove({this, &LoopManager::onFrame});
    EventBroadcaster::broadcastEvent(LoopManagerEvent(LoopManagerEvent::STOP));
}

void LoopManager::run() { Steps::onFrame.add({this, &LoopManager::onFrame}); }

void LoopManager::onFrame() {
    // Counts steps until they fill a frame. At 30 frames a second and steps of 1/60 s, the first
    // gives 0.5 and returns, the second gives 1 and calls the members.
    if (++stepsSinceFrame * Settings::FPS * Settings::TIME_STEP < 1) return;
    stepsSinceFrame = 0;
    for (auto& [name, group] : groups) {
        if (!group.isPaused) group.members.call();
    }
}
