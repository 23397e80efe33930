/*
 * Signs guests in to an account and hands out rewards, with the game running inside play() and a
 * test server that records the calls it gets. The Connect tests go through connect(), which lets
 * thirty seconds pass and returns what the callback reported, and then compare the profile with
 * the server's calls. The Rewards tests mostly broadcast a RewardEvent and take it with collect(),
 * so that coins, lives and items show whether it was paid once. A Guest that plays again begins
 * with what its last play left behind, and several tests rely on that.
 */
#include <cmath>

#include "base/config/RankingGlobal.h"
#include "base/player/Gift.h"
#include "base/player/InventoryController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/ScreenManager.h"
#include "harness/TestServer.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/value/Json.h"
#include "tests/support/Road.h"

namespace {

UserDataModel& profile() { return UserDataController::getInstance().model; }

// Presses the button of a reward, twice; false when there is none.
bool collect() {
    Steps::advance(1);
    const auto* const button = findButton("$play");
    if (!button) return false;
    tap(*button);
    // The second tap is what makes the totals in the tests meaningful: a reward paid per tap would
    // give 1004 coins where 1002 are expected.
    tap(*button);
    Steps::advance(2);
    return true;
}

// A guest on level 25, with a network and a server.
struct Connect : testing::Test {
    Connect() {
        server.seed("Ana", {.level = 12, .gold = 1500, .lives = 3, .wasConnected = false});
        server.connect();
    }

    // What the caller has heard by the time that all is over.
    std::string connect() {
        heard.clear();
        auto& network = SocialNetworkController::getInstance();
        // Answers are strung together, so "yes" stands for exactly one answer, "yesyes" would be
        // two, and an empty string none.
        network.connectFacebook({&network, [this](bool isSignedIn) { heard += isSignedIn ? "yes" : "no"; }}, "result", 25);
        // A silent service must have been given up within these thirty seconds, because the
        // failing cases expect a "no" and not silence.
        Steps::advance(30);
        return heard;
    }

    const Guest guest{25};
    TestServer server;
    std::string heard;
};

}

TEST_F(Connect, TakesTheGuestIntoTheAccount) {
    guest.play([&] {
        server.calls.clear();
        EXPECT_EQ(connect(), "yes");
        std::string order;
        for (const auto& call : server.calls) order += call.service + " ";
        // Only the beginning is compared, so further calls may follow without breaking the test.
        EXPECT_TRUE(order.starts_with("login/in Object/sync Facebook/gifts object/find Mobile/save_platform Object/sync ")) << order;
        const auto progress = Json::read(server.callsOf("Object/sync").at(0)["data"].toText());
        EXPECT_EQ(progress["current_section"], "3");
        // A guest on level 25 has 24 levels behind him. The list counts from zero, so index 20
        // holds stage "21".
        EXPECT_EQ(progress["stages"].size(), 24u);
        EXPECT_EQ(progress["stages"].at(20), Json::read(R"({"stage": "21", "points": null, "stars": 1, "unlocked": "false"})"));
        // The last two parts are the arguments that connect() hands to connectFacebook, "result"
        // and 25.
        EXPECT_EQ(server.callsOf("Mobile/session").at(0)["source"], "android_result_25");
        // The name comes from the account, but the guest's level 25 outweighs the account's 12.
        // The coins are the account's 1500 and 1000 on top.
        EXPECT_EQ(std::tuple(profile().name, profile().maxLevel, profile().coins), std::tuple("Ana", 25, 1500 + 1000));
        EXPECT_TRUE(collect());
        // The window adds 100 to the 2500, once despite two taps, and the server must end up with
        // the same sum as the device.
        EXPECT_EQ(profile().coins, 2600);
        EXPECT_EQ(server.account().gold(), 2600);
    });
    guest.play([&] { EXPECT_TRUE(RankingGlobal::hasFacebookData) << "the next start signs in by itself"; });
}

TEST_F(Connect, PaysAnAccountOnlyOnce) {
    guest.play([&] {
        // The flag has to be set before connect(). With it, neither the 1000 coins nor the
        // window's 100 are given, and the account's 1500 stay as they are.
        server.account().set("has_facebook_connect", true);
        EXPECT_EQ(connect(), "yes");
        EXPECT_FALSE(collect());
        EXPECT_EQ(profile().coins, 1500);
    });
}

TEST_F(Connect, LeavesTheGuestAloneWhenItFails) {
    guest.play([&] {
        // Each fault stops the sign-in in another way: no server, a refusal, an empty user, and
        // silence at two different calls. Whatever was already taken over by then must be undone.
        const std::function<void()> faults[] = {
            [&] { server.faults.isGone = true; },
            [&] { server.faults.replies["login/in"] = Json::read(R"({"error": "who?"})"); },
            [&] { server.faults.replies["user"] = Value(); },
            [&] { server.faults.silent = {"Object/sync"}; },
            [&] { server.faults.silent = {"object/find"}; },
        };
        for (const auto& spoil : faults) {
            // The loop runs by reference, so the distance from the start of the array is the index
            // of the fault, 0 to 4.
            SCOPED_TRACE(&spoil - faults);
            spoil();
            EXPECT_EQ(connect(), "no");
            EXPECT_FALSE(RankingGlobal::hasFacebookData);
            EXPECT_EQ(std::tuple(profile().name, profile().coins), std::tuple("ANDROID Player", 1000));
            EXPECT_TRUE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull());
            EXPECT_TRUE(reach(Screen::MAP, 0)) << "nothing covers the map";
            // Without this reset the faults would pile up, and the last attempt could not succeed.
            server.faults = {};
        }
        // Still the same session: five failures in a row must leave nothing behind that blocks a
        // sixth try.
        EXPECT_EQ(connect(), "yes");
        EXPECT_EQ(profile().name, "Ana");
    });
}

TEST_F(Connect, ShowsTheFriendsThoughTheServerIsSilentOnTheirNumber) {
    guest.play([&] {
        connect();
        // Silenced only now, so that the sign-in itself goes through undisturbed.
        server.faults.silent = {"Facebook/friend"};
        bool isShown = false;
        FacebookConnectUtil::requestFriendsPermission(
            {&SocialNetworkController::getInstance(), [&](bool isGranted) { isShown = isGranted; }});
        Steps::advance(2);
        EXPECT_TRUE(isShown);
    });
}

TEST_F(Connect, LetsFriendsSendEachOtherLives) {
    guest.play([&] {
        // Sends one event and returns the gifts that reached the server, as "id to receiver". The
        // receiver is written as JSON, which keeps a single friend ("102") apart from a list
        // (["7","8"]). Two gifts would run together in the string and fail the comparison.
        const auto sent = [&](const GiftEvent& event) {
            server.calls.clear();
            EventBroadcaster::broadcastEvent(event);
            Steps::advance(1);
            EXPECT_FALSE(SocialNetworkController::facebookRequest);
            std::string gifts;
            for (const auto& gift : server.callsOf("Facebook/gift_send"))
                gifts += gift["gift_id"].toText() + " to " + Json::write(gift["facebook_id"]);
            return gifts;
        };
        EXPECT_EQ(sent({GiftEvent::REQUEST, Gift::HEART_REQUEST}), "") << "a guest has nobody to ask";
        connect();
        UserDataController::getInstance().changeHeartsAmount(-2);
        EXPECT_EQ(sent({GiftEvent::REQUEST, Gift::ENERGY_REQUEST}), R"(5 to "closest_friends")");
        // A plain heart is no request, so a REQUEST event that carries one sends nothing.
        EXPECT_EQ(sent({GiftEvent::REQUEST, Gift::HEART}), "");
        EXPECT_EQ(sent({GiftEvent::RETURN_REQUEST, Gift::HEART_REQUEST, 1, "102"}), R"(5 to "102")");
        EXPECT_EQ(sent({GiftEvent::SEND_GIFT_LIST, Gift::HEART, 1, "", "", {"7", "8"}}), R"(4 to ["7","8"])");
        EXPECT_EQ(sent({GiftEvent::SEND_GIFT, Gift::HEART_NO_RETURN, 1, "102"}), R"(6 to "102")");
        EXPECT_EQ(States::getData(States::USER_DATA_HEARTS), "4") << "the life is kept on the device";
        // Nothing goes out for these two, yet they may change the lives: 4 were stored before
        // them, and 5, not 6, are there afterwards.
        for (int i = 0; i < 2; i++) EXPECT_EQ(sent({GiftEvent::SEND_GIFT, Gift::NOTHING, 1, "102"}), "");
        EXPECT_EQ(profile().hearts.amount, 5);
        // The result is ignored because sent() lists only gift_send calls. It has emptied the
        // record first, so the first gift_receive belongs to this event.
        sent({GiftEvent::REMOVE_GIFT_ENTRY, Gift::HEART, 1, "102", "g1"});
        EXPECT_EQ(server.callsOf("Facebook/gift_receive").at(0)["id"], "g1");
    });
}

TEST(Rewards, AreHandedOverOnce) {
    // The rows build on each other within one game, with an amount of 2 each time: coins go from
    // 1000 to 1002, lives from 1 to 3, wands from 0 to 2 to 4. Rows that pay nothing repeat the
    // totals before them, so changing the order means recalculating the table.
    const struct {
        int type;
        bool hasWindow;
        int gold, lives, wands;
    } cases[] = {{RewardType::GOLD, true, 1002, 1, 0},      {RewardType::LIFE, true, 1002, 3, 0},  {RewardType::WAND, true, 1002, 3, 2},
                 {RewardType::WAND, true, 1002, 3, 4},      {RewardType::USED, true, 1002, 3, 4},  {12, true, 1002, 3, 4},
                 {RewardType::CONTINUE, false, 1002, 3, 4}, {RewardType::PLAYS, false, 1002, 3, 4}};
    Guest(5).play([&] {
        UserDataController::getInstance().changeHeartsAmount(-4);
        const auto wands = [] {
            const auto* const item = InventoryController::getInstance().model.getItemById("magic_piece");
            return item ? item->quantity : 0;
        };
        // The guest may own some from the start, so only the difference is compared.
        const int freeWands = wands();
        for (const auto& expected : cases) {
            SCOPED_TRACE(expected.type);
            EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, expected.type, 2));
            EXPECT_EQ(collect(), expected.hasWindow);
            EXPECT_EQ(std::tuple(profile().coins, profile().hearts.amount, wands() - freeWands),
                      std::tuple(expected.gold, expected.lives, expected.wands));
        }
    });
}

TEST(Rewards, NeverCoverALevelThatIsJustBeginning) {
    Device::network = false;
    const StorageFolder folder;
    act(folder, [] {
        while (ScreenManager::getInstance().getCurrentScreenId().empty()) Steps::advance(1.0 / 60);
        // The loop goes frame by frame, so the reward arrives as soon as there is a first screen.
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 100));
        Steps::advance(3);
        EXPECT_FALSE(findButton("$play"));
    });
}

TEST(Rewards, ThatComeAfterPlayWaitUntilTheMapIsBack) {
    Guest(8).play([] {
        road::open("8");
        press("$play");
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 100));
        Steps::advance(5);
        // The level's own button has the same name, so this also requires that its window has
        // gone.
        EXPECT_FALSE(findButton("$play"));
        road::quit();
        road::waitForResult();
        press("LevelResultClose.png");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_TRUE(collect());
        EXPECT_EQ(profile().coins, 1100);
    });
}

TEST(Rewards, WaitForAPlayerWhoLeftTooEarly) {
    const Guest guest(5);
    guest.play([] {
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 100));
        Steps::advance(1);
        // The reward has been created but not collected, so it must have been stored by now to
        // survive.
        pullThePlug();
    });
    // The first start still finds the reward and pays 100. The second finds none, and the coins
    // stay at 1100.
    for (const bool isWaiting : {true, false}) {
        guest.play([=] {
            EXPECT_EQ(collect(), isWaiting);
            EXPECT_EQ(profile().coins, 1100);
        });
    }
}

TEST(Rewards, OfACodeWhoseAnswerWasLostComeWhenItsLinkIsOpenedAgain) {
    const Guest guest(5);
    TestServer server;
    server.connect();
    const auto openLink = [] {
        for (int tap = 0; tap < 2; tap++) Device::onLink.call("runemeadow://redeem?id=GOLD");
        Steps::advance(1);
    };
    // The request reaches the server, but its answer does not come before the plug is pulled.
    server.faults.delays["mobile/redeem_code"] = INFINITY;
    guest.play([&] {
        openLink();
        pullThePlug();
    });
    server.faults = {};
    // In both starts the link is opened twice but brings one window, hence the second collect()
    // that finds nothing. The coins are 1500 each time, so the second start shows the window
    // without adding to them.
    for (int time = 0; time < 2; time++) {
        guest.play([&] {
            openLink();
            EXPECT_TRUE(collect());
            EXPECT_FALSE(collect());
            EXPECT_EQ(profile().coins, 1500);
        });
    }
}
