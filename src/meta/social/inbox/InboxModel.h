#pragma once
#include <vector>

#include "meta/social/inbox/InboxEntryModel.h"
#include "runtime/core/Owner.h"

// Lives and requests from friends, in the order in which the server has listed them. What the player has dealt with leaves the list.
class InboxModel : public Owner {
public:
    static constexpr size_t PASS_SIZE = 50;  // entries that one call tells the server of

    std::vector<InboxEntryModel> vEntries;
    std::string userName;  // the player's first name

    void addEntry(InboxEntryModel entry) { vEntries.push_back(std::move(entry)); }
    void removeEntryByRequestID(const std::string& requestID);

    int getUnreadEntries() const;
    bool hasUnreadedEntries() const { return getUnreadEntries() > 0; }
    bool hasUnreadUnlocksOrCrossPromotion() const;

    // Takes the first PASS_SIZE entries and credits their lives. Each of their senders gets one answer: a life for a wish at once, thanks
    // when the server has heard of it. The player may cancel that: a friend's wish stays in the inbox until a life has gone.
    void acceptAll();
};
