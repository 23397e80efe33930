#pragma once
#include "meta/mode/live/EventEntryModel.h"

// The live events, in the order in which the server has named them.
class EventModel {
public:
    // Adds the reply's "events" to those that are there.
    void deserialize(const Value& reply);
    // Hands each event its part of the reply's "progress".
    void deserializeProgress(const Value& reply);

    // The first one, also when it can't start yet; none when there is no such event.
    Ref<EventEntryModel> getEventById(std::string_view id) const { return find(&EventEntryModel::id, id); }
    Ref<EventEntryModel> getEventByType(std::string_view type) const { return find(&EventEntryModel::type, type); }

private:
    Ref<EventEntryModel> find(std::string EventEntryModel::*field, std::string_view value) const;

    std::vector<Ref<EventEntryModel>> entries;
};
