#pragma once
#include "runtime/value/Value.h"

struct RewardEvent;

// Shows rewards and hands them over. The server gives each only once: until the player has it, it waits on the device, over restarts too.
class RewardsController : public Owner {
public:
    static RewardsController& getInstance() { return single<RewardsController>(); }

    void init();

private:
    // Those of whoever plays now, one after the other as soon as the map is free.
    void offerWaiting();
    void onRewardCreate(const RewardEvent& event);
    void showNext();
    void collect(const Value& reward);
};
