// A player's record comes late, when the game goes on already with what the phone knows. Whatever has been begun by then ends for whom it
// was begun.
#include "base/config/RankingGlobal.h"
#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "harness/Sight.h"
#include "harness/TestServer.h"
#include "meta/account/AccountRecord.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/ranking/MobileRankingView.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreView.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

// Ana's phone, at level 20 and with 1500 gold bars.
class Arrival : public testing::Test {
protected:
    // Every test begins with this finished start, in which the phone signs in once. The starts
    // that a test then plays find what this one left on the phone.
    Arrival() {
        useSmallScreen();
        server.seed("Ana", {.level = 20, .points = 900, .gold = 1500});
        server.seed("Bruno", {.level = 8, .gold = 50});
        server.connect();
        phone.play([] {
            FacebookConnectUtil::connect();
            Steps::advance(3);
        });
    }

    // A start with somebody whose record is on its way for some seconds, and then the items that belong to it, unless the phone has them.
    void play(const std::string& name, const std::function<void()>& then) {
        server.connect(name);
        // The name is copied into the carrier, since the carrier stays in place after this call,
        // when the caller's temporary string is gone.
        Http::carrier = make<StandInNetwork>([=, this](const Http::Request& request) {
            constexpr double DELAY = 4500;
            auto reply = server.answer(request);
            const auto asksFor = [&](const char* part) { return request.address.find(part) != std::string::npos; };
            if (asksFor("data=user") || asksFor("data=inventory")) reply.delay = DELAY;
            const bool isOwner = server.account(name).id() == Ledger::getAccount();
            // The owner's record counts from its own reply. For somebody else the items must
            // follow, with a delay of their own: asked for at 1000 ms, the record is due at 5500
            // for the owner and at 10000 for another. A later request for the user moves the time
            // again.
            if (asksFor("data=user")) record = Steps::now() + (isOwner ? DELAY : 2 * DELAY);
            return reply;
        });
        phone.play(then);
    }
    // A failed ASSERT leaves just the lambda, so the network still comes back for the next start.
    void playOffline(const std::function<void()>& then) {
        Device::network = false;
        phone.play(then);
        Device::network = true;
    }

    // The record's time is in milliseconds, the step in seconds: due at 9000, with the clock at
    // 2000 and -0.3 given, it advances 7 - 0.3 = 6.7 seconds. The request for the user must have
    // gone out before, or the time is still 0.
    void advanceToRecord(double secondsAfter) { Steps::advance((record - Steps::now()) / 1000 + secondsAfter); }
    static UserDataModel& profile() { return UserDataController::getInstance().model; }

    const Guest phone{2};
    TestServer server;
    double record = 0;  // comes at this time
};

}

// He taps a level that he has never reached, while her gold still flies.
TEST_F(Arrival, OfAnotherPlayerOpensNoLevelThatWasTappedBefore) {
    // This gold is won before the other player signs in, so it belongs to Ana: 1500 + 200 makes
    // the 1700 at the end, while Bruno stays at 50.
    playOffline([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 200)); });
    play("Bruno", [&] {
        ASSERT_TRUE(wait([] { return findButton("$play") != nullptr; }, 3));
        // The press comes 0.3 seconds before the record is due and the tap about 0.5 after it, yet
        // the name is awaited after the tap.
        advanceToRecord(-0.3);
        press("$play");
        Steps::advance(0.8);
        tap(*SectionController::getInstance().view->getButton(20)->button);
        ASSERT_TRUE(wait([] { return profile().name == "Bruno"; }));
        // Time for a late opening to show itself; an empty level id right after the change would
        // prove little.
        Steps::advance(4);
        EXPECT_EQ(LevelController::getInstance().currentLevelID, "");
        EXPECT_EQ(std::pair(profile().coins, profile().maxLevel), std::pair(50, 8));
    });
    play("Ana", [&] {
        advanceToRecord(1);
        EXPECT_EQ(std::pair(profile().coins, profile().maxLevel), std::pair(1700, 20));
    });
}

TEST_F(Arrival, OfAnotherPlayerWaitsForNoLevelsWindow) {
    play("Bruno", [&] {
        // The button must be seen first, or its absence at the end would say nothing about the
        // change of player.
        ASSERT_TRUE(wait([] { return findButton("questButton"); }, 1));
        // Level 5 is within reach of both players, so the window cannot have closed for being too
        // high for him.
        EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, "5"));
        ASSERT_TRUE(LevelController::getInstance().detail);
        advanceToRecord(0.5);
        EXPECT_EQ(profile().name, "Bruno");
        EXPECT_FALSE(LevelController::getInstance().detail);
        EXPECT_FALSE(findButton("questButton")) << "he is below its level";
    });
}

// Hers is the first of the ladder, his the last.
TEST_F(Arrival, OfAnotherPlayerPaysEachTheirOwnDailyPrize) {
    playOffline([] { profile().setDaily(Value::Object{{"days", 1}, {"received", "false"}}); });
    // In whole seconds, as the division by 1000 shows: 1,000,000,500 ms gives 1,000,000 - 86,400 =
    // 913,600.
    const double yesterday = std::floor(Steps::date().milliseconds / 1000) - 24 * 3600;
    server.account("Bruno").set("daily", Value::Object{{"days", 4}, {"last", yesterday}});
    play("Bruno", [&] {
        const auto isOffered = [] { return findButton("$button") != nullptr; };
        ASSERT_TRUE(wait(isOffered, 4));
        advanceToRecord(1);
        // The first press is for the prize that was offered before the record came, the second for
        // his own.
        press("$button");
        Steps::advance(1);
        ASSERT_TRUE(wait(isOffered, 5));
        Steps::advance(0.5);
        press("$button");
        Steps::advance(2);
        EXPECT_EQ(profile().name, "Bruno");
        // Allows 140 to 159, his 50 and a prize of 90 to 109. Her 25, which show in the 1525
        // below, would lift him to at least 165 if they were booked to him.
        EXPECT_NEAR(profile().coins, 50 + 90 + 9.5, 9.5);
    });
    play("Ana", [&] {
        advanceToRecord(1);
        EXPECT_EQ(profile().coins, 1525);
    });
}

TEST_F(Arrival, OfAnotherPlayerForgetsWhichFriendsHaveBought) {
    server.account("Bruno").set("paying", true);
    play("Ana", [&] {
        advanceToRecord(1);
        auto& store = StoreController::getInstance();
        // A hidden line reads as empty, whatever text it still holds. The store is closed again
        // afterwards, so that the next reading opens it anew.
        const auto readNames = [&] {
            store.loadAndShow();
            Steps::advance(1);
            auto& line = store.view->content->text("$friends");
            const auto names = line.visible ? line.text() : "";
            store.hide();
            Steps::advance(1);
            return names;
        };
        EXPECT_TRUE(readNames().starts_with("Bruno"));
        server.connect("Bruno");
        // The player changes within one start, with the same store controller alive, so names kept
        // from the first opening could turn up in the second.
        RankingGlobal::hasFacebookData = false;
        FacebookConnectUtil::connect();
        ASSERT_TRUE(wait([] { return profile().name == "Bruno"; }));
        Steps::advance(3);
        EXPECT_EQ(readNames(), "");
    });
}

TEST_F(Arrival, OfAnotherPlayerIsNoticedWithoutTheSocialNetworksIds) {
    // Gives the server's whole reply, but with a user list of one player whose social network id
    // is removed.
    const auto find = [&](const char* name) {
        Value reply = server.call(name, "object/find", Value::Object{{"data", "user,level,inventory"}});
        Value player = reply["user"].at(0);
        player.remove("facebook_id");
        reply.set("user", Value::List(1, player));
        return reply;
    };
    const auto ana = find("Ana"), bruno = find("Bruno");
    playOffline([&] {
        auto& record = AccountRecord::getInstance();
        ASSERT_TRUE(record.take(ana, AccountRecord::getStamp()));
        // Her record was taken just before, so his meets another's figures. 50 and 8 show that
        // they are replaced: keeping the higher ones would leave 1500 and 20.
        ASSERT_TRUE(record.take(bruno, AccountRecord::getStamp()));
        EXPECT_EQ(std::pair(profile().coins, profile().maxLevel), std::pair(50, 8));
    });
}

TEST_F(Arrival, OfTheOwnerForgetsNoLevelThatWasTappedBefore) {
    playOffline([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 200)); });
    play("Ana", [&] {
        ASSERT_TRUE(wait([] { return findButton("$play") != nullptr; }, 3));
        // Here the tap falls about 0.2 seconds before the record is due, and the level must still
        // open once it has come.
        advanceToRecord(-1);
        press("$play");
        Steps::advance(0.8);
        tap(*SectionController::getInstance().view->getButton(20)->button);
        // This check also acts: each time it finds another window in the way it closes it and lets
        // the wait go on.
        const auto isOpen = [] {
            if (LevelController::getInstance().detail) return true;
            if (Sight::findInReach("$close")) press("$close");  // what the map offers first
            return false;
        };
        ASSERT_TRUE(wait(isOpen, 10));
        EXPECT_EQ(LevelController::getInstance().currentLevelID, "20");
    });
}

// Her friends are known only with her record.
TEST_F(Arrival, OfTheOwnerFillsTheStripOfFriendsInALevelsWindow) {
    // Added after the phone's first sign-in, so that start cannot have brought her.
    server.seed("Clara", {.level = 8, .points = 700});
    play("Ana", [&] {
        // The window opens before the record is due, so its strip has to be filled while it is
        // already showing.
        EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, "5"));
        advanceToRecord(3);
        ASSERT_TRUE(RankingGlobal::hasFacebookData);
        // Two of the three seeded players were given points, Ana 900 and Clara 700.
        EXPECT_EQ(RankingController::getInstance().view->gpuContainer->children().size(), 2u);
    });
}
