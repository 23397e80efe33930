#pragma once
#include <optional>

#include "meta/mode/season/ChristmasEventLevelModel.h"

// The player's records in the seasonal event.
class ChristmasEventModel {
public:
    static constexpr int LEVELS = 20;

    std::optional<std::vector<ChristmasEventLevelModel>> levels;  // none until the server has answered

    // Adds the reply's "event_level" to the records that are there.
    void deserialize(const Value& reply);
    ChristmasEventLevelModel& addLevel(int levelId);
    ChristmasEventLevelModel* getLevelModel(int levelId);

    // The level that may be played next; one beyond the last when all are won.
    int getMaxLevel() const;
    // How many are won, going by the last record of the list.
    int getCompleted() const;
};
