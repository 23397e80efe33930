#pragma once
#include <string>
#include <vector>

#include "engine/event/Event.h"

// The player wants to send a life, to ask for one, or has taken one.
struct GiftEvent : Event {
    static constexpr std::string_view REQUEST = "onGiftRequest";                // asks friends for a life
    static constexpr std::string_view RETURN_REQUEST = "onAttendRequest";       // answers a friend who asked
    static constexpr std::string_view SEND_GIFT = "onSendGift";                 // takes a life, and says thanks
    static constexpr std::string_view SEND_GIFT_LIST = "onSendGiftList";        // to several friends
    static constexpr std::string_view HEART_GIFT_SENT = "onHeartGiftSent";      // this friend has had one
    static constexpr std::string_view HEART_GIFT_UNSENT = "onHeartGiftUnsent";  // has not, after all
    static constexpr std::string_view REMOVE_GIFT_ENTRY = "onRemoveGiftEntry";  // an entry of the inbox is done with

    GiftEvent(std::string_view type, std::string_view giftType, int amount = 1, std::string facebookIdTo = "", std::string giftID = "",
              std::vector<std::string> facebookIdsList = {}, std::string friendName = "")
        : Event(type),
          amount(amount),
          giftType(giftType),
          giftID(std::move(giftID)),
          facebookIdTo(std::move(facebookIdTo)),
          friendName(std::move(friendName)),
          facebookIdsList(std::move(facebookIdsList)) {}

    int amount;
    std::string giftType;  // of Gift
    std::string giftID;    // the server's, of an entry in the inbox
    std::string facebookIdTo, friendName;
    std::vector<std::string> facebookIdsList;
};
