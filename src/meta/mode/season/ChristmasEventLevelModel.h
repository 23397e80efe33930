#pragma once
#include "runtime/value/Value.h"

// How often the player has won and lost one level of the seasonal event.
struct ChristmasEventLevelModel {
    explicit ChristmasEventLevelModel(const Value& record);

    void updateRecord(bool lost) { (lost ? losses : wins)++; }

    std::string id;
    int number;  // from 1
    int wins, losses;
};
