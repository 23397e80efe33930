#pragma once
#include <map>

#include "meta/social/ranking/RankingModel.h"

// The latest ranking of every level that the server has been asked about.
class RankingsModel {
public:
    // It takes the place of an earlier one, but remembers whom the player has passed there.
    RankingModel& addRanking(const std::string& id, const Value& ranking) {
        auto& known = rankings[id];
        known.deserialize(ranking);
        return known;
    }

    RankingModel& addStarRanking(const std::string& id, const Value& ranking) {
        auto& known = starRankings[id];
        known.deserializeAsStarsRanking(id, ranking);
        return known;
    }

    RankingModel* getRankingByLevelID(const std::string& id) {
        const auto found = rankings.find(id);
        return found == rankings.end() ? nullptr : &found->second;
    }

private:
    std::map<std::string, RankingModel> rankings, starRankings;
};
