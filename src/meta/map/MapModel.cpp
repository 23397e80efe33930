/*
 * Takes the current section out of a map value, forces it into range and keeps it on the device
 * for guests.
 */
#include "meta/map/MapModel.h"

#include <algorithm>

#include "base/config/LevelData.h"
#include "base/net/GlobalDebugData.h"
#include "base/player/UserDataController.h"

void MapModel::deserialize(const Value& map) {
    const auto& section = map["current_section_id"];
    if (section.isNull()) GlobalDebugData::logForTestUsers(map.isNull() ? "Data error: no map" : "Data error: no section id in the map");
    // A missing id reads as 1, 0 becomes 1, and MAX_SECTION + 1 becomes MAX_SECTION.
    currentSectionID = std::to_string(std::clamp(section.toInt(1), 1, LevelData::MAX_SECTION));
    store();
}

void MapModel::store() const {
    const bool isKnown = States::getData(States::MAP_CURRENT_SECTION_ID).toText() == currentSectionID;
    if (UserDataController::getInstance().model.isGuest() && !isKnown) States::setData(States::MAP_CURRENT_SECTION_ID, currentSectionID);
}
