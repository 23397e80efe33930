#pragma once
#include "runtime/value/Value.h"

// A challenge between the player and a friend, as the server tells it.
struct VersusItemModel {
    explicit VersusItemModel(const Value& record);

    std::string id;
    std::string friendId, friendName, friendFacebookId;
    int userScore, friendScore;
    int levelId;
    std::string type;  // a VersusInboxEntryType
    bool canRematch;
    Value lastChallenge;  // whose rematch it is
};
