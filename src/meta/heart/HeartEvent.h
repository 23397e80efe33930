#pragma once
#include "engine/event/Event.h"

struct HeartEvent : Event {
    static constexpr std::string_view REQUEST_HEART_BUY_SCREEN = "onHeartRequestBuyScreen";  // opens the window that sells lives
    static constexpr std::string_view FRIEND_REQUEST_PERFORMED = "onHeartFriendRequestPerformed";
    // The lives window closes, and the player has bought some there, or not.
    static constexpr std::string_view HEART_MODAL_ACTIVITY_YES = "HEART_MODAL_ACTIVITY_YES";
    static constexpr std::string_view HEART_MODAL_ACTIVITY_NO = "HEART_MODAL_ACTIVITY_NO";

    using Event::Event;
};
