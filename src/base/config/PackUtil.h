#pragma once
#include "runtime/time/LocalTime.h"

// The large packs of the store. They hold more gold, the longer a paying player has bought nothing.
struct PackUtil {
    static constexpr int GOLD_FROM_STORE[] = {3150, 6480};  // super pack, champions pack

    // What is on offer in this run.
    static inline bool isChampionsPack = false, isSuperPack = false, isValentines = false, isSale = false;
    static inline std::string event;  // the name of the sale: "spring"

    static inline int daysWithoutSpend = 1;

    static bool isSpring() { return event == "spring"; }
    static bool isSeasonal() { return isSpring() || isValentines; }

    // A pack has been granted, or another player has come. A season goes on.
    static void endOffer() {
        daysWithoutSpend = 0;
        isChampionsPack = false;
        isSuperPack = false;
    }

    // A tenth more after 7 days, and again after 14, 28 … 448.
    static int getGoldAmount(int gold) {
        for (int i = 0; i < 7 && daysWithoutSpend > 7 << i; i++) gold = gold * 11 / 10;
        return gold;
    }

    // Seconds until an offer ends, at midnight.
    static int getRemainingTime() {
        const auto now = LocalTime::now();
        return 86400 - (now.hours * 3600 + now.minutes * 60 + now.seconds);
    }
};
