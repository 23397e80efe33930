#pragma once
#include <string>

// Something that a level can begin with.
class BoosterModel {
public:
    struct Data {
        std::string_view name, description;  // of BoosterNames; of LanguageKey
        int cost;                            // gold bars
        int level;                           // from which highest level on the player has it
        int frame;                           // its icon's, in "mcBoosterItem"
    };
    // Who never had any gets three.
    explicit BoosterModel(const Data& data);

    const std::string name, description;
    const int cost, level;
    const int frame;

    bool isActive = false;  // chosen for the next level
    int amount = 0;         // as shown: a server may take a while to count
    void refreshAmount();
    void changeAmount(int difference);

    bool isUnlocked() const;
};
