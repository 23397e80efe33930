/*
 * Holds the announced events and hands saved progress to the entry with the same id.
 */
#include "meta/mode/live/EventModel.h"

#include <algorithm>

void EventModel::deserialize(const Value& reply) {
    for (const auto& record : reply["events"].list()) entries.emplace_back(make<EventEntryModel>())->deserialize(record);
}

void EventModel::deserializeProgress(const Value& reply) {
    for (const auto& saved : reply["progress"].list()) {
        // Progress of an event that isn't in the list is dropped.
        if (const auto entry = getEventById(saved["event_id"].toText())) entry->addProgress(saved["progress"]);
    }
}

// The text field to compare is passed in, so one search serves several. The first match wins.
Ref<EventEntryModel> EventModel::find(std::string EventEntryModel::*field, std::string_view value) const {
    const auto found = std::ranges::find(entries, value, field);
    return found == entries.end() ? nullptr : *found;
}
