#pragma once
#include <map>
#include <stdexcept>

#include "engine/event/Event.h"
#include "runtime/core/CallList.h"
#include "runtime/core/Log.h"

// The bus: anybody tells all others what happened, by the event's type. Everybody who listens is called at once, in the order of joining.
//
//     EventBroadcaster::addEventListener(ScreenEvent::LOCK, this, &LevelQuitView::onScreenLock);
//     EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
//
// The listener's method takes the event, by its own class, and after it the arguments that were given with the listener; or nothing at
// all. An event of another class passes it by. A listener that throws std::invalid_argument keeps no other from being called; anything
// else that it throws ends the broadcast.
class EventBroadcaster {
public:
    static constexpr int CONTEXT_ALL = -1;

    // Whom events without a target come from. Only the first call counts, and only before anybody listens.
    static void init(const Ref<Owner>& source = nullptr);

    // A method listens to a type once: the last arguments count.
    template <class T, class Class, class... Parameters, class... Bound>
    static bool addEventListener(std::string_view type, T* object, void (Class::*method)(Parameters...), const Bound&... bound) {
        const auto call = [object, method, bound...](const Event& event) {
            try {
                pass(event, object, method, bound...);
            } catch (const std::invalid_argument& error) {
                trace("[EVENT] ", event.type, ": ", error.what());
            }
        };
        return add(type, {refTo(object), method, call});
    }

    // False when it did not listen.
    template <class T, class Class, class... Parameters>
    static bool removeEventListener(std::string_view type, T* object, void (Class::*method)(Parameters...)) {
        return remove(type, {refTo(object), method, nullptr});
    }

    template <class T, class Class, class... Parameters>
    static bool isRegistered(std::string_view type, T* object, void (Class::*method)(Parameters...)) {
        const auto found = listeners.find(type);
        return found != listeners.end() && found->second.contains({refTo(object), method, nullptr});
    }

    static void broadcastEvent(const Event& event);

private:
    using Listener = CallbackWith<const Event&>;

    static bool add(std::string_view type, Listener listener);
    static bool remove(std::string_view type, const Listener& listener);

    template <class T, class Class>
    static void pass(const Event&, T* object, void (Class::*method)()) {
        (object->*method)();
    }
    template <class T, class Class, class Wanted, class... Parameters, class... Bound>
    static void pass(const Event& event, T* object, void (Class::*method)(const Wanted&, Parameters...), const Bound&... bound) {
        if (const auto* wanted = dynamic_cast<const Wanted*>(&event)) (object->*method)(*wanted, bound...);
    }

    static inline auto& listeners = *new std::map<std::string, CallList<const Event&>, std::less<>>();  // never freed
    static inline Ref<Owner> source;
    static inline bool isReady = false;
};
