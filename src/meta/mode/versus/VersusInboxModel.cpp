/*
 * Stores each entry as two separate copies, so marking one as checked leaves the other unchanged.
 */
#include "meta/mode/versus/VersusInboxModel.h"

#include <algorithm>

void VersusInboxModel::addEntry(const VersusInboxEntryModel& entry) {
    vEntries.push_back(entry);
    dEntriesByType[entry.entryType].push_back(entry);
}

// An empty inbox has nothing unread, since all_of holds for an empty list.
bool VersusInboxModel::hasUnreadedEntries() const { return !std::ranges::all_of(vEntries, &VersusInboxEntryModel::checked); }
