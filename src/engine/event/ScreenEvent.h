/*
 * An event about one screen, with types for its change, transitions and lock.
 */
#pragma once
#include <string>

#include "engine/event/BasicEvent.h"

struct ScreenEvent : BasicEvent {
    static constexpr std::string_view CHANGE_SCREEN = "onChangeScreen";
    static constexpr std::string_view TRANSITION_IN_COMPLETE = "onTransitionInComplete";
    static constexpr std::string_view TRANSITION_OUT_COMPLETE = "onTransitionOutComplete";
    static constexpr std::string_view LOCK = "onScreenLock";
    static constexpr std::string_view UNLOCK = "onScreenUnlock";

    // The id is copied, but the type stays a view, so its text must outlive the event, as the
    // constants do.
    explicit ScreenEvent(std::string_view type, std::string_view id = "") : BasicEvent(type), id(id) {}

    std::string id;  // of the screen it is about
};
