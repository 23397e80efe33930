#pragma once
#include <string>

#include "data/States.h"
#include "runtime/core/Owner.h"

struct MapModel {
    std::string currentSectionID = States::getData(States::MAP_CURRENT_SECTION_ID).toText();  // where the player is
};

// The map of all levels.
class MapController : public Owner {
public:
    static MapController& getInstance() { return single<MapController>(); }

    MapModel model;
};
