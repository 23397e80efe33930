#pragma once
#include "data/States.h"
#include "runtime/core/Owner.h"

// The player's profile.
struct UserDataModel {
    int maxLevel = States::getData(States::USER_DATA_MAX_LEVEL).toInt();  // the highest level that is open
    int prevLevel = maxLevel;
    int daysAway = 0;         // since the last visit
    int wins = 0, losts = 0;  // levels, since the application started
};

class UserDataController : public Owner {
public:
    static UserDataController& getInstance() { return single<UserDataController>(); }

    UserDataModel model;

    // The level from which the map shows the player walking on.
    void setPrevLevel(int level) { model.prevLevel = level; }
};
