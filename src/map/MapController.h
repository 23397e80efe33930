#pragma once
#include <algorithm>
#include <string>

#include "data/LevelData.h"
#include "data/States.h"
#include "engine/screen/IMainScreen.h"

class MobileMapScreen;
struct LevelDetailEvent;

struct MapModel {
    std::string currentSectionID = States::getData(States::MAP_CURRENT_SECTION_ID).toText();  // where the player is

    // From {current_section_id}; the first without one, and never beyond the last.
    void deserialize(const Value& map) {
        currentSectionID = std::to_string(std::clamp(map["current_section_id"].toInt(1), 1, LevelData::MAX_SECTION));
    }
};

// The map of all levels, and what happens when the player comes to it.
class MapController : public IMainScreen {
public:
    static MapController& getInstance() { return single<MapController>(); }

    MapModel model;
    void setData(const Value& map) { model.deserialize(map); }

    MobileMapScreen* screen = nullptr;  // while it is shown

    void init(Container& root, AbstractScreen& screen) override;
    void hide() override;
    // Another player's map.
    void reset();

private:
    void onShowDetail(const LevelDetailEvent& event);
};
