#pragma once
#include <algorithm>
#include <string>

#include "data/LevelData.h"
#include "data/States.h"
#include "runtime/core/Owner.h"

struct MapModel {
    std::string currentSectionID = States::getData(States::MAP_CURRENT_SECTION_ID).toText();  // where the player is

    // From {current_section_id}; the first without one, and never beyond the last.
    void deserialize(const Value& map) {
        currentSectionID = std::to_string(std::clamp(map["current_section_id"].toInt(1), 1, LevelData::MAX_SECTION));
    }
};

// The map of all levels.
class MapController : public Owner {
public:
    static MapController& getInstance() { return single<MapController>(); }

    MapModel model;
    void setData(const Value& map) { model.deserialize(map); }
};
