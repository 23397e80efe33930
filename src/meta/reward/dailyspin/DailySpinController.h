#pragma once
#include <vector>

#include "meta/reward/dailyspin/DailySpinPrize.h"
#include "runtime/core/Owner.h"

// The lucky wheel, which takes the place of the daily ladder in an experiment. The first spin of a run is free; wheel and prize window
// then take turns until the player closes the wheel.
class DailySpinController : public Owner {
public:
    static DailySpinController& getInstance() { return single<DailySpinController>(); }

    static constexpr int SPIN_COST = 500;       // gold bars
    static std::vector<DailySpinPrize> prizes;  // clockwise
    int spinCount = 0;                          // in this run

    bool isDue() const;  // the last free spin was more than a day ago
    void init();         // opens the wheel

    bool isFree() const { return spinCount < 1; }
    // Takes the price, draws the prize and writes it down as owed. The result is its place in `prizes`.
    int spin();
    void collect();

    static int draw();

private:
    void onSpinEnd(const DailySpinPrize& prize);
    void onRewardEnd();
};
