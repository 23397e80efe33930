#pragma once
#include <optional>

#include "meta/mode/live/EventModel.h"

// Keeps the list of the server's timed events. Each kind of event looks itself up here.
class EventController : public Owner {
public:
    static EventController& getInstance() { return single<EventController>(); }

    std::optional<EventModel> model;  // none before init

    // Asks for the list, and then for the player's progress.
    void init();
    Ref<EventEntryModel> getEventByType(std::string_view type) const { return model ? model->getEventByType(type) : nullptr; }

private:
    void onEvents(const Value& reply);
};
