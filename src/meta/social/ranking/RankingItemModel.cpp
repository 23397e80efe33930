/*
 * Reads a ranking row from a server record and derives the picture addresses from facebookId.
 */
#include "meta/social/ranking/RankingItemModel.h"

#include "base/config/FacebookUtil.h"
#include "base/player/PersonName.h"

bool RankingItemModel::deserialize(const Value& record) {
    id = record["user_id"].toText();
    facebookId = record["facebook_id"].toText();
    name = readPersonName(record["name"]);
    pic = FacebookUtil::getPicURL(facebookId);
    bigPic = FacebookUtil::getPicURL(facebookId, 160, 160);
    position = record["position"].toInt();
    points = record["value"].toInt();
    // On false RankingModel::readRows drops the row, so nobody without a facebookId enters by that
    // way.
    return !facebookId.empty();
}

bool RankingItemModel::deserializeAsStar(const Value& record) {
    const bool isKnown = deserialize(record);
    bigPic.clear();
    return isKnown;
}
