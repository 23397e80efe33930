/*
 * Keeps one CallList for each event type and hands a broadcast to the list of its type, if there
 * is one.
 */
#include "engine/event/EventBroadcaster.h"

#include "engine/event/BasicEvent.h"

void EventBroadcaster::init(const Ref<Owner>& from) {
    if (!isReady) source = from;
    isReady = true;
}

bool EventBroadcaster::add(std::string_view type, Listener listener) {
    // Settles the source: once somebody listens, a later init() changes nothing.
    init();
    listeners[std::string(type)].add(std::move(listener));
    return true;
}

bool EventBroadcaster::remove(std::string_view type, const Listener& listener) {
    const auto found = listeners.find(type);
    return found != listeners.end() && found->second.remove(listener);
}

void EventBroadcaster::broadcastEvent(const Event& event) {
    // Comes before the listeners, so they find the target filled in.
    if (const auto* basic = dynamic_cast<const BasicEvent*>(&event); basic && !basic->target) basic->target = source;
    const auto found = listeners.find(event.type);
    if (found != listeners.end()) found->second.call(event);
}
