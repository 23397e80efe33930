#pragma once
#include "engine/storage/States.h"

// Where on the map the player is.
struct MapModel {
    std::string currentSectionID = States::getData(States::MAP_CURRENT_SECTION_ID).toText();

    // From {current_section_id}; the first without one, and never beyond the last.
    void deserialize(const Value& map);
    // On the device, for a guest; the server knows where the others are.
    void store() const;
};
