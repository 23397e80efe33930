/*
 * Tells listeners that an entry was dealt with, naming its gift, sender and request, or that the
 * window has closed, in which case those three texts stay empty.
 */
#pragma once
#include <string>

#include "engine/event/Event.h"

struct InboxEvent : Event {
    static constexpr std::string_view REMOVE_ENTRY = "onRemoveInboxEntry";  // the player has dealt with it
    static constexpr std::string_view INBOX_CLOSED = "onInboxClosed";

    explicit InboxEvent(std::string_view type, std::string giftType = "", std::string facebookIdTo = "", std::string requestID = "")
        : Event(type), giftType(std::move(giftType)), facebookIdTo(std::move(facebookIdTo)), requestID(std::move(requestID)) {}

    std::string giftType, facebookIdTo, requestID;
};
