#pragma once
#include <optional>
#include <string>
#include <vector>

#include "runtime/value/Value.h"

// A life, or a request, that went from one friend to another.
struct FriendGiftModel {
    std::string type;        // of Gift
    std::string requestID;   // the server's
    std::string friendName;  // who sent it
    std::optional<Date> date;
    std::string facebookID;  // the friend it came from or went to
    std::string levelid;
};

// Gifts in the order of their arrival.
class FriendGiftsModel {
public:
    std::vector<FriendGiftModel> vGifts;

    // As the server lists them with a friend. They count as sent when the player's session began.
    void deserialize(const Value& list);
    void addGiftEntry(FriendGiftModel gift) { vGifts.push_back(std::move(gift)); }

    // With a date, only those of that very second.
    int getGiftsAmountByType(std::string_view type, std::optional<Date> date = {}) const;
};
