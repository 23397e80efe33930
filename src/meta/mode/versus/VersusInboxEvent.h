/*
 * Tells listeners about the inbox; its controller broadcasts INBOX_CLOSED on every hide, even
 * without an open window.
 */
#pragma once
#include <string>

#include "engine/event/Event.h"

struct VersusInboxEvent : Event {
    static constexpr std::string_view REMOVE_ENTRY = "onVersusRemoveInboxEntry";
    static constexpr std::string_view INBOX_CLOSED = "onVersusInboxClosed";

    using Event::Event;

    std::string giftType, facebookIdTo, requestID;
};
