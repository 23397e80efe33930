/*
 * Checks how a profile sent by the server is merged into the one on the device, and what odd or
 * empty replies do to it. A whole reply goes through UserDataLoaderHelper, which hands its parts
 * to the player, levels, map, inventory, friends and inbox; single records go straight to setData.
 * Progress keeps the better of the two sides, while gold and lives follow the server. The last
 * tests cover two small rules by themselves: which last action counts as new, and which level a
 * gift unlocks.
 */
#include <gtest/gtest.h>

#include "base/config/LevelData.h"
#include "base/config/RankingGlobal.h"
#include "base/player/Gift.h"
#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/inbox/InboxController.h"
#include "runtime/value/Json.h"
#include "tests/base/player/Profile.h"

namespace {

// The form in which the records carry a date: an object holding milliseconds.
Value moment(double milliseconds) { return Value::Object{{"timeStamp", milliseconds}}; }

}

TEST(ServerProfile, TakesTheGuestsPlace) {
    const StorageFolder home;
    auto& player = start();
    // The guest is ahead of the record here, with level 35 against 20 and 3 stars against 1 on
    // level 5, so the merge has something to keep.
    player.model.setMaxLevel(35);
    LevelController::getInstance().model.getLevelModelByID("5")->setMaxStars(3);
    RankingGlobal::hasFacebookData = true;
    // The gifts are stored before the profile is loaded, since the inbox is expected to be filled
    // once loading is done.
    ResourceManager::getInstance().store(
        std::string(Resource::RECEIVED_GIFTS),
        Json::read(R"({"gifts": [{"id": 8, "gift_id": "4", "facebook_id": "77"}, {"id": 9, "gift_id": "25", "facebook_id": "78"}]})"));

    auto reply = Json::read(R"({
        "user": [{"id": 12, "facebook_id": "1002", "name": "Ana", "locale": "en_US", "coins": 90, "max_level": "20", "hearts": 2,
                  "days_away": 9, "daily": {"days": 8, "received": true}, "apps": ["quillbrook"], "used_first_continue": "false",
                  "has_facebook_connect": false, "last_action": {"level_id": 12, "number": 3, "action": "start"},
                  "map": {"current_section_id": 250}}],
        "level": [{"level_id": 5, "stars": 1}, {"level_id": 6, "stars": 2, "friends_unlocked": true}],
        "inventory": [{"itemId": "rainbow", "quantity": "4"}],
        "friend": [[{"id": 1, "facebook_id": "77", "name": "Bia", "last_login": "2017-04-01 10:00:00", "max_level": 31}]]})");
    const auto& record = reply["user"].at(0);
    // Copies of a Value share their object: what is set on changed arrives in reply, as the
    // expected dates further down show.
    auto changed = record;
    // 1900 seconds are one full half hour and 100 seconds. The full one adds no life to the
    // server's 2, and the 100 remain as time towards the next.
    changed.set("hearts_date", moment(NOON - 1900'000));
    changed.set("updated_at", moment(NOON - 9 * DAY));
    ASSERT_TRUE(UserDataLoaderHelper::loadUserData(reply));

    const auto& model = player.model;
    EXPECT_EQ(model.name, "Ana");
    EXPECT_EQ(model.locale, "en");
    EXPECT_EQ(model.coins, 90);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 90);
    EXPECT_EQ(model.maxLevel, 35) << "what was reached on this device stays";
    EXPECT_EQ(model.daysAway, 9);
    EXPECT_EQ(model.updateAt, Date{NOON - 9 * DAY});
    EXPECT_EQ(model.sessionStartedAt, model.updateAt);
    EXPECT_EQ(model.getDaily()["days"], 8) << "the server counts the days of those who are logged in";
    EXPECT_TRUE(model.hasApp("quillbrook"));
    EXPECT_FALSE(model.firstContinue) << "any text counts";
    EXPECT_TRUE(model.hasFacebookConnect);

    EXPECT_EQ(model.hearts.amount, 2);
    EXPECT_EQ(model.hearts.timeToNext, 100);
    EXPECT_EQ(HeartUtil::getHearts(), 2) << "the device counts on from the server's number";
    EXPECT_EQ(HeartUtil::getSeconds(), 100);

    // The record names section 250, which is brought down to 200.
    EXPECT_EQ(MapController::getInstance().model.currentSectionID, "200");
    const auto& levels = LevelController::getInstance().model;
    EXPECT_EQ(levels.getLevelModelByID("5")->maxStars, 3);
    EXPECT_EQ(levels.getLevelModelByID("6")->maxStars, 2);
    EXPECT_TRUE(levels.getLevelModelByID("6")->friendsRequirementUnlocked);
    EXPECT_EQ(InventoryController::getInstance().model.getItemById("rainbow")->quantity, 4);
    EXPECT_EQ(FriendsController::getInstance().model->vFriend.size(), 1u);
    ASSERT_TRUE(InboxController::getInstance().model);
    EXPECT_EQ(InboxController::getInstance().getUnreadEntries(), 2) << "a life, and a request for help";

    UserDataLoaderHelper::loadUserDataFriend(reply);
    EXPECT_EQ(FriendsController::getInstance().model->vFriend.size(), 1u) << "nobody is listed twice";
    // An empty list of friends does not clear the ones already known.
    UserDataLoaderHelper::loadUserDataFriend(Json::read(R"({"friend": [[]]})"));
    // The friend's max_level, a number in the record, is kept as text in levelID.
    EXPECT_EQ(FriendsController::getInstance().model->getFriendByFacebookID("77")->levelID, "31");
}

TEST(ServerProfile, ChangesNothingWithoutAPlayer) {
    const StorageFolder home;
    auto& player = start();
    player.changeCoinsAmount(500);
    // Covers replies of the wrong type, without a user, with an empty one and with an error.
    // loadUserData has to return false for them and leave both the model and the stored gold at
    // 1000 + 500.
    for (const auto* reply : {"{}", "[]", "7", R"("no")", R"({"user": []})", R"({"user": {}})", R"({"user": [null]})", R"({"error": 1})"}) {
        EXPECT_FALSE(UserDataLoaderHelper::loadUserData(Json::read(reply))) << reply;
    }
    EXPECT_EQ(player.model.coins, 1500);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 1500);
}

TEST(ServerProfile, ReadsOddRecords) {
    const StorageFolder home;
    auto& player = start();
    // Returns the one live model, so the records build on each other and their order matters: the
    // 70 coins loaded by one line are what the next, without gold, has to keep.
    const auto load = [&](const char* record) -> const UserDataModel& {
        player.setData(Json::read(record));
        return player.model;
    };
    EXPECT_EQ(load(R"({"coins": -5})").coins, 0);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 0) << "nobody owes gold";
    EXPECT_EQ(load(R"({"coins": "70"})").coins, 70);
    EXPECT_EQ(load("{}").coins, 70) << "a record without gold takes none";
    EXPECT_EQ(load("{}").locale, "pt_br");
    // The infinite_hearts deal fills the lives whatever number the record gives; without it, 70 is
    // cut to 5.
    EXPECT_EQ(load(R"({"hearts": 1, "daily_deal": "infinite_hearts"})").hearts.amount, 5);
    EXPECT_EQ(load(R"({"hearts": 70})").hearts.amount, 5);
    // A date that can't be read, or one far in the future, counts as no time gathered.
    EXPECT_EQ(load(R"({"hearts": 3, "hearts_date": "yesterday"})").hearts.timeToNext, 0);
    EXPECT_EQ(load(R"({"hearts": 3, "hearts_date": {"timeStamp": 9e15}})").hearts.timeToNext, 0);
    // Times that are not finite or lie out of range must end as the default Date and not be
    // carried into later sums.
    for (const auto* time : {R"("inf")", R"("nan")", "-1e18"})
        EXPECT_EQ(load(Text::join(R"({"updated_at": {"timeStamp": )", time, "}}").c_str()).updateAt, Date()) << time;
    EXPECT_FALSE(load("{}").isPayingUser);
    EXPECT_TRUE(load(R"({"has_starter_pack": 1})").isPayingUser);
    EXPECT_TRUE(load("{}").isPayingUser) << "it is remembered";
    EXPECT_EQ(load(R"({"max_level": 2500})").maxLevel, LevelData::MAX_LEVEL);
    // The model is cut to MAX_LEVEL while storage stays below it: since the higher level wins in a
    // merge, a stored maximum could not be lowered by a later record.
    EXPECT_LT(States::getData(States::USER_DATA_MAX_LEVEL).toInt(), LevelData::MAX_LEVEL) << "it may be a mistake, and would stay for good";
}

TEST(ServerProfile, CountsEachStepOfALevelOnce) {
    using namespace UserLastAction;
    UserDataModel player;
    // The answer tells whether the action goes beyond the last one: PLAY after START does not,
    // LOST does, a step on level 11 after 12 does not, and MAP counts again because level 13 is
    // new.
    EXPECT_TRUE(player.setLastAction(12, START));
    EXPECT_FALSE(player.setLastAction(12, PLAY));
    EXPECT_FALSE(player.setLastAction(12, START));
    EXPECT_FALSE(player.setLastAction(11, CONTINUE));
    EXPECT_TRUE(player.setLastAction(12, LOST));
    EXPECT_TRUE(player.setLastAction(13, MAP));
}

TEST(Gifts, TellWhichLevelTheyUnlock) {
    // Levels lie 20 apart: id 7 is 041 and id 24 is 41 + 17 * 20 = 381. Id 25 stands apart with
    // 021, so 26 goes on at 401 and 40 reaches 401 + 14 * 20 = 681. Ids that unlock nothing give
    // 000.
    const std::pair<const char*, const char*> cases[] = {{"25", "021"}, {"7", "041"},  {"24", "381"}, {"26", "401"},
                                                         {"40", "681"}, {"41", "000"}, {"4", "000"},  {"-4", "000"}};
    for (const auto& [id, level] : cases) EXPECT_EQ(Gift::getLevelFromGiftId(id), level) << id;
}
