/*
 * Checks which calls the game's services make for a signed-in player, for a guest and for an
 * account without a connection. Each test sets the login and network state, runs calls on
 * GameRequestController and its neighbours, and compares what reached the test server or was
 * stored in the sync database. That state lives in globals and singletons, so it is set again
 * before each group of calls. The clock is fixed as well, because dates are part of the expected
 * texts.
 */
#include <gtest/gtest.h>

#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/GlobalDebugData.h"
#include "base/net/LogController.h"
#include "base/net/SyncController.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/Folder.h"
#include "harness/TestServer.h"
#include "runtime/device/Device.h"
#include "runtime/value/Json.h"
#include "standin/SocialNetworkStandIn.h"

namespace {

GameRequestController& game() { return GameRequestController::getInstance(); }

// Its token "T" is the access_token found in the expected texts below.
struct LoggedIn : SocialNetworkStandIn {
    bool isLoggedIn() const override { return true; }
    std::string getAccessToken() const override { return "T"; }
};

// The login is kept in three places: the ranking flag, the stored user id and the sync session.
// They have to change together for a plain player or guest; the offline test sets the id alone to
// get an account without a login.
void setSignedIn(bool isSignedIn) {
    RankingGlobal::hasFacebookData = isSignedIn;
    States::setData(States::USER_DATA_ID, isSignedIn ? "u1" : Value());
    isSignedIn ? SyncController::getInstance().open("u1", "T") : SyncController::getInstance().close();
}

struct Services : testing::Test {
    void SetUp() override {
        Settings::apiHost = "game.test";
        Device::network = true;
        GameUtil::platform = "ANDROID";
        Steps::setDate({1500000000000});
        // Before answering, the rule enters a success reply for whichever service is being asked,
        // so a new case in the tables needs no reply of its own.
        Http::carrier = make<StandInNetwork>([this](const Http::Request& request) {
            server.faults.replies[GatewayCall::read(request).service] = Value::Object{{"success", "true"}, {"saved", 1}};
            return server.answer(request);
        });
        SharedObjectPersist::getInstance().init("store");
        SyncController::getInstance().init(database);
        SocialNetwork::client = make<LoggedIn>();
    }

    // What reached the server, "object/save {…}".
    std::string sentBy(const std::function<void()>& call) {
        // Earlier calls are dropped first, and a tenth of a second is then enough for the new ones
        // to arrive. With no arrivals the result is an empty text.
        server.calls.clear();
        call();
        Steps::advance(0.1);
        std::string sent;
        for (const auto& arrived : server.calls) {
            auto parameters = arrived.parameters;
            // These two keys are added to each call that is not remoting. Without them the text
            // shows just the arguments that the service passed.
            if (!arrived.isRemoting) {
                parameters.remove("t");
                parameters.remove("target_uri");
            }
            // One action may cause several calls; the daily reward, for example, gives two, joined
            // by "; " in the order of their arrival.
            sent += (sent.empty() ? "" : "; ") + arrived.service + " " + Json::write(parameters);
        }
        return sent;
    }

    const StorageFolder folder;
    DatabaseManager database;
    TestServer server;
};

}

TEST_F(Services, SendWhatTheServerExpects) {
    // Comes back in the expected text as section 1, 900 points, 2 stars and max_level 13.
    GameRequestController::LevelResult result{"12", "1", "12", 900, 2, "13", "12"};
    const Value daily = Value::Object{{"days", 2}, {"received", "false"}};
    // Each case has the text for a player and the one for a guest, and many writes send nothing
    // for a guest. The coin cases show how the sign picks the total: 5 adds total_obtained_coins
    // 5, -5 adds total_used_coins 5, and 0 adds neither. A hint log for a challenge marks its
    // level, so 7 becomes "7_challenge".
    const struct {
        std::function<void()> call;
        const char *player, *guest;
    } cases[] = {
        {[] { game().saveToken("T", {}, {}); }, R"(login/in {"data":"T"})", R"(login/in {"data":"T"})"},
        {[] { game().getReceivedGifts({}); }, R"(Facebook/gifts {"access_token":"T"})", ""},
        {[] { game().saveCoins(5); }, R"(object/save {"access_token":"T","data":{"user":{"coins":5,"total_obtained_coins":5}}})", ""},
        {[] { game().saveCoins(-5); }, R"(object/save {"access_token":"T","data":{"user":{"coins":-5,"total_used_coins":5}}})", ""},
        {[] { game().saveCoins(0); }, R"(object/save {"access_token":"T","data":{"user":{"coins":0}}})", ""},
        {[&] { game().syncLevelResults(result); },
         R"(object/save {"access_token":"T","data":{"level":[{"level_id":"12","number":"12","points":900,"stars":2}],)"
         R"("user":{"last_played_level":"12","map":{"current_section_id":"1"},"max_level":"13"}}})",
         ""},
        {[] { game().saveRecord("12", true, false); },
         R"(object/save {"data":{"access_token":"T","record":[{"isClose":0,"level_id":"12","loses":1}]}})", ""},
        {[] { game().saveContinue(); }, R"(object/save {"access_token":"T","data":{"user":{"used_first_continue":true}}})",
         R"(object/save {"access_token":"T","data":{"user":{"used_first_continue":true}}})"},
        {[] { game().saveHintLog(7, {.used = 1, .isChallenge = true}); },
         R"(object/save_abhint {"data":{"amount":0,"amount_useful":0,"appeared":0,"created_at":1500000000000,)"
         R"("level_id":"7_challenge","plays":0,"used":1,"victory":0}})",
         ""},
        {[] { game().updateInventoryItem("get_help", -1); },
         R"(Inventory/update {"access_token":"T","create":false,"itemId":"get_help","quantity":-1})", ""},
        {[] { game().getFriendsOrder({}); }, "Facebook/friends_order null", ""},
        {[] { game().getTimeSincePurchase({}); }, "Object/time_since_purchase {}", "Object/time_since_purchase {}"},
        {[] { game().saveSource(12); }, R"(Mobile/session {"source":"android_level_12"})",
         R"(Mobile/session {"source":"android_level_12"})"},
        {[] { game().versusCreate(3, "102", 50, ""); }, R"(Versus/create_challenge {"data":{"friend":"102","level_id":3,"score":50}})", ""},
        {[] { game().progressQuest("q1", 2); }, R"(Quest/progress {"amount":2,"id":"q1"})", R"(Quest/progress {"amount":2,"id":"q1"})"},
        {[] { game().saveQuests("q1", 2); }, R"(Quest/progress {"amount":2,"id":"q1"})", ""},
        {[] { game().getNonPlayingFriends(51, {}); }, R"(Facebook/invitable_friends {"access_token":"T","data":"{\"limit\":51}"})", ""},
        {[&] {
             // Set inside the call because each case runs twice and saving the reward changes this
             // state: received turns from "false" to true, and last becomes the date in whole
             // seconds, 1500000000000 ms giving "1500000000".
             States::setData(States::USER_DATA_DAILY, daily);
             game().saveDailyReward(50);
         },
         R"(object/save {"access_token":"T","data":{"user":{"daily":{"days":2,"last":"1500000000","received":true}}}}; )"
         R"(Object/save_daily_log {"data":{"daily":{"amount":50,"days":2,"last":"1500000000","received":true}}})",
         ""},
        {[] { GlobalDebugData::logForAllUsers("not saved"); }, R"(log/add {"message":"not saved face id: null"})", ""},
        {[] { LogController::getInstance().sendLog("x", LogController::ANALYTICS); }, "", ""},
    };
    for (const auto& [call, player, guest] : cases) {
        for (const bool isLoggedIn : {true, false}) {
            setSignedIn(isLoggedIn);
            // sentBy moves the clock by a tenth of a second, so without this the dates in later
            // cases would drift away from the expected ones.
            Steps::setDate({1500000000000});
            EXPECT_EQ(sentBy(call), isLoggedIn ? player : guest);
        }
    }
    EXPECT_EQ(States::getData(States::USER_DATA_DAILY_DATE), 1500000000000) << "a guest's day is kept on the device";
}

TEST_F(Services, KeepAnAccountsWritesWhileOffline) {
    // Ten writes that each store one row, so the list of services below can be compared call by
    // call.
    const auto playOffline = [] {
        game().saveCoins(5);
        game().syncLevelResults({"12", "1", "12", 900, 2, "13", "12"});
        game().saveGoldLog(12, 5, 105, "level");
        game().saveRecord("12", false, false);
        game().updateInventoryItem("get_help", -1);
        game().addHearts(2);
        game().saveInventoryPack(Value::Object{{"coins", 5}});
        game().savePurchase("p1", 1.99, "USD", "store");
        game().saveQuestCollect("q1");
        game().receiveGift("g1");
    };
    Device::network = false;
    // First a guest: nothing may be sent, and nothing may be kept for later either.
    setSignedIn(false);
    EXPECT_EQ(sentBy(playOffline), "");
    EXPECT_TRUE(SyncData(database).retrieve().empty()) << "a guest has no record on the server";

    States::setData(States::USER_DATA_ID, "u1");  // the device has an account, and no login
    EXPECT_EQ(sentBy(playOffline), "");
    // A second SyncData on the same database reads the stored rows in the order of the calls,
    // which is also the order of the services in the text.
    const auto rows = SyncData(database).retrieve();
    std::string services;
    for (const auto& row : rows) services += row.service + " ";
    EXPECT_EQ(services,
              "object/save object/save object/save_gold_log object/save Inventory/update object/save Inventory/save_pack "
              "Mobile/sync_purchase Quest/collect Facebook/gift_receive ");
    // Row 1 is the level result. Stored offline it carries a skip mark that the same call does not
    // have when it is sent online.
    EXPECT_EQ((*SyncData::parametersOf(rows.at(1)))["data"]["level"].at(0)["skip"], "true");
}

// Four reads fail, and three of them are given the callback, so the count must be exactly 3. The
// empty queue shows that a failed read is not saved up like a write.
TEST_F(Services, ThatOnlyReadTellTheirFailureAndAreNeverStored) {
    setSignedIn(true);
    server.faults.isGone = true;
    int failures = 0;
    // Counts through a reference to a local, so the requests have to end within the second
    // advanced below, while the test is still running.
    const OnError count(&game(), [&] { failures++; });
    game().getFriendsOrder({}, count);
    game().getTimeSincePurchase({}, count);
    game().getQuests({}, count);
    game().getPointsTotalRankingByLevelID(1, {});
    Steps::advance(1);
    EXPECT_EQ(failures, 3);
    EXPECT_TRUE(SyncData(database).retrieve().empty());
}
