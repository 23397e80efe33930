/*
 * Carries the ids of friends to invite to InviteController, which listens for both types and reads
 * the one field that belongs to each.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/event/Event.h"

// The player wants to invite friends who don't play.
struct InviteEvent : Event {
    static constexpr std::string_view SEND_INVITE = "onSendInvite";           // `facebookIdTo`
    static constexpr std::string_view SEND_INVITE_LIST = "onSendInviteList";  // `facebookIdsList`

    // A list event is given an empty `facebookIdTo`; an event for one friend can leave out the
    // list.
    InviteEvent(std::string_view type, std::string facebookIdTo, std::vector<std::string> facebookIdsList = {})
        : Event(type), facebookIdTo(std::move(facebookIdTo)), facebookIdsList(std::move(facebookIdsList)) {}

    std::string facebookIdTo;
    std::vector<std::string> facebookIdsList;
};
