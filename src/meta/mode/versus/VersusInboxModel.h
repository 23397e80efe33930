#pragma once
#include <map>
#include <vector>

#include "meta/mode/versus/VersusInboxEntryModel.h"

// The entries of the inbox of friend challenges.
struct VersusInboxModel {
    using Entries = std::vector<VersusInboxEntryModel>;

    void addEntry(const VersusInboxEntryModel& entry);
    bool hasUnreadedEntries() const;

    Entries vEntries;
    std::map<std::string, Entries> dEntriesByType;
};
