#pragma once
#include <array>
#include <string>

// What the store and those who open it have to tell each other. Nothing of it outlasts a run.
struct StoreData {
    // The spending that gold is wanted for.
    static inline std::string transactionType;    // of Transaction; empty while there is none
    static inline std::string transactionReason;  // its context: "_500_level_37"
    static inline std::string transactionOrigin;  // of the first one in this run
    static inline int heartsValue = 0;            // lives

    static inline std::string parameters;  // the packages, as TransactionOptionsModel lists them

    // Which window opens next, in place of the gold; and which one comes back when that has closed.
    static inline bool IS_STARTER_PACK = false, IS_DEAL = false, IS_POWER = false, IS_BOOSTER = false, IS_PROMOTION = false;
    static inline bool REOPEN_DEAL = false, REOPEN_POWER = false;  // of closed entries: nobody sets them
    static inline bool IS_50_OFF = false;                          // every package holds half as much again
    static constexpr int getPromotionGold(int gold) { return gold * 3 / 2; }

    // Offers that open by themselves do so once.
    static inline bool openStarterPack = false, openMondayPromotion = false, openDailyDeal = false;

    // Three of a kind, in gold bars: hint, shuffle, wand, hammer; moves, time, green tiles, blue tiles, bombs.
    static constexpr std::array VALUES = {890, 790, 1290, 990, 990, 990, 1190, 1890, 1990};
    static constexpr std::array VALUES_OLD = {1200, 1050, 1800, 1350, 1350, 1350, 1500, 2400, 2700};
    static inline int currentPower = 0;  // which of them is offered; never read
    static inline std::string goalType, boosterName;

    // Of the pack that is being bought: the player's highest level, and the names of its items.
    static inline int maxLevel = 0;
    static inline std::string STARTER_PACK_POWER_01, STARTER_PACK_POWER_02, STARTER_PACK_POWER_03;
};
