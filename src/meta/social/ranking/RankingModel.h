#pragma once
#include <optional>

#include "meta/social/ranking/RankingItemModel.h"

// How the player and friends have done on one level.
class RankingModel {
public:
    void deserialize(const Value& ranking);

    std::string levelID;
    std::vector<RankingItemModel> vItem;  // the most points first; of equals, who was there first

    const RankingItemModel* getMainUserEntry() const;  // the player's row, or none

    // After a win. Fewer points than the player has had here change nothing.
    void updateMainUserPoints(const std::string& userId, int points);

    // The last time that the player moved up: by how many places, and who is next below now. Whoever tells of it clears the flag.
    bool mainCharacterPassedFriend = false;
    int mainCharacterPassedDifference = 0;
    std::optional<RankingItemModel> mainCharacterPassedFriendModel;

private:
    void sortVector();
};
