#pragma once
#include <optional>

#include "meta/mode/versus/VersusItemModel.h"

// The player's friend challenges, in the server's three lists.
class VersusModel {
public:
    using Challenges = std::vector<VersusItemModel>;

    Challenges vPending;   // the player's turn
    Challenges vWaiting;   // the friend's turn
    Challenges vComplete;  // decided
    int count = 0;         // of all three, when they were read

    // Replaces the lists. Where one of the three is missing, all stay empty.
    void deserialize(const Value& lists);
    void destroy() { *this = {}; }

    Challenges getAll() const;  // list after list
    std::optional<VersusItemModel> getChallenge(std::string_view id) const;
    // With this friend; decided ones count too.
    bool hasActiveChallenge(std::string_view facebookId) const;

    void addChallenge(const Value& record) { vWaiting.emplace_back(record); }
    void completeChallenge(const Value& record);
};
