#pragma once
#include <string>

#include "game/power/BasicPower.h"
#include "runtime/core/Callback.h"

// One of the six powers in the level being played.
class PowerModel {
public:
    struct Data {
        std::string_view name, displayName, description;  // of PowerNames; of LanguageKey
        int cost;                                         // gold bars
        int freeLevel;                                    // 0: none
        bool executeOnSelect;                             // else the player aims it first
        bool removeFreeAtFirstUse;                        // on its free level it is free once a play
    };
    // Who never had any gets three.
    PowerModel(const Data& data, Ref<BasicPower> behavior);

    const std::string name, displayName, description;
    const Ref<BasicPower> behavior;
    const bool executeOnSelect, removeFreeAtFirstUse;
    const int cost;  // where it isn't free

    int getPowerCost() const;  // on the level being played
    void removeFreeStatus() { isFreeOver = true; }
    void allowFreeStatus() { isFreeOver = false; }
    bool haveEnoughMoney() const;

    int amount() const;
    void changeAmount(int amount, const CallbackWith<bool>& then = {}) const;

    // The player has one, or the gold for it, and the board has something for it to do.
    bool canBeSelected() const;

private:
    const int freeLevel;
    bool isFreeOver = false;
};
