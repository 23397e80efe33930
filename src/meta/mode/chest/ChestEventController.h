#pragma once
#include "meta/mode/chest/ChestRewardUtil.h"
#include "meta/mode/live/EventEntryModel.h"

class ChestEventMapItemView;

// A live event: three chests stand on the road ahead, and whoever reaches one gets its powers and boosters. Chests count from 0 here.
class ChestEventController : public Owner {
public:
    static ChestEventController& getInstance() { return single<ChestEventController>(); }

    static inline bool isSwitchedOn = false;
    static bool canHaveEvent() { return isSwitchedOn; }

    // Both each time the map is set up: finds the event and the player's place in it; puts the chests on the map as soon as it can.
    void init();
    void show();

    // Whether a chest on the map stands at this level, and is still closed.
    bool hasChest(int level) const;
    // Gives the player what it holds, and shows that.
    void saveChestReward(int level);

    int getLevelById(int index) const;
    bool isLastChest() const { return !markers[0] && !markers[1]; }
    void refreshIndexByLevel(int level);
    void destroy();

private:
    void onArrival() { hasProgress = false; }
    void onProgress(const Value& reply);
    void saveProgress();
    void placeMarkers();
    int indexOf(int level) const;  // -1 where no chest stands
    bool isGranted(int index) const;
    std::string getClaimId(int index) const;

    Ref<EventEntryModel> entry;  // none until an event has begun
    bool hasProgress = false;
    int baseLevel = 0;  // the player's highest level when they met the event
    Value progress;     // {level: the base, id_0: the level of a chest that was granted, …}
    std::array<Ref<ChestEventMapItemView>, ChestRewardUtil::CHESTS> markers;
};
