#pragma once
#include <string>

#include "runtime/core/Callback.h"

// Something that a level can begin with.
class BoosterModel {
public:
    struct Data {
        std::string_view name, description;  // of BoosterNames; of LanguageKey
        int cost;                            // gold bars
        int level;                           // from which highest level on the player has it
        int frame;                           // its icon's, in "mcBoosterItem"
    };
    explicit BoosterModel(const Data& data);

    const std::string name, description;
    const int cost, level;
    const int frame;

    bool isActive = false;  // chosen for the next level

    int amount() const;
    void changeAmount(int difference, const CallbackWith<bool>& then = {}) const;
    // Who never had any gets three: also a player whose inventory has come from the server without them.
    void createItem() const;

    bool isUnlocked() const;
};
