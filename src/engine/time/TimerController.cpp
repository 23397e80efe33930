/*
 * Keeps countdowns in a map by name, starts each as it is added and ends it before it is erased.
 */
#include "engine/time/TimerController.h"

TimerController& TimerController::getInstance() { return single<TimerController>(); }

void TimerController::addTimer(const std::string& name, int min, int max, int current, int inc) {
    // This second reference keeps the timer alive if a listener destroys it during the first tick,
    // which build sends at once.
    const auto timer = timers[name] = std::make_shared<TimerObject>(name, min, max, current, inc);
    timer->build();
}

void TimerController::destroyTimer(const std::string& name) {
    const auto found = timers.find(name);
    if (found == timers.end()) return;
    found->second->destroy();
    timers.erase(found);
}
