/*
 * Loads four player friends and two contacts who don't play into a FriendsModel, and checks which
 * names its queries return and in which order.
 */
#include <gtest/gtest.h>

#include "base/player/UserDataController.h"
#include "engine/util/DateUtil.h"
#include "meta/social/friend/FriendsModel.h"
#include "runtime/value/Json.h"

namespace {

std::string names(const FriendsModel::Friends& friends) {
    std::string all;
    for (const auto& one : friends) all += one->name;
    return all;
}

}

TEST(Friends, AwayLongestAreOfferedLivesFirst) {
    auto& player = UserDataController::getInstance();
    player.isLoaded = true;
    // Absence is measured against this pinned moment: b, last seen on 16 March at 10:00, has been
    // away 14 days and 2 hours, c one day longer.
    player.model.updateAt = player.model.sessionStartedAt = engine::DateUtil::isoDateToDate("2025-03-30 12:00:00");
    const auto records = Json::read(R"([
        {"name": "a", "facebook_id": 1, "last_login": "2025-03-01 10:00:00", "max_level": 9},
        {"name": "b", "facebook_id": 2, "last_login": "2025-03-16 10:00:00", "level_id": "9"},
        {"name": "c", "facebook_id": 3, "last_login": "2025-03-15 10:00:00", "gifts": [{"gift_id": "5"}]},
        {"name": "d", "facebook_id": 4, "last_login": "2025-03-01 10:00:00", "gifts": [{"gift_id": "4"}]}])");
    FriendsModel model;
    // The second pass loads the same records and contacts again, so the expectations below also
    // show that nobody is doubled.
    for (int load = 0; load < 2; load++) {
        model.deserialize(records);
        for (const char* name : {"x", "y"}) model.addNonPlayerFriend(name, name);
    }
    EXPECT_EQ(names(model.getFriends()), "abcd");
    EXPECT_EQ(names(model.getFriendsByLevelID("9")), "ab");
    EXPECT_EQ(names(model.getInactiveFriends(14, -1, true, true)), "ca") << "d has had a life, b is away for just 14 days";
    EXPECT_EQ(names(model.getInactiveFriends(14, 1)), "c");
    // Just c and a are away long enough, so b and then the contact x fill the four places.
    EXPECT_EQ(names(model.getInactiveFriends(14, 4, true, true)), "cabx");
    model.getNonPlayerFriends().front()->inviteSent = true;
    // x takes up the one place of this limit although its sent invitation keeps it out of the
    // result.
    EXPECT_EQ(names(model.getNonPlayingFriends(1)), "");
    EXPECT_EQ(names(model.getNonPlayingFriends(9)), "y");
}
