#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <numeric>

#include "base/config/FeatureUtil.h"
#include "base/config/LevelData.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/storage/States.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelScaleUtil.h"
#include "game/level/flow/LevelController.h"
#include "harness/TestServer.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Log.h"
#include "runtime/device/Device.h"
#include "runtime/time/Calls.h"
#include "runtime/value/Json.h"
#include "standin/SocialNetworkStandIn.h"
#include "tests/support/Guest.h"

namespace {

UserDataController& player() { return UserDataController::getInstance(); }
bool isLoggedIn() { return RankingGlobal::hasFacebookData; }

// A player who connected long ago, and whom the network still knows, or whom it asks again: that takes so many seconds.
struct Network : SocialNetworkStandIn {
    explicit Network(double seconds) : seconds(seconds) {}
    void login(const std::string& permissions, const OnServiceAnswer& then) override {
        delayedCall(seconds, {this, [=, this] { SocialNetworkStandIn::login(permissions, then); }});
    }
    const double seconds;
};

class SignedIn : public testing::Test {
protected:
    // Prepares a device that holds a token but has only been played offline. The first run is made
    // without network and before the server has a record, so nothing of Ana's is on the device
    // when a test body begins.
    SignedIn() {
        Device::network = false;
        act(folder, [] {
            reach(Screen::GAME);
            States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token());
        });
        // The numbers that the tests compare with: Ana has 1500 coins and 2 of "get_help", where a
        // new guest has 1000 coins.
        server.seed("Ana", {.level = 12, .gold = 1500, .lives = 3, .items = {{"get_help", 2}, {"power_hammer", 1}}}).saveLevel(1, 3, 900);
        server.connect();
        SocialNetwork::client = make<Network>(0);
    }

    const StorageFolder folder;
    TestServer server;
};

}

TEST(Start, KeepsTheLanguageThatANewGameWasAskedFor) {
    const StorageFolder folder;
    Device::network = false;
    // The three runs share `folder`, so the language of the first is there for the others. The
    // second asks for nothing on a German device, the third asks for Spanish on a Spanish one, and
    // "fr" must win both times.
    const auto playIn = [&](const char* wanted, const char* device) {
        Settings::language = wanted;
        Device::languages = {device};
        act(folder, [&] {
            reach(Screen::GAME);
            EXPECT_EQ(LanguageData::LANGUAGE, "fr");
        });
    };
    playIn("fr", "fr");
    playIn("", "de");
    playIn("es", "es");
}

TEST(Start, GivesGuestsTheirProgressBack) {
    const StorageFolder folder;
    Device::network = false;
    Device::languages = {"pt-BR", "en"};
    act(folder, [] {
        ASSERT_TRUE(reach(Screen::GAME));  // a new player begins to play at once
        EXPECT_EQ(LanguageData::LANGUAGE, "pt");
        EXPECT_EQ(player().model.coins, 1000);
        EXPECT_EQ(player().model.hearts.amount, 4) << "the level has taken one";
        EXPECT_TRUE(FeatureUtil::isFeatureActive("quests"));
        // From 1000 coins and 4 hearts these leave 760 and 3, which the next run looks for. Only
        // one frame passes before the plug is pulled, so the changes must be in storage by then.
        player().changeCoinsAmount(-240);
        player().changeHeartsAmount(-1);
        player().model.setMaxLevel(12);
        States::setData("language", "es");
        Steps::advance(1.0 / 60);
        pullThePlug();
    });
    act(folder, [] {
        // The player is no longer new, so the start leads to the map instead of a level. The
        // stored "es" outranks the device's "pt-BR".
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_EQ(LanguageData::LANGUAGE, "es");
        EXPECT_EQ(LanguageData::localize(LanguageKey::LOADING), "Cargando");
        EXPECT_EQ(player().model.coins, 760);
        EXPECT_EQ(player().model.hearts.amount, 3);
        EXPECT_EQ(player().model.maxLevel, 12);
    });
}

TEST(Start, FitsTheScreenAndItsOwner) {
    Device::network = false;
    // On the two tall screens 400 units span the width (1080 / 2.7 and 480 / 1.2), on the 3:4
    // screen 480 (1536 / 3.2). The first language that the game knows counts: "ja" is passed over
    // for "fr_FR", and "de" is not reached. With none known, or an empty list, it is "en".
    struct {
        int width, height;
        std::vector<std::string> languages;
        bool isWide;
        double interfaceScale;
        int cell;
        std::string language;
    } const cases[] = {
        {1080, 1920, {"ja", "fr_FR", "de"}, true, 2.7, 144, "fr"},
        {1536, 2048, {"ja"}, false, 3.2, 154, "en"},  // the first board leaves room for its lesson
        {480, 800, {}, true, 1.2, 64, "en"},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.width);
        // A fresh folder for each case, because a folder keeps its first language and would carry
        // "fr" into the second case.
        const StorageFolder folder;
        Device::screenWidth = expected.width;
        Device::screenHeight = expected.height;
        Device::languages = expected.languages;
        traceListener = [](auto& line) { EXPECT_FALSE(line.starts_with("[ART]")) << line; };
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::GAME));
            EXPECT_EQ(LevelScaleUtil::isWide, expected.isWide);
            EXPECT_DOUBLE_EQ(LevelMaker::UI_SCALE_PCT, expected.interfaceScale);
            EXPECT_EQ(LevelData::SCALE_GRID, expected.cell);
            EXPECT_EQ(LanguageData::LANGUAGE, expected.language);
        });
    }
}

TEST(Start, LeavesALoadingIndicatorToWhoeverHasRaisedIt) {
    Guest(5).play([] {
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
        Steps::advance(3);
        EXPECT_FALSE(Stage::get().classic->children().empty());
    });
}

TEST_F(SignedIn, PlaysWithTheServersRecord) {
    server.addMadeUpPeople();
    server.faults.replies["Facebook/gift_sent"] = Json::read(R"({"sent": [{"gift_id": "4"}, {"gift_id": "6"}, {"gift_id": "25"}]})");
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(1);
        EXPECT_TRUE(isLoggedIn());
        EXPECT_EQ(player().model.name, "Ana");
        EXPECT_EQ(player().model.coins, 1500);
        const auto& friends = *FriendsController::getInstance().model;
        EXPECT_EQ(std::tuple(friends.total, friends.playing, friends.gifts), std::tuple(20, 6, 2));
        EXPECT_TRUE(FriendsModel::hasFriendOnList("108", friends.getNonPlayerFriends()));
        EXPECT_FALSE(server.callsOf("Quest/list").empty());
        ASSERT_TRUE(InventoryController::getInstance().model.getItemById("get_help"));

        // Adds up one field over all calls that the server has had; calls without it add 0. A
        // write sent twice would show: -1000 coins in place of -500.
        const auto saved = [&](const char* field) {
            int sum = 0;
            for (const auto& call : server.calls) sum += call.parameters["data"]["user"][field].toInt();
            return sum;
        };
        player().changeCoinsAmount(-500);
        player().changeHeartsAmount(-1);
        Steps::advance(1);
        EXPECT_EQ(saved("coins"), -500);
        EXPECT_EQ(saved("hearts"), -1);

        // The -20 is spent offline, so the server's sum stays at -500 until the network is back,
        // then becomes -520.
        Device::network = false;
        Steps::advance(2);
        player().changeCoinsAmount(-20);
        Steps::advance(10);
        EXPECT_EQ(saved("coins"), -500);
        Device::network = true;
        Steps::advance(2);
        EXPECT_EQ(saved("coins"), -520);
    });
}

// Whatever the server does, somebody can play.
TEST_F(SignedIn, PlaysAsAGuestWhenTheServerFails) {
    const Value wrong = Value::List{1, "two"};
    struct {
        const char* name;
        std::function<void(TestServer&)> spoil;
    } const cases[] = {
        {"nobody there", [](auto& server) { server.faults.isGone = true; }},
        {"silence", [](auto& server) { server.faults.delay = INFINITY; }},
        {"a web page", [](auto& server) { server.faults.wrongBody = "<html>Please log in to this network</html>"; }},
        {"nothing", [](auto& server) { server.faults.wrongBody = "null"; }},
        {"half a reply", [](auto& server) { server.faults.wrongBody = R"({"user": [{"coins": 15)"; }},
        {"a list", [](auto& server) { server.faults.wrongBody = R"([1, "two"])"; }},
        {"an error", [](auto& server) { server.faults.wrongBody = R"({"error": "maintenance"})"; }},
        {"login refused",
         [](auto& server) {
             server.faults.replies["login/in"] = Value::Object{{"error", 1}};
         }},
        {"no such player", [](auto& server) { server.faults.replies["user"] = Value::List{}; }},
        {"a player of the wrong kind", [&](auto& server) { server.faults.replies["user"] = Value::List{wrong}; }},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        act(folder, [&] {
            expected.spoil(server);
            ASSERT_TRUE(reach(Screen::GAME));
            // Only "silence" has a delay, so the other nine cases advance by 1. The 1000 coins
            // below are the guest's own; 1500 would be Ana's.
            Steps::advance(server.faults.delay > 0 ? 30 : 1);  // until the login has given up
            EXPECT_FALSE(isLoggedIn());
            EXPECT_EQ(player().model.coins, 1000);
            EXPECT_EQ(player().model.name, "ANDROID Player");
        });
    }
}

TEST_F(SignedIn, KnowsTheSwitchesOfTheLastStart) {
    server.faults.replies["mobile/features"] = Json::read(R"({"features": [{"name": "crosspromotion", "status": "on"}]})");
    // The order matters: the first run fetches the switch and leaves it in `folder`, and the other
    // two get no reply and must find it there.
    for (const std::string_view state : {"there", "gone", "silent"}) {
        act(folder, [&] {
            server.faults.isGone = state == "gone";
            if (state == "silent") server.faults.delay = INFINITY;
            ASSERT_TRUE(reach(Screen::MAP));
            EXPECT_TRUE(FeatureUtil::isFeatureActive("crosspromotion"));
        });
    }
}

// All but the player's own record may be nonsense.
TEST_F(SignedIn, MissesOnlyWhatTheServerKeepsBack) {
    for (const Value& wrong : {Value(), Value(7), Value("text"), Value(Value::List{1}), Value(Value::Object{{"features", "x"}})}) {
        SCOPED_TRACE(Json::write(wrong));
        act(folder, [&] {
            // The login and "user" are not in this list, which is why Ana still signs in with her
            // 1500 coins.
            for (const char* service : {"mobile/features", "game/config", "level", "friend", "inventory", "Facebook/gifts",
                                        "Facebook/gift_sent", "Facebook/friends_count", "Object/sync"}) {
                server.faults.replies[service] = wrong;
            }
            ASSERT_TRUE(reach(Screen::MAP, 20));
            Steps::advance(1);
            EXPECT_TRUE(isLoggedIn());
            EXPECT_EQ(player().model.coins, 1500);
        });
    }
}

TEST_F(SignedIn, TakesTheGuestsPlaceWhenTheLoginTookLong) {
    // The answer takes 30, so the level is reached as a guest and the login falls into the 20
    // advanced afterwards. Ana has to replace the guest in a game that is already running.
    SocialNetwork::client = make<Network>(30);
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::GAME, 17));
        EXPECT_EQ(player().model.name, "ANDROID Player");
        Steps::advance(20);
        EXPECT_TRUE(isLoggedIn());
        EXPECT_EQ(player().model.name, "Ana");
    });
    // The server knows the token, but has lost the player: nothing of the guest's may go to the record.
    act(folder, [&] {
        server.faults.replies["user"] = Value::List{};
        ASSERT_TRUE(reach(Screen::MAP, 17));
        Steps::advance(20);
        EXPECT_FALSE(isLoggedIn());
    });
}

// Whatever keeps the server away, and for however long: nobody waits for it, and nothing is lost.
TEST_F(SignedIn, KeepsWhatWasPlayedWithoutTheServer) {
    const auto hints = [] { return InventoryController::getInstance().model.getItemById("get_help")->quantity; };
    const auto stars = [](const char* level) { return LevelController::getInstance().model.getLevelModelByID(level)->maxStars; };
    // What one run adds: 70 coins and one "get_help". Three runs call it, each with the server
    // kept away in another manner, so the changes pile up on the device until the third run's
    // login.
    const auto play = [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_EQ(stars("1"), 3) << "the device remembers the account";
        player().changeCoinsAmount(70);
        InventoryController::getInstance().changeAmount("get_help", 1);
    };
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(1);
    });
    act(folder, [&] {
        Device::network = false;
        play();
    });
    act(folder, [&] {
        server.faults.isSilent = true;
        play();
        Steps::advance(60);
    });
    act(folder, [&] {
        server.faults.delay = 4500;
        play();
        EXPECT_EQ(player().model.name, "ANDROID Player");
        player().model.setMaxLevel(25);
        Steps::advance(40);
        EXPECT_TRUE(isLoggedIn());
        EXPECT_EQ(player().model.name, "Ana");
        // The server's record plus the three runs: 1500 + 210 = 1710 coins and 2 + 3 = 5 hints.
        // Levels are not added; the higher one counts, 25 over the seeded 12.
        EXPECT_EQ(std::tuple(player().model.coins, hints(), player().model.maxLevel), std::tuple(1500 + 3 * 70, 2 + 3, 25));
        EXPECT_EQ(Json::read(server.callsOf("Object/sync").at(0)["data"].toText())["max_level"], 25);
    });
    act(folder, [&] {
        server.faults.replies["inventory"] = Value();
        ASSERT_TRUE(reach(Screen::MAP));
        Steps::advance(5);
        // Delivering the same changes again would give 1710 + 210 = 1920.
        EXPECT_EQ(player().model.coins, 1500 + 3 * 70) << "the server is not told a second time";
        EXPECT_EQ(hints(), 5) << "without its list, the device's holds";
    });
}

TEST_F(SignedIn, KeepsAWriteThatWasUnderWayWhenTheGameEnded) {
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        // The server falls silent only once the map is reached, so the write of 70 is still
        // unanswered when the plug is pulled.
        server.faults.isSilent = true;
        player().changeCoinsAmount(70);
        Steps::advance(1);
        pullThePlug();
    });
    act(folder, [&] {
        server.faults.delay = 200;
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_TRUE(isLoggedIn());
        EXPECT_EQ(player().model.coins, 1570) << "the record can't know of it yet";
    });
}

// The whole game with its real client, and the server on a port.
TEST_F(SignedIn, DeliversFiftyWritesOverAKill) {
    Http::carrier = nullptr;
    // Runs the game until `isDone`, or for 6000 steps at most. Each step sleeps 5 ms, as replies
    // over a port need real time, and moves the game by 1/60: about 30 real seconds for 100 of the
    // game. The last call tells success from giving up.
    const auto until = [](const std::function<bool()>& isDone) {
        for (int step = 0; step < 6000 && !isDone(); step++) {
            usleep(5000);
            Steps::advance(1.0 / 60);
        }
        return isDone();
    };
    const auto signIn = [&] {
        static const auto port = make<LoopbackServer>(server.rule());
        Settings::apiHost = port->address();
        return until([] { return player().model.name == "Ana"; });
    };
    // The values of one field in the order of their arrival. Saves without that field are skipped,
    // not counted as 0, so the list can be compared whole.
    const auto arrived = [&](const char* field) {
        std::vector<int> changes;
        for (const auto& call : server.callsOf("object/save")) {
            if (call["data"]["user"].has(field)) changes.push_back(call["data"]["user"][field].toInt());
        }
        return changes;
    };
    // Numbers that all differ, so that a lost, doubled or swapped write shows in the comparison.
    std::vector<int> fifty(50);
    std::iota(fifty.begin(), fifty.end(), 1);
    act(folder, [&] {
        ASSERT_TRUE(signIn());
        player().changeHeartsAmount(-1);
        player().changeCoinsAmount(-100);
        // Both writes must be through before the server goes, or they would mix with the fifty.
        // They leave Ana 1500 - 100 = 1400 coins.
        ASSERT_TRUE(until([] { return !SyncController::getInstance().hasChanges(Ledger::getAccount()); }));
        ASSERT_TRUE(until([&] { return !arrived("hearts").empty(); }));
        EXPECT_EQ(arrived("coins"), std::vector{-100});
        server.faults.isGone = true;
        for (const int coins : fifty) GameRequestController::getInstance().saveCoins(coins);
        Steps::advance(0.1);
        pullThePlug();
    });
    act(folder, [&] {
        ASSERT_TRUE(signIn());
        // `signIn` returns as soon as the name is there, so the coins get time to move off 1400.
        // They must end at 1400 + 1275 = 2675.
        EXPECT_TRUE(until([] { return player().model.coins != 1400; }));
        EXPECT_EQ(arrived("coins"), fifty);
        EXPECT_EQ(player().model.coins, 1400 + 50 * 51 / 2);
    });
}
