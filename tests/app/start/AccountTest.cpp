#include <cmath>
#include <limits>

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelData.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/FriendGiftsModel.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultContinueData.h"
#include "harness/TestServer.h"
#include "meta/account/FacebookSyncController.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"
#include "tests/support/Player.h"

namespace {

constexpr auto HAMMER = "power_hammer";

UserDataController& player() { return UserDataController::getInstance(); }
UserDataModel& profile() { return player().model; }
InventoryController& inventory() { return InventoryController::getInstance(); }
int starsOf(int level) { return LevelController::getInstance().model.getLevelModelByID(std::to_string(level))->maxStars; }

void signIn() {
    FacebookConnectUtil::connect();
    Steps::advance(3);
}

// How many there were.
int collectRewards() {
    int count = 0;
    for (Steps::advance(3); findButton("$play"); Steps::advance(3), count++) press("$play");
    return count;
}

// Ana's device, on which she has signed in before.
struct Accounts : testing::Test {
    void remember(const TestServer::Seed& seed = {.level = 4, .gold = 1500, .lives = 3, .items = {{HAMMER, 1}}}) {
        server.seed("Ana", seed);
        server.connect();
        guest.play(signIn);
    }
    void playOffline(const std::function<void()>& play) {
        Device::network = false;
        guest.play(play);
        Device::network = true;
    }

    const Guest guest{2};
    TestServer server;
};

}

// Step -1: nothing happens. Step 0: the server is gone at the first try. At any other the game is killed: before the record, around it, and
// while the queue empties.
TEST(FirstConnect, KeepsAllThatTheGuestHadWhateverHappens) {
    useSmallScreen();
    const Guest guest(25);
    guest.play([] {
        player().changeCoinsAmount(6000);
        player().changeHeartsAmount(-1);
        inventory().changeAmount(HAMMER, 17);
        profile().setDaily(Value::Object{{"days", 4}, {"received", "false"}});
        GameRequestController::getInstance().saveDailyReward(50);
    });
    for (const int step : {-1, 0, 8, 11, 14, 17, 18, 19, 20, 21, 24, 32, 44, 56}) {
        SCOPED_TRACE(step);
        const StorageFolder folder;
        std::filesystem::copy(guest.folder.path, folder.path, std::filesystem::copy_options::recursive);
        TestServer server;
        server.connect();
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            server.faults.isGone = step == 0;
            FacebookConnectUtil::connect();
            Steps::advance(step > 0 ? step / 60.0 : 5);
            pullThePlug();
        });
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            if (!RankingGlobal::hasFacebookData) signIn();
            EXPECT_EQ(collectRewards(), 1);
            const auto account = server.account();
            EXPECT_EQ(std::tuple(profile().coins, inventory().getAvailable(HAMMER), profile().maxLevel), std::tuple(7100, 20, 25));
            EXPECT_EQ(std::tuple(account.gold(), account.itemCount(HAMMER), account.maxLevel()), std::tuple(7100, 20, 25));
            for (int level = 1; level < 25; level++)
                EXPECT_EQ(std::pair(starsOf(level), account.stars(level)), std::pair(1 + level % 3, 1 + level % 3));
            EXPECT_EQ(profile().getDaily()["days"].toText() + profile().getDaily()["received"].toText(), "4true");
            EXPECT_EQ(account.get("daily")["days"], 4);
        });
    }
}

TEST_F(Accounts, KeepTheLargerCountOfEachItemAtTheFirstConnect) {
    server.seed("Ana", {.gold = 1500, .lives = 2, .items = {{HAMMER, 1}, {"magic_piece", 9}}, .wasConnected = false});
    server.faults.replies["Facebook/gift_sent"] = Json::read(R"({"sent": [{"gift_id": "4"}, {"gift_id": "6"}, {"gift_id": "25"}]})");
    server.connect();
    guest.play([&] {
        inventory().changeAmount(HAMMER, 17);
        signIn();
        const auto account = server.account();
        EXPECT_EQ(std::tuple(inventory().getAvailable(HAMMER), inventory().getAvailable("magic_piece")), std::tuple(20, 9));
        EXPECT_EQ(std::tuple(account.itemCount(HAMMER), account.itemCount("magic_piece")), std::tuple(20, 9));
        EXPECT_EQ(std::tuple(account.gold(), account.lives().count), std::tuple(2500, 5));
        const auto& friends = *FriendsController::getInstance().model;
        EXPECT_EQ(std::tuple(friends.total, friends.playing, friends.gifts), std::tuple(0, 0, 2)) << "they have been asked for";
    });
}

TEST_F(Accounts, ThatShareADeviceKeepWhatIsTheirs) {
    remember();
    playOffline([] {
        player().changeCoinsAmount(70);
        Ledger::owe("chest", {.gold = 30});
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 200));
    });
    server.seed("Bruno", {.level = 3, .wasConnected = false});
    server.connect("Bruno");
    guest.play([&] {
        EXPECT_EQ(collectRewards(), 1);
        EXPECT_EQ(std::tuple(profile().name, profile().coins, inventory().getAvailable(HAMMER)), std::tuple("Bruno", 100, 3));
        Ledger::owe("chest", {.gold = 5});
        Steps::advance(1);
    });
    EXPECT_EQ(std::pair(server.account("Ana").gold(), server.account("Bruno").gold()), std::pair(1500, 100));
    server.connect("Ana");
    server.faults.delays["object/save"] = 2000;
    guest.play([&] {
        EXPECT_EQ(profile().coins, 1600) << "before the server has heard of it";
        EXPECT_EQ(collectRewards(), 1);
        Steps::advance(5);
        EXPECT_EQ(std::pair(profile().coins, server.account().gold()), std::pair(1800, 1800));
    });
}

TEST_F(Accounts, ThatShareADeviceKeepTheirProgress) {
    server.seed("Bruno", {.level = 3});
    remember({.level = 20});
    playOffline([] {
        LevelController::getInstance().model.getLevelModelByID("20")->setStars(3);
        profile().setMaxLevel(21);
        DailyChallengeUtil::saveLevelToCookie(DailyChallengeUtil::FINISHED);
    });
    const struct {
        const char* name;
        int level, stars;
    } players[] = {{"Bruno", 3, 0}, {"Ana", 21, 3}, {"Bruno", 3, 0}};
    for (const auto& [name, level, stars] : players) {
        server.connect(name);
        guest.play([&] {
            EXPECT_EQ(std::tuple(profile().name, profile().maxLevel, starsOf(20)), std::tuple(name, level, stars));
            EXPECT_EQ(DailyChallengeUtil::isFinishedToday(), level == 21);
            Steps::advance(1);
        });
        EXPECT_EQ(std::pair(server.account(name).maxLevel(), server.account(name).stars(20)), std::pair(level, stars));
    }
}

TEST_F(Accounts, WaitForNoQueueAndUndoNoPlay) {
    remember();
    playOffline([] {
        GameRequestController::getInstance().sendWordMetric(1, "en", {});
        player().changeCoinsAmount(-450);
        Steps::advance(30);
    });
    server.account().addGold(9);  // on another device
    server.faults.silent = {"Metrics/words"};
    server.faults.delays["object/find"] = 4000;
    guest.play([&] {
        player().changeCoinsAmount(-1000);
        int shown = 50;
        for (int step = 0; step < 20 * 60; step++) {
            Steps::advance(1.0 / 60);
            if (profile().coins == 59) shown = 59;
            ASSERT_EQ(profile().coins, shown);
            if (step == 2 * 60) {
                EXPECT_EQ(profile().name, "Ana");
            }
        }
        EXPECT_EQ(std::pair(shown, server.account().gold()), std::pair(59, 59));
    });
}

TEST_F(Accounts, HearOfAStartWithoutANetworkAsSoonAsItIsBack) {
    remember();
    playOffline([&] {
        player().changeCoinsAmount(70);
        Steps::advance(3);
        Device::network = true;
        Steps::advance(3);
        EXPECT_EQ(std::tuple(profile().name, profile().coins, server.account().gold()), std::tuple("Ana", 1570, 1570));
    });
}

TEST_F(Accounts, HearOfAStartWithoutTheServerWhenThatIsBack) {
    remember();
    server.faults.isGone = true;
    guest.play([&] {
        player().changeCoinsAmount(70);
        Steps::advance(100);
        EXPECT_FALSE(RankingGlobal::hasFacebookData);
        server.faults.isGone = false;
        Steps::advance(70);
        EXPECT_EQ(std::tuple(profile().name, profile().coins, server.account().gold()), std::tuple("Ana", 1570, 1570));
    });
}

TEST_F(Accounts, GoOnWhenTheServerHasForgottenTheirSession) {
    remember();
    guest.play([&] {
        server.state().run("DELETE FROM sessions");
        inventory().savePack(Value::Object{{"coins", 900}, {"items", Value::List()}});
        player().changeCoinsAmount(70);
        Steps::advance(70);
        EXPECT_EQ(server.account().gold(), 1500 + 900 + 70);
    });
}

TEST_F(Accounts, AreReachedWithoutTouchByTheTokenOfTheSettings) {
    server.seed("Bruno", {.level = 4, .gold = 800});
    server.connect();
    guest.play([&] {
        DeviceUtil::isTouch = false;
        Settings::socialAccessToken = Person{"Bruno"}.token();
        signIn();
        player().changeCoinsAmount(5);
        Steps::advance(1);
        EXPECT_EQ(std::pair(profile().name, server.account("Bruno").gold()), std::pair(std::string("Bruno"), 805));
    });
}

TEST_F(Accounts, ThatComeDuringALevelPayItsLife) {
    server.seed("Ana", {.lives = 3});
    server.connect();
    server.faults.delay = 4000;
    guest.play([&] {
        States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token());
        States::setData(States::USER_DATA_MAX_LEVEL, 1);
    });
    act(guest.folder, [&] {
        ASSERT_TRUE(reach(Screen::GAME));
        Steps::advance(30);
        ASSERT_TRUE(LevelController::getInstance().holdsLife);
        EXPECT_EQ(std::tuple(profile().name, profile().hearts.amount, server.account().lives().count), std::tuple("Ana", 2, 2));
    });
}

TEST_F(Accounts, AtTheFirstLevelBeginThereWhateverTheirSection) {
    server.seed("Ana", {}).set("map", Value::Object{{"current_section_id", "5"}});
    server.connect();
    guest.play([&] {
        States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token());
        States::setData(States::USER_DATA_MAX_LEVEL, 1);
    });
    act(guest.folder, [] {
        EXPECT_TRUE(reach(Screen::GAME));
        EXPECT_EQ(profile().name, "Ana");
    });
}

TEST_F(Accounts, KnowTheirFriendsGiftsInWhateverOrderTheyCome) {
    remember();
    server.faults.replies["friend"] = Json::read(R"([[{"id": "u7", "facebook_id": "7", "name": "Bruno", "gifts": [{"gift_id": "4"}]}]])");
    server.faults.replies["Facebook/gifts"] = Json::read(R"({"gifts": [{"id": "g1", "gift_id": "4", "facebook_id": "7"}]})");
    for (const char* late : {"data=friend", "data=user", "Facebook.gifts"}) {
        SCOPED_TRACE(late);
        Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
            auto reply = server.answer(request);
            if (request.address.find(late) != std::string::npos) reply.delay = 1500;
            return reply;
        });
        guest.play([] {
            Steps::advance(3);
            EXPECT_FALSE(FriendsController::getInstance().model->getFriendByFacebookID("7")->canSendHeart()) << "he has had one today";
            EXPECT_EQ(profile().giftsModel->vGifts.at(0).friendName, "Bruno");
        });
    }
}

TEST_F(Accounts, RememberTodaysDailyRewardWithoutTheServer) {
    remember();
    const auto claim = [&](int day, double hoursAgo) {
        server.account().set("daily",
                             Value::Object{{"days", day}, {"last", std::floor(Steps::date().milliseconds / 1000 - hoursAgo * 3600)}});
        guest.play([] { Steps::advance(1); });
    };
    const auto ladder = [] { return profile().getDaily()["days"].toText() + " " + profile().getDaily()["received"].toText(); };
    claim(2, 24);
    playOffline([&] { EXPECT_EQ(ladder(), "3 false"); });
    claim(3, 0);
    playOffline([&] { EXPECT_EQ(ladder(), "3 true"); });
}

TEST_F(Accounts, WithWrongNumbersSpoilNothingOnTheDevice) {
    static constexpr int MOST = std::numeric_limits<int>::max();
    remember();
    server.account().set("max_level", 2000000000);
    server.account().set("coins", MOST - 1);
    server.faults.replies["level"] = Json::read(R"([{"level_id": "3", "stars": 1000}])");
    guest.play([] {
        Ledger::credit({.gold = MOST, .items = {{HAMMER, MOST}}});
        EXPECT_EQ(std::tuple(profile().coins, inventory().getAvailable(HAMMER), starsOf(3)), std::tuple(MOST, MOST, 3));
        EXPECT_EQ(States::getData(States::USER_DATA_MAX_LEVEL), 4);
    });
}

TEST_F(Accounts, ForgetATokenThatTheServerRefuses) {
    remember();
    server.faults.isGone = true;
    guest.play([] { EXPECT_FALSE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull()) << "nobody has refused it"; });
    server.faults.isGone = false;
    server.faults.replies["login/in"] = Value::Object{{"error", "who?"}};
    guest.play([] { EXPECT_TRUE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull()); });
}

TEST_F(Accounts, GetWhatAnEarlierVersionPlayedOffline) {
    remember();
    playOffline([] {
        Value items = Value::Object();
        for (const auto& item : inventory().model.vItem) items.set(item->id, item->quantity);
        States::setData("runemeadow_offline_ledger", Value::Object{{"coins", 1500}, {"items", items}});
        profile().setCoins(1050);
        inventory().updateModel(HAMMER, 1);
    });
    for (int start = 0; start < 2; start++) {
        guest.play([&] {
            Steps::advance(1);
            EXPECT_EQ(std::tuple(profile().coins, server.account().gold(), server.account().itemCount(HAMMER)), std::tuple(1050, 1050, 2));
        });
    }
}

TEST_F(Accounts, HearOfALongGameAsAForm) {
    server.connect();
    size_t longest = 0;
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        longest = std::max(longest, request.address.size());
        return server.answer(request);
    });
    guest.play([&] {
        FacebookSyncController::generateData(500);
        signIn();
        EXPECT_EQ(std::tuple(server.account().maxLevel(), server.account().stars(499), server.account().points(499)),
                  std::tuple(500, 3, 15000));
        EXPECT_LT(longest, 7000u);
    });
}

TEST_F(Accounts, PlayWithTheLevelsOfAConfigurationThatCameLate) {
    remember();
    server.account().reachLevel(2105);
    server.faults.replies["game/config"] = Json::read(R"({"config": {"max_level": 2400}})");
    const auto expectAll = [] {
        EXPECT_EQ(std::pair(LevelData::MAX_LEVEL, profile().maxLevel), std::pair(2400, 2105));
        EXPECT_EQ(starsOf(2400), 0);
    };
    for (const bool isAfterTheRecord : {false, true}) {
        const StorageFolder folder;
        std::filesystem::copy(guest.folder.path, folder.path, std::filesystem::copy_options::recursive);
        act(folder, [&] {
            (isAfterTheRecord ? server.faults.delays["game/config"] : server.faults.delay) = isAfterTheRecord ? 4500 : 1100;
            ASSERT_TRUE(reach(Screen::MAP));
            Steps::advance(8);
            expectAll();
        });
        act(folder, [&] {
            Device::network = false;
            traceListener = [](const std::string& line) { EXPECT_EQ(line.find("section_211.json"), line.npos) << "none ships"; };
            ASSERT_TRUE(reach(Screen::MAP));
            expectAll();
        });
    }
}

TEST(FreeContinue, OutlivesARestartAndIsGivenOnce) {
    const Guest guest(2);
    guest.play([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::PLAYS, 1)); });
    for (const int price : {0, 500}) guest.play([=] { EXPECT_EQ(LevelResultContinueData::getCostValue(), price); });
}

TEST(Ledger, PaysAndClaimsOnceOverAKill) {
    const Guest guest(2);
    guest.play([] {
        EXPECT_TRUE(Ledger::claim("order:1"));
        Ledger::owe("chest", {.gold = 30, .items = {{HAMMER, 2}}});
        Ledger::owe("daily:1", {.gold = 500}, Ledger::KEEP);
        Ledger::whenSaved({&player(), pullThePlug});
        Steps::advance(1);
        FAIL() << "it was never saved";
    });
    for (const bool isKept : {true, false}) {
        guest.play([=] {
            EXPECT_FALSE(Ledger::claim("order:1"));
            EXPECT_EQ(Ledger::getOwedIds("daily:").size(), isKept ? 1u : 0u);
            EXPECT_EQ(Ledger::pay("daily:1"), isKept);
            EXPECT_EQ(std::pair(profile().coins, inventory().getAvailable(HAMMER)), std::pair(1530, 3 + 2));
        });
    }
}
