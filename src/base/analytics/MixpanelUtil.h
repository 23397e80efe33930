#pragma once
#include <optional>
#include <string>

#include "runtime/value/Value.h"

// A level, as far as the product analytics tell of it.
struct TrackedLevel {
    struct Goal {
        std::string type;
        int current = 0, amount = 0;
    };
    int number = 0, maxStars = 0, maxPoints = 0, wordSize = 0;
    std::vector<Goal> goals;
};

// Sorts what gold and money are spent on into the few names that the product analytics know.
struct MixpanelUtil {
    static constexpr std::string_view PURCHASE = "store", CONTINUE = "continue", BEFORE_CONTINUE = "before_continue", HEARTS = "hearts",
                                      UNLOCK = "unlock", PROMOTION = "promotion", DAILY_REWARD = "daily_reward";

    // The level flow keeps these up to date.
    static inline std::optional<int> level;  // the number of the one that was chosen last
    static inline int continues = 0;         // how often moves were bought in it

    // Names of the level's first two goals: "chars", "vowel", "words_5".
    static Value::List getGoalTypeArray(const TrackedLevel& level);

    static bool isPower(std::string_view id);
    static bool isBooster(std::string_view id);
    static std::string getPowerName(std::string_view id);  // "wand" for "magic_piece"; other ids stay

    // What kind of thing a reason is: "store", "power", "deal" …; the reason itself when it is none of them.
    static std::string getTypeByReason(std::string_view reason);
    // The rest of the reason: "suffle" of "power_suffle".
    static std::string getNameByReason(std::string_view reason);
    // "continue_2" for the second continue of a level; other types stay.
    static std::string getNameByType(std::string_view type, bool purchase = false);
    static std::string getPurchaseReasonName(std::string_view reason);

    // "power_promotion_power_hammer" is the promotion "promotion_hammer", any other one has its amount: "promotion_890".
    static std::string getPromotionName(std::string_view reason, int amount);
};
