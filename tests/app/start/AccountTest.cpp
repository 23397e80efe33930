/*
 * Plays the game on a device folder against a test server and checks that gold, items, lives and
 * progress reach the right account once, whatever goes wrong in between. Most tests seed accounts,
 * choose with connect who signs in next, and then run visits on the same folder, so that a later
 * visit finds what an earlier one has saved. Faults of the server, a missing network and
 * pullThePlug break the way between the two. The expected figures are sums of what the device and
 * the account had before, often written out as such.
 */
#include <cmath>
#include <limits>

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelData.h"
#include "base/config/PackUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/FriendGiftsModel.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "harness/Sight.h"
#include "harness/TestServer.h"
#include "meta/account/AccountRecord.h"
#include "meta/account/FacebookSyncController.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/reward/RewardEvent.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"
#include "tests/support/Guest.h"
#include "tests/support/Road.h"

namespace {

constexpr auto HAMMER = "power_hammer";

UserDataController& player() { return UserDataController::getInstance(); }
UserDataModel& profile() { return player().model; }
InventoryController& inventory() { return InventoryController::getInstance(); }
int starsOf(int level) { return LevelController::getInstance().model.getLevelModelByID(std::to_string(level))->maxStars; }

// Three seconds are enough for a server without delays. The outcome isn't checked here, as some
// tests sign in against a server that answers wrongly.
void signIn() {
    FacebookConnectUtil::connect();
    Steps::advance(3);
}

// How many there were.
int collectRewards() {
    int count = 0;
    // Waits three seconds before each look, also after the last press, and ends at the first look
    // without the button. With two rewards it looks three times and returns 2.
    for (Steps::advance(3); findButton("$play"); Steps::advance(3), count++) press("$play");
    return count;
}

// Ana's device, on which she has signed in before.
struct Accounts : testing::Test {
    // Leaves a folder on which Ana is signed in. Her account counts as connected before, so she
    // finds the seeded gold and not the guest's on top: 1500, not 2500.
    void remember(const TestServer::Seed& seed = {.level = 4, .gold = 1500, .lives = 3, .items = {{HAMMER, 1}}}) {
        server.seed("Ana", seed);
        server.connect();
        guest.play(signIn);
    }
    void playOffline(const std::function<void()>& play) {
        Device::network = false;
        guest.play(play);
        // Put back for the visits that follow. A play may also switch the network on by itself, to
        // have it return in the middle of a run.
        Device::network = true;
    }

    // Begins with 1000 gold and 3 hammers, on which many of the sums below rest.
    const Guest guest{2};
    TestServer server;
};

}

// Each finds the store that would be there if the other had never come, whatever is in it, and with the game killed in the step of each
// change: before that is saved, and right after it.
TEST_F(Accounts, ThatShareADeviceFindAllThatTheyHaveLeft) {
    // A key that no other code knows, so that a change of accounts which moves a fixed list of
    // keys would be found out.
    constexpr auto KEY = "of a feature to come";
    useSmallScreen();
    Steps::setDate({1'500'000'000'000});
    server.seed("Bruno", {.level = 3, .gold = 50});
    remember({.level = 20, .gold = 1500, .lives = 3, .items = {{HAMMER, 1}}});
    guest.play([&] {
        States::setData(KEY, "Ana's");
        // KEEP makes the debt wait until somebody asks for it, so it is still there to be compared
        // at the end.
        Ledger::owe("prize", {.gold = 9}, Ledger::KEEP);
        profile().setPayingUser(true);
        profile().startInfiniteLives({Steps::date().milliseconds + 86'400'000});
        player().changeCoinsAmount(70);
        Steps::advance(2);
    });
    // Starts the game on the folder, lets it settle and returns the store's content as it is for
    // the player at that moment. It goes through a file in the folder, and the run is ended right
    // after that is written.
    const auto getAnasThings = [](const StorageFolder& folder) {
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            Steps::advance(2);
            const auto isPlayers = [](std::string_view key) {
                // Keys with these beginnings are left out of the comparison. They hold the other
                // accounts' progress, the access token and the rows for the sync, which may differ
                // when somebody else has played.
                const auto devices = {"runemeadow_progress_", "runemeadow_user_access_token", "runemeadow_sync_new_rows"};
                return std::ranges::none_of(devices, [key](const char* start) { return key.starts_with(start); });
            };
            Files::write(folder.path / "things", Json::write(SharedObjectPersist::getInstance().takeOut(isPlayers)));
            pullThePlug();
        });
        return Json::read(Files::read(folder.path / "things").value());
    };
    const StorageFolder alone;
    // The copy is made before Bruno comes, so it shows what Ana would find if she had never shared
    // the device.
    std::filesystem::copy(guest.folder.path, alone.path, std::filesystem::copy_options::recursive);
    const auto expected = getAnasThings(alone);
    EXPECT_EQ(expected[KEY], "Ana's");

    // Two runs on the same folder. The first is killed while the change is being saved, so the
    // next has to make it again; the second is killed in the step after which the new id is in the
    // store.
    const auto changeUnderKills = [&](const std::string& before, const std::string& after) {
        server.connect(after);
        for (const bool isSaved : {false, true}) {
            act(guest.folder, [&] {
                const auto killAfterChange = [id = server.account(before).id()] {
                    if (States::getData(States::USER_DATA_ID).toText(id) != id) pullThePlug();
                };
                // Joins the save itself, so that the kill comes before the new state is on the
                // disk. Without it the check after the step would be the first to notice.
                if (!isSaved) Steps::onSave.add({&player(), killAfterChange});
                // Ten seconds in steps of a sixtieth, so that the kill comes in the very step of
                // the change. Whoever gets past the loop has seen no change at all.
                for (int step = 0; step < 600; step++) {
                    Steps::advance(1.0 / 60);
                    killAfterChange();
                }
                FAIL() << after << " has not come";
            });
        }
    };
    changeUnderKills("Ana", "Bruno");
    guest.play([] {
        EXPECT_EQ(std::tuple(profile().name, profile().coins, profile().isPayingUser), std::tuple("Bruno", 50, false));
        EXPECT_TRUE(States::getData(KEY).isNull() && !profile().hasInfiniteLives && !Ledger::getOwed("prize"));
        // Bruno writes under the same key and earns gold, so that a mix-up of the two would show
        // when Ana is back.
        States::setData(KEY, "Bruno's");
        player().changeCoinsAmount(7);
        Steps::advance(1);
    });
    changeUnderKills("Bruno", "Ana");
    const auto found = getAnasThings(guest.folder);
    for (const auto& [key, value] : expected.object()) EXPECT_EQ(Json::write(found[key]), Json::write(value)) << key;
    // Equal sizes show that nothing of Bruno's has been added, which the loop over Ana's keys
    // can't see.
    EXPECT_EQ(found.size(), expected.size());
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
    // Steps of a sixtieth of a second: 8 is about 0.13 s and 56 about 0.93 s. They lie closest
    // from 17 to 21. With -1 and 0 the visit lasts five seconds instead.
    for (const int step : {-1, 0, 8, 11, 14, 17, 18, 19, 20, 21, 24, 32, 44, 56}) {
        SCOPED_TRACE(step);
        const StorageFolder folder;
        // A fresh copy and a new server for every step, so that no kill builds on the one before.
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
            // A late kill may leave the account connected already. A second sign-in is needed just
            // where the first did not get that far.
            if (!RankingGlobal::hasFacebookData) signIn();
            // One reward, whether the first visit came through or not: a repeated connect must not
            // give it again, and a kill must not lose it.
            EXPECT_EQ(collectRewards(), 1);
            const auto account = server.account();
            // The guest's 1000 and 6000 gold with the reward of 100 make 7100; 3 and 17 hammers
            // make 20. The device and the account have to agree.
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
    // The account has not been connected before, so this sign-in joins the guest's things with its
    // own.
    server.seed("Ana", {.gold = 1500, .lives = 2, .items = {{HAMMER, 1}, {"magic_piece", 9}}, .wasConnected = false});
    server.faults.replies["Facebook/gift_sent"] = Json::read(R"({"sent": [{"gift_id": "4"}, {"gift_id": "6"}, {"gift_id": "25"}]})");
    server.connect();
    guest.play([&] {
        inventory().changeAmount(HAMMER, 17);
        signIn();
        const auto account = server.account();
        // Items aren't added up: of 20 and 1 hammers 20 stay, and the 9 pieces of the account
        // outlast the guest's smaller count.
        EXPECT_EQ(std::tuple(inventory().getAvailable(HAMMER), inventory().getAvailable("magic_piece")), std::tuple(20, 9));
        EXPECT_EQ(std::tuple(account.itemCount(HAMMER), account.itemCount("magic_piece")), std::tuple(20, 9));
        // Gold is added, 1500 and 1000, whereas of the lives the larger count stays.
        EXPECT_EQ(std::tuple(account.gold(), account.lives().count), std::tuple(2500, 5));
        const auto& friends = *FriendsController::getInstance().model;
        EXPECT_EQ(std::tuple(friends.total, friends.playing, friends.gifts), std::tuple(0, 0, 2)) << "they have been asked for";
    });
}

TEST_F(Accounts, ThatShareADeviceKeepWhatIsTheirs) {
    remember();
    // Leaves Ana three kinds of gold that the server hasn't heard of: 70 in hand, 30 owed and a
    // reward of 200 to be collected.
    playOffline([] {
        player().changeCoinsAmount(70);
        Ledger::owe("chest", {.gold = 30});
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 200));
    });
    server.seed("Bruno", {.level = 3, .wasConnected = false});
    server.connect("Bruno");
    guest.play([&] {
        EXPECT_EQ(collectRewards(), 1);
        // Bruno's 100 is the reward for his own first connect. Had he got any of Ana's, it would
        // be more.
        EXPECT_EQ(std::tuple(profile().name, profile().coins, inventory().getAvailable(HAMMER)), std::tuple("Bruno", 100, 3));
        // The same id as Ana's debt of 30. The two have to be kept apart by account, and this one
        // is not yet paid when the visit ends.
        Ledger::owe("chest", {.gold = 5});
        Steps::advance(1);
    });
    EXPECT_EQ(std::pair(server.account("Ana").gold(), server.account("Bruno").gold()), std::pair(1500, 100));
    server.connect("Ana");
    // Two seconds for every save, so that the next figures can only come from the device.
    server.faults.delays["object/save"] = 2000;
    guest.play([&] {
        // 1500 with the 70 won and the 30 owed. The reward of 200 comes with the button and makes
        // it 1800.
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
    // Bruno, Ana, Bruno: he is looked at before and after her, so that her progress would show if
    // it stayed behind on the device.
    const struct {
        const char* name;
        int level, stars;
    } players[] = {{"Bruno", 3, 0}, {"Ana", 21, 3}, {"Bruno", 3, 0}};
    for (const auto& [name, level, stars] : players) {
        server.connect(name);
        guest.play([&] {
            EXPECT_EQ(std::tuple(profile().name, profile().maxLevel, starsOf(20)), std::tuple(name, level, stars));
            // The finished daily challenge is Ana's, and 21 is the level that tells her here.
            EXPECT_EQ(DailyChallengeUtil::isFinished(), level == 21);
            Steps::advance(1);
        });
        EXPECT_EQ(std::pair(server.account(name).maxLevel(), server.account(name).stars(20)), std::pair(level, stars));
    }
}

// The order stays open until the third start, when somebody else plays.
TEST_F(Accounts, GetWhatTheirGuestHasPaidFor) {
    server.seed("Bruno", {.level = 3, .gold = 50});
    server.seed("Ana", {.level = 3, .gold = 1500});
    server.connect();
    // The check of the purchase is never answered, so the order is still open when the plug is
    // pulled.
    server.faults.silent = {"mobile/validate_android_purchase"};
    guest.play([] {
        TransactionController::OPEN_AUTOMATIC = true;
        EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::COINS, 600));
        Steps::advance(2);
        pullThePlug();
    });
    // The guest becomes Ana while the server is still silent. From now on the open order has to
    // count as hers.
    guest.play(signIn);
    server.faults = {};
    // Bruno comes first and must keep his 50, though the order can be settled now. Ana then has
    // her own 1500 and the 600 that were bought.
    for (const auto& [name, gold] : {std::pair{"Bruno", 50}, {"Ana", 1500 + 600}}) {
        server.connect(name);
        guest.play([&] {
            Steps::advance(3);
            EXPECT_EQ(std::pair(profile().name, profile().coins), std::pair(std::string(name), gold));
        });
    }
}

// Another phone's first connect comes between this one's and its changes.
TEST_F(Accounts, GetTheItemsOfTwoPhonesThatConnectThem) {
    const Guest other(2);
    server.seed("Ana", {.wasConnected = false});
    server.connect();
    // Earns some hammers as a guest, signs in and is killed at once, so the next visit has to
    // finish whatever was left to send.
    const auto signInWith = [&](const Guest& phone, int more) {
        phone.play([&] {
            inventory().changeAmount(HAMMER, more);
            signIn();
            pullThePlug();
        });
    };
    // The first phone's changes get no answer, so its 17 hammers are still to be sent when the
    // other phone connects.
    server.faults.silent = {"object/save", "Inventory/update"};
    signInWith(guest, 17);
    server.faults = {};
    signInWith(other, 1);
    guest.play([&] {
        Steps::advance(5);
        // The 3 of the start count once although both phones had them, and the 17 and the 1 are
        // both added: 21.
        EXPECT_EQ(std::pair(inventory().getAvailable(HAMMER), server.account().itemCount(HAMMER)), std::pair(3 + 17 + 1, 3 + 17 + 1));
        EXPECT_EQ(profile().coins, server.account().gold());
    });
}

TEST_F(Accounts, LoseNothingToARecordThatLacksSomething) {
    server.seed("Ana", {.gold = 500, .wasConnected = false});
    server.connect();
    // The true row of the user, taken once so that a single field can be spoiled in a copy of it.
    const auto record = server.call("Ana", "object/find", Value::Object{{"data", "user"}})["user"].at(0);
    // With a null value the field is missing from the record, else it has the wrong value. Faults
    // are cleared after the visit, so that the next call begins with a sound server.
    const auto signInWith = [&](const char* field, const Value& value) {
        Value wrong = record.object();
        wrong.remove(field);
        if (!value.isNull()) wrong.set(field, value);
        server.faults.replies["user"] = Value::List(1, wrong);
        guest.play(signIn);
        server.faults = {};
    };
    guest.play([] { inventory().changeAmount(HAMMER, 17); });
    // An id that is missing, empty or 0 belongs to nobody, and the guest's things must not be
    // handed over to it.
    for (const Value& id : {Value(), Value(""), Value(0)}) signInWith("id", id);
    signInWith("coins", "none");
    guest.play([&] {
        Steps::advance(3);
        EXPECT_EQ(collectRewards(), 1);
        // The sums hold just if the four spoiled sign-ins have neither taken nor given anything:
        // 500 of the account, 1000 of the guest and the reward of 100, once.
        EXPECT_EQ(std::pair(profile().coins, inventory().getAvailable(HAMMER)), std::pair(500 + 1000 + 100, 20));
        EXPECT_EQ(std::pair(server.account().gold(), server.account().itemCount(HAMMER)), std::pair(500 + 1000 + 100, 20));
    });
}

// As bought for money, spent and won.
TEST_F(Accounts, KeepWhatWasShownWhileTheServerRefusesIt) {
    remember({.level = 4, .gold = 1500, .items = {{HAMMER, 1}}});
    // An error, a failure, three answers of the wrong kind and a page that isn't JSON. Each is met
    // by a visit of its own on the same folder.
    const Value refusals[] = {
        Value::Object{{"error", "maintenance"}}, Value::Object{{"success", "false"}}, false, Value(), "later", "page"};
    int gold = 1500, hammers = 1;
    for (const auto& refusal : refusals) {
        SCOPED_TRACE(Json::write(refusal));
        guest.play([&] {
            for (const auto* service : {"object/save", "Inventory/update", "Inventory/save_pack"}) server.faults.replies[service] = refusal;
            if (refusal == "page") server.faults.wrongBody = "<html>Please log in to this network</html>";
            // Kept from the sync because savePack reports the same 900 and 2 hammers below. Sent
            // in both ways they would count twice.
            player().changeCoinsAmount(900, {.sync = false});
            inventory().updateModel(HAMMER, 2);
            inventory().savePack(Value::Object{{"coins", 900}, {"items", Value::List{Value::Object{{"id", HAMMER}, {"amount", 2}}}}});
            Steps::advance(1);
            player().changeCoinsAmount(-450);
            inventory().changeAmount(HAMMER, 1);
            player().changeHeartsAmount(-1);
            // Long enough for the game to try again and be refused again, before the plug is
            // pulled with everything still unsent.
            Steps::advance(150);
            pullThePlug();
        });
        // Each turn leaves 900 - 450 = 450 gold and 2 + 1 = 3 hammers more. After all six there
        // are 4200 and 19.
        gold += 450;
        hammers += 3;
        guest.play([&] {
            // First what the device shows by itself, then, after five seconds, what the server has
            // come to know.
            EXPECT_EQ(std::tuple(profile().coins, inventory().getAvailable(HAMMER), profile().hearts.amount), std::tuple(gold, hammers, 4));
            Steps::advance(5);
            const auto account = server.account();
            EXPECT_EQ(std::tuple(account.gold(), account.itemCount(HAMMER), account.lives().count), std::tuple(gold, hammers, 4));
            // Gives the life back, so that the next turn begins with five again and 4 stays the
            // expected number.
            player().changeHeartsAmount(1);
            Steps::advance(1);
        });
    }
}

// The start-up has gone on without it, and the player has opened a level's window meanwhile.
TEST_F(Accounts, ThatComeLateTakeOverTheMapAndItsWindow) {
    remember({.level = 20});
    server.account().saveLevel(19, 3, 900);  // on another device
    server.faults.delay = 1500;
    guest.play([] {
        const auto& map = SectionController::getInstance().view;
        // Held to tell later whether the map has been built anew: a new map has another picture.
        const auto mascot = map->userPic;
        EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, "5"));
        Steps::advance(1);
        ASSERT_TRUE(findButton("facebookConnect"));
        // Compared as an object and not by its text, so a button that was drawn again counts as
        // another.
        const auto booster = refTo(findButton("$booster_button_1"));
        Steps::advance(15);
        ASSERT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_FALSE(findButton("facebookConnect"));
        // The new map has to wait until the window is closed, whereas the window's own buttons
        // change at once.
        EXPECT_EQ(map->userPic, mascot) << "not under a window";
        EXPECT_NE(refTo(findButton("$booster_button_1")), booster) << "it shows how many there are now";
        press("$close");
        Steps::advance(2);
        EXPECT_NE(SectionController::getInstance().view->userPic, mascot);
        EXPECT_EQ(starsOf(19), 3);
    });
}

// A slow server, and the network knows Bruno by now.
TEST_F(Accounts, LeaveALevelToWhoeverHasBegunIt) {
    server.seed("Bruno", {.level = 3});
    remember({.level = 20});
    server.connect("Bruno");
    // Bruno's record is under way when Ana's level begins and has had time to arrive before she
    // wins it.
    server.faults.delay = 4000;
    guest.play([] {
        road::start("20");
        Steps::advance(15);
        road::win(9000);
        road::waitForResult();
        // The win still counts for Ana. Bruno takes over after the back key has led out of the
        // level.
        EXPECT_EQ(profile().maxLevel, 21);
        Device::onBackKey.call();
        ASSERT_TRUE(wait([] { return profile().name == "Bruno"; }, 90));
        EXPECT_EQ(std::pair(profile().maxLevel, starsOf(20)), std::pair(3, 0));
        // Time for a wrong save to reach the server, so that the check of Bruno's level after the
        // visit would find it.
        Steps::advance(10);
    });
    EXPECT_EQ(server.account("Bruno").maxLevel(), 3);
    server.faults = {};
    server.connect("Ana");
    guest.play([&] {
        Steps::advance(3);
        EXPECT_EQ(std::pair(profile().maxLevel, server.account("Ana").maxLevel()), std::pair(21, 21));
    });
}

// Bruno comes while Ana's window of level 20 is open, and she when he has just pressed Play in his.
TEST_F(Accounts, BeginNoLevelThatAnotherHasChosen) {
    server.seed("Bruno", {.level = 3});
    remember({.level = 20});
    for (const auto& [name, level] : {std::pair{"Bruno", "20"}, {"Ana", "3"}}) {
        // Fetched before the visit, which runs without a network. The test can so choose the
        // moment at which the other account arrives.
        const auto record = server.call(name, "object/find", Value::Object{{"data", "user,level,inventory"}});
        playOffline([&, level = level] {
            EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, level));
            Steps::advance(1);
            // A highest level of 3 means that Bruno is the one at play: his window has just been
            // left by the button, Ana's stays open.
            if (profile().maxLevel == 3) press("$play");
            // The record comes with the stamp of this moment, so it isn't older than anything done
            // on the device.
            ASSERT_TRUE(AccountRecord::getInstance().take(record, AccountRecord::getStamp()));
            Steps::advance(3);
            // A free map shows that neither the open window nor the pressed button has led into a
            // level.
            EXPECT_TRUE(Sight::isMapFree());
        });
    }
}

// Ana, who last paid six days ago, has been offered a larger one.
TEST_F(Accounts, AreOfferedTheirOwnPack) {
    server.seed("Bruno", {.level = 20});
    remember({.level = 20});
    playOffline([] {
        profile().setPayingUser(true);
        // A little over six days, to be past the limit and not on it.
        States::setData(States::LAST_PURCHASE, Date{Steps::date().milliseconds - 6.1 * 86'400'000});
    });
    server.connect("Bruno");
    playOffline([] {
        Steps::advance(9);
        // Ana's offer has to stand on the map first, else its disappearance would prove nothing.
        ASSERT_TRUE(PackUtil::isSuperPack && findButton("packButton"));
        Device::network = true;
        signIn();
        ASSERT_EQ(profile().name, "Bruno");
        EXPECT_FALSE(PackUtil::isSuperPack);
        EXPECT_TRUE(findButton("packButton")) << "for the starter pack";
    });
}

TEST_F(Accounts, ThatComeInTheMiddleOfARunFindTheirPrizes) {
    server.seed("Bruno", {.level = 3});
    remember();
    playOffline([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 200)); });
    server.connect("Bruno");
    // Bruno finds no prize. Ana's 200 has to wait for her on the device.
    guest.play([] { EXPECT_EQ(collectRewards(), 0); });
    server.connect("Ana");
    playOffline([] {
        // The visit begins without a network as Bruno, and Ana comes in the middle of it. Her
        // prize must appear without another start: 1500 + 200.
        Device::network = true;
        signIn();
        EXPECT_EQ(collectRewards(), 1);
        EXPECT_EQ(std::pair(profile().name, profile().coins), std::pair(std::string("Ana"), 1700));
    });
}

TEST_F(Accounts, WaitForNoQueueAndUndoNoPlay) {
    remember();
    playOffline([] {
        // Stands in the queue before the gold. The service doesn't answer in the next visit, so
        // whoever waited for the queue would wait for good.
        GameRequestController::getInstance().sendWordMetric(1, "en", {});
        player().changeCoinsAmount(-450);
        Steps::advance(30);
    });
    server.account().addGold(9);  // on another device
    server.faults.silent = {"Metrics/words"};
    server.faults.delays["object/find"] = 4000;
    guest.play([&] {
        player().changeCoinsAmount(-1000);
        // 1500 - 450 leaves 1050, and 1000 spent at once leaves 50. The 9 from the other device
        // come with the record and make 59.
        int shown = 50;
        for (int step = 0; step < 20 * 60; step++) {
            Steps::advance(1.0 / 60);
            // Lets the figure change once, from 50 to 59. The check of every frame then catches a
            // moment at which the spent gold comes back.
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
        // The network returns during the visit. Three seconds have to do, without a new start or a
        // touch.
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
        // Long enough for several tries to fail. Afterwards the game has 70 seconds to notice that
        // the server is back.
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
        // Removes the sessions behind the game's back. The next requests are refused, and the game
        // has to sign in again and repeat them without losing or doubling either sum.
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
        // Without touch the token of the settings decides, so Bruno comes although the server was
        // set to connect Ana.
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
        // Written by hand to make a device that knows a token and the first level but has never
        // received the account. The next start goes straight into the game.
        States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token());
        States::setData(States::USER_DATA_MAX_LEVEL, 1);
    });
    act(guest.folder, [&] {
        ASSERT_TRUE(reach(Screen::GAME));
        Steps::advance(30);
        ASSERT_TRUE(LevelController::getInstance().holdsLife());
        // The life for the level was taken before the account came. It has to be taken from the
        // account's 3 too, else the level would be free.
        EXPECT_EQ(std::tuple(profile().name, profile().hearts.amount, server.account().lives().count), std::tuple("Ana", 2, 2));
    });
}

// Ana has used up her shuffles on another phone. The next one costs gold, and the bar says so.
TEST_F(Accounts, ThatComeDuringALevelShowWhatIsLeftOfTheirPowers) {
    remember({.level = 20, .gold = 1500, .items = {{"power_suffle", 1}}});
    server.account().addItem("power_suffle", -1);
    server.faults.delay = 4000;
    guest.play([] {
        road::start("20");
        // Looks the button up again at each call, because a redrawn bar has another one.
        const auto getButton = [] { return PowersController::getInstance().view->getPowerItemViewByName("power_suffle")->button; };
        const auto drawnWithOne = getButton();
        // The device still believes in one shuffle until the delayed record arrives, and the old
        // button was drawn for that.
        ASSERT_EQ(inventory().getAvailable("power_suffle"), 1);
        ASSERT_TRUE(wait([] { return inventory().getAvailable("power_suffle") == 0; }, 60));
        EXPECT_NE(getButton(), drawnWithOne);
    });
}

TEST_F(Accounts, AtTheFirstLevelBeginThereWhateverTheirSection) {
    // A section far from the first level, which would lead to the map if the game followed it.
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
    // Three visits, in each of which another of the three answers comes 1.5 seconds late. The
    // friend's name comes from one and the gift from another, so they have to be joined in any
    // order.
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

TEST_F(Accounts, GetNoGiftsOfWhoIsStillSigningIn) {
    remember();
    server.seed("Bruno", {.level = 3});
    server.connect("Bruno");
    server.faults.replies["Facebook/gifts"] = Json::read(R"({"gifts": [{"id": "g1", "gift_id": "4", "facebook_id": "7"}]})");
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        auto reply = server.answer(request);
        // The user's record takes 4.5 seconds and the gifts come at once, so for a while the
        // answer belongs to somebody who isn't the player yet.
        if (request.address.find("data=user") != std::string::npos) reply.delay = 4500;
        return reply;
    });
    guest.play([&] {
        const auto isBruno = [&] { return Ledger::getAccount() == server.account("Bruno").id(); };
        Steps::advance(1);
        EXPECT_FALSE(isBruno());
        // Ana is still the player here and must not see the gift. It appears when the account has
        // changed to Bruno.
        EXPECT_TRUE(!profile().giftsModel || profile().giftsModel->vGifts.empty());
        ASSERT_TRUE(wait(isBruno, 10));
        EXPECT_EQ(profile().giftsModel->vGifts.size(), 1u);
    });
}

TEST_F(Accounts, RememberTodaysDailyRewardWithoutTheServer) {
    remember();
    // Sets the ladder on the server and lets one visit fetch it, so that the offline visit after
    // it has to go by what the device has stored. The time is in whole seconds.
    const auto claim = [&](int day, double hoursAgo) {
        server.account().set("daily",
                             Value::Object{{"days", day}, {"last", std::floor(Steps::date().milliseconds / 1000 - hoursAgo * 3600)}});
        guest.play([] { Steps::advance(1); });
    };
    const auto ladder = [] { return profile().getDaily()["days"].toText() + " " + profile().getDaily()["received"].toText(); };
    // Day 2 was claimed 24 hours ago, so day 3 is next and open. Claimed just now, as in the
    // second case, day 3 counts as received.
    claim(2, 24);
    playOffline([&] { EXPECT_EQ(ladder(), "3 false"); });
    claim(3, 0);
    playOffline([&] { EXPECT_EQ(ladder(), "3 true"); });
}

TEST_F(Accounts, WithWrongNumbersSpoilNothingOnTheDevice) {
    static constexpr int MOST = std::numeric_limits<int>::max();
    remember();
    server.account().set("max_level", 2000000000);
    // One below the largest int, so that any careless addition to it would overflow.
    server.account().set("coins", MOST - 1);
    server.faults.replies["level"] = Json::read(R"([{"level_id": "3", "stars": 1000}])");
    guest.play([] {
        Ledger::credit({.gold = MOST, .items = {{HAMMER, MOST}}});
        // Sums stop at the largest int instead of turning negative, and 1000 stars become the 3
        // that a level can have.
        EXPECT_EQ(std::tuple(profile().coins, inventory().getAvailable(HAMMER), starsOf(3)), std::tuple(MOST, MOST, 3));
        // The impossible level of the server isn't stored. The device keeps the 4 of the first
        // visit.
        EXPECT_EQ(States::getData(States::USER_DATA_MAX_LEVEL), 4);
    });
}

TEST_F(Accounts, ForgetATokenThatTheServerRefuses) {
    remember();
    server.faults.isGone = true;
    // A server that can't be reached says nothing about the token. It is dropped when the server
    // answers with a refusal.
    guest.play([] { EXPECT_FALSE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull()) << "nobody has refused it"; });
    server.faults.isGone = false;
    server.faults.replies["login/in"] = Value::Object{{"error", "who?"}};
    guest.play([] { EXPECT_TRUE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull()); });
}

// Ana has played without a network, and Bruno before her: then the server didn't hear of 27 gold bars and 2 hammers.
TEST_F(Accounts, FindWhatAnEarlierVersionHasLeft) {
    server.seed("Bruno", {.level = 3, .gold = 50, .items = {{HAMMER, 4}}});
    remember();
    const auto ana = server.account("Ana").id(), bruno = server.account("Bruno").id();
    playOffline([&] {
        using Record = Value::Object;
        auto& store = SharedObjectPersist::getInstance();
        store.removeData("runemeadow_store_version");

        Value items = Record();
        for (const auto& item : inventory().model.vItem) items.set(item->id, item->quantity);
        // The state that the server last knew. The difference to what is on the device now, 1050
        // instead of 1500 and 2 hammers instead of 1, is what Ana still has to send.
        store.setData("runemeadow_offline_ledger", Record{{"coins", 1500}, {"items", items}});
        profile().setCoins(1050);
        inventory().updateModel(HAMMER, 1);

        store.setData("runemeadow_owed_" + ana, Record{{"old", Record{{"gold", 30}}}});
        store.setData("runemeadow_owed_" + bruno, Record{{"old", Record{{"gold", 5}}}});
        store.setData("runemeadow_claim_quest:" + bruno + ":7", true);
        const auto rewardOf = [](const std::string& account, int gold) {
            return Record{{"account", account}, {"type", RewardType::GOLD}, {"amount", gold}};
        };
        store.setData("runemeadow_rewards_waiting", Value::List{rewardOf(ana, 200), rewardOf(bruno, 3)});
        store.setData("runemeadow_progress_" + bruno, Record{{std::string(States::USER_DATA_MAX_LEVEL), 3}});
        // What Bruno last saw: 77 and 6. His account has 50 and 4, and the two queued requests
        // bring the missing 27 and 2.
        const Record holdings = {
            {"coins", 77}, {"hearts", 4}, {"daily", server.call("Bruno", "object/find", Record{{"data", "user"}})["daily"]}};
        store.setData("runemeadow_holdings_" + bruno,
                      Record{{"user", holdings}, {"inventory", Value::List{Record{{"itemId", HAMMER}, {"quantity", 6}}}}});
        const Record gold = {{"data", Record{{"user", Record{{"coins", 27}}}}}};
        SyncController::getInstance().send({bruno, true, "object/save", gold});
        SyncController::getInstance().send({bruno, true, "Inventory/update", Record{{"itemId", HAMMER}, {"quantity", 2}}});
    });
    // Ana has 1050 with 30 owed and the reward of 200, Bruno 77 with 5 and 3. She comes twice, to
    // show that nothing is paid again.
    const struct {
        const char* name;
        int gold, hammers;
    } players[] = {{"Ana", 1050 + 30 + 200, 2}, {"Bruno", 77 + 5 + 3, 6}, {"Ana", 1050 + 30 + 200, 2}};
    for (const auto& [name, gold, hammers] : players) {
        server.connect(name);
        guest.play([&] {
            collectRewards();
            EXPECT_EQ(std::tuple(profile().name, profile().coins, inventory().getAvailable(HAMMER)), std::tuple(name, gold, hammers));
            EXPECT_EQ(std::pair(server.account(name).gold(), server.account(name).itemCount(HAMMER)), std::pair(gold, hammers));
            EXPECT_EQ(Ledger::isClaimed("quest:7"), profile().name == "Bruno");
        });
    }
}

TEST_F(Accounts, HearOfALongGameAsAForm) {
    server.connect();
    size_t longest = 0;
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        // Keeps the longest address of the whole visit. A game sent in the address would grow with
        // the number of levels and pass the limit below.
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
    // The configuration comes behind the record in one case; in the other everything is slow
    // alike. Both have to end with the same levels.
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
            // Without a network the configuration has to come from the device. The listener makes
            // the test fail if the game looks for a section file that isn't there.
            traceListener = [](const std::string& line) { EXPECT_EQ(line.find("section_211.json"), line.npos) << "none ships"; };
            ASSERT_TRUE(reach(Screen::MAP));
            expectAll();
        });
    }
}

TEST(FreeContinue, OutlivesARestartAndIsGivenOnce) {
    const Guest guest(2);
    guest.play([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::PLAYS, 1)); });
    // The first start after the gift finds the price 0, the second 500. Asking for the price once
    // has used the free one up.
    for (const int price : {0, 500}) guest.play([=] { EXPECT_EQ(LevelResultContinueData::getCostValue(), price); });
}

TEST(Ledger, PaysAndClaimsOnceOverAKill) {
    const Guest guest(2);
    guest.play([] {
        EXPECT_TRUE(Ledger::claim("order:1"));
        Ledger::owe("chest", {.gold = 30, .items = {{HAMMER, 2}}});
        // KEEP holds this back until pay is called, whereas the chest is paid without being asked
        // for.
        Ledger::owe("daily:1", {.gold = 500}, Ledger::KEEP);
        // Pulls the plug right after the save, so that the claim and both debts are on the disk
        // but nothing later is.
        Ledger::whenSaved({&player(), pullThePlug});
        Steps::advance(1);
        FAIL() << "it was never saved";
    });
    // The first visit finds the kept debt and pays it, the second finds none. Both end with 1000 +
    // 30 + 500 gold and 5 hammers, and the claimed order stays claimed.
    for (const bool isKept : {true, false}) {
        guest.play([=] {
            EXPECT_FALSE(Ledger::claim("order:1"));
            EXPECT_EQ(Ledger::getOwedIds("daily:").size(), isKept ? 1u : 0u);
            EXPECT_EQ(Ledger::pay("daily:1"), isKept);
            EXPECT_EQ(std::pair(profile().coins, inventory().getAvailable(HAMMER)), std::pair(1530, 3 + 2));
        });
    }
}
