#pragma once
#include "engine/storage/States.h"

// Where on the map the player is.
struct MapModel {
    std::string currentSectionID = States::getData(States::MAP_CURRENT_SECTION_ID).toText();
    int wonLevel = 0;  // of the road, since the map was last shown; 0 for none

    // From {current_section_id}; the first without one, and never beyond the last.
    void deserialize(const Value& map);
    // On the device, for a guest; the server knows where the others are.
    void store() const;
};
