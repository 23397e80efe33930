/*
 * Holds one level's rows, sorts them by points and notices when the player moves up. Server rows
 * go through readRows, which replaces the whole list; later updates raise points in place and let
 * sortVector move the rows. raiseMainUser adds a row for the player if there is none.
 */
#include "meta/social/ranking/RankingModel.h"

#include <algorithm>

#include "base/config/FacebookUtil.h"
#include "base/player/UserDataController.h"

static const UserDataModel& player() { return UserDataController::getInstance().model; }

void RankingModel::deserialize(const Value& ranking) {
    const auto* const own = getMainUserEntry();
    // The points are copied out before readRows clears vItem, which own points into.
    const int best = own ? own->points : 0;
    levelID = ranking["level_id"].toText();
    readRows(ranking, &RankingItemModel::deserialize);
    if (best > 0) raiseMainUser(player().id, best);
}

void RankingModel::deserializeAsStarsRanking(const std::string& level, const Value& ranking) {
    levelID = level;
    readRows(ranking, &RankingItemModel::deserializeAsStar);
}

void RankingModel::readRows(const Value& ranking, bool (RankingItemModel::*read)(const Value&)) {
    vItem.clear();
    for (const auto& record : ranking["users"].list()) {
        if (RankingItemModel row; (row.*read)(record)) vItem.push_back(std::move(row));
    }
    sortVector();
}

void RankingModel::addFriend(const std::string& name, const std::string& facebookId, int points, int level, int position) {
    vItem.push_back({"", facebookId, name, FacebookUtil::getPicURL(facebookId), "", position, points, level});
}

void RankingModel::addNonFriend(const FriendsModel::Friends& friends) {
    for (const auto& one : friends) {
        addFriend(one->name, one->facebookId, 0, 0, 0);
        vItem.back().id = one->id;
        vItem.back().nonPlayerFriend = true;
    }
}

void RankingModel::updatePointsByUserID(const std::string& userId, int points) {
    for (auto& row : vItem) {
        if (row.id == userId) row.points = std::max(row.points, points);
    }
    sortVector();
}

// Rows that don't move keep the position that the server gave them.
void RankingModel::sortVector() {
    // An insertion sort that moves a row only past fewer points, so equals keep their order. With
    // points 50, 30, 40 the last two swap and get positions 2 and 3, and the first keeps its own.
    for (size_t next = 1; next < vItem.size(); next++) {
        for (size_t i = next; i > 0 && vItem[i - 1].points < vItem[i].points; i--) {
            std::swap(vItem[i - 1], vItem[i]);
            vItem[i - 1].position = int(i);
            vItem[i].position = int(i) + 1;
        }
    }
}

// The pointer leads into vItem and holds only until the rows change.
const RankingItemModel* RankingModel::getMainUserEntry() const {
    const auto found = std::ranges::find(vItem, player().facebookId, &RankingItemModel::facebookId);
    return found == vItem.end() ? nullptr : &*found;
}

const RankingItemModel* RankingModel::getAnyNotMainUserEntry() const {
    const auto found = std::ranges::find_if(vItem, [](const auto& row) { return row.facebookId != player().facebookId; });
    return found == vItem.end() ? nullptr : &*found;
}

int RankingModel::raiseMainUser(const std::string& userId, int points) {
    const auto& own = player();
    int before = -1;
    for (auto& row : vItem) {
        if (row.id != userId && row.facebookId != own.facebookId) continue;
        row.points = std::max(row.points, points);
        before = int(&row - vItem.data());
    }
    // A player without a row counts as coming from behind the last: with four rows the index
    // before is 4. The new position stays 0 unless the row is the only one or sortVector moves it.
    if (before < 0) {
        before = int(vItem.size());
        vItem.push_back({own.id, own.facebookId, own.name, own.pic, own.bigPic, vItem.empty() ? 1 : 0, points});
    }
    sortVector();
    return before;
}

void RankingModel::updateMainUserPoints(const std::string& userId, int points) {
    const int before = raiseMainUser(userId, points);
    const auto* const row = getMainUserEntry();
    // From index 3 to index 1 is a gain of 2. A gain above 0 also means that somebody stands
    // below, so row[1] exists. Without a gain the three members keep what the last one left.
    const int gained = row ? before - int(row - vItem.data()) : 0;
    if (gained <= 0) return;
    mainCharacterPassedFriend = true;
    mainCharacterPassedDifference = gained;
    mainCharacterPassedFriendModel = row[1];
}
