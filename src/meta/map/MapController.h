#pragma once
#include "base/config/LevelData.h"
#include "engine/screen/IMainScreen.h"
#include "meta/map/MapModel.h"

class MobileMapScreen;
struct LevelDetailEvent;

// The map of all levels, and what happens when the player comes to it.
class MapController : public IMainScreen {
public:
    static MapController& getInstance() { return single<MapController>(); }

    MapModel model;
    void setData(const Value& map) { model.deserialize(map); }

    MobileMapScreen* screen = nullptr;  // while it is shown

    void init(Container& root, AbstractScreen& screen) override;
    void hide() override;
    // Begins anew, with the progress that the player has by now.
    void reset();

    Ref<Owner> visit;  // ends when the player leaves, and with it all that was still to happen on the map

private:
    void onArrival();
    void enter();
    void offerDailyPrize();
    void createDaily();
    void offerFriends();
    void onShowDetail(const LevelDetailEvent& event);
};
