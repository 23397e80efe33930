#pragma once
#include <optional>

#include "meta/social/friend/FriendsModel.h"
#include "meta/social/ranking/RankingItemModel.h"

// How the player and friends have done on one level.
class RankingModel {
public:
    // The player's own points never go down: the server may not have heard of the last win yet.
    void deserialize(const Value& ranking);
    void deserializeAsStarsRanking(const std::string& level, const Value& ranking);

    std::string levelID;
    std::vector<RankingItemModel> vItem;  // the most points first; of equals, who was there first

    const RankingItemModel* getMainUserEntry() const;  // the player's row, or none
    const RankingItemModel* getAnyNotMainUserEntry() const;

    // Rows that the server doesn't know of, at the end.
    void addFriend(const std::string& name, const std::string& facebookId, int points, int level, int position);
    void addNonFriend(const FriendsModel::Friends& friends);
    void updatePointsByUserID(const std::string& userId, int points);  // only ever upwards

    // After a win. Fewer points than the player has had here change nothing.
    void updateMainUserPoints(const std::string& userId, int points);

    // The last time that the player moved up: by how many places, and who is next below now. Whoever tells of it clears the flag.
    bool mainCharacterPassedFriend = false;
    int mainCharacterPassedDifference = 0;
    std::optional<RankingItemModel> mainCharacterPassedFriendModel;

private:
    void readRows(const Value& ranking, bool (RankingItemModel::*read)(const Value&));
    int raiseMainUser(const std::string& userId, int points);  // the index that the row had before
    void sortVector();
};
