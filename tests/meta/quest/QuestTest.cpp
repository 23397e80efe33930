/*
 * Follows quests from the list that the server hands out to the reward. The controller shows as
 * many as it has slots, adds up what is staged for a type when it is committed, and pays a
 * finished quest once it is collected. The Quests tests run twice, for a guest and for an account,
 * and must come out alike but for what the server knows. The QuestsOfAnAccount tests move from one
 * to the other, often with replies that are late or missing, and check that progress is neither
 * lost nor paid twice. The rest compare the counting with the board and examine the real list.
 */
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "engine/storage/DatabaseManager.h"
#include "engine/util/NumberUtil.h"
#include "harness/Robot.h"
#include "harness/TestServer.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestItemView.h"
#include "meta/quest/QuestUtil.h"
#include "meta/quest/QuestWinView.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Road.h"

namespace {

QuestController& quests() { return QuestController::getInstance(); }

// A record as the server's list has it. The name holds an apostrophe, quotes and a tag on purpose,
// since it goes through JSON and the device's database and must come back unchanged. The reward is
// 50 for gold and 2 for anything else, which is where 1050 coins and five hammers come from later.
Value quest(const char* id, const char* type, int needed, const char* reward = "coin", int level = 12) {
    return Value::Object{{"id", id},
                         {"name", Value::Object{{"en", "Ruzu's \"<b>\""}}},
                         {"description", Value::Object{{"en", "Do it"}}},
                         {"goal", Value::Object{{"type", type}, {"quantity", needed}}},
                         {"reward", Value::Object{{"id", reward}, {"quantity", reward == std::string("coin") ? 50 : 2}}},
                         {"level", level}};
}

// "a 3, b done, -"
std::string slots() {
    std::string text;
    for (int slot = 0; slot < QuestModel::SLOTS; slot++) {
        // An empty slot gives null and is written as "-". A finished quest reads "done" whatever
        // its count, so 7 of 5 boxes shows as "b done".
        const auto shown = quests().model->getQuest(slot);
        text += slot ? ", " : "";
        text += !shown ? "-" : Text::join(shown->id, " ", shown->isComplete() ? "done" : Text::of(shown->progress.quantity));
    }
    return text;
}

void count(const char* type, int amount) {
    // Staging alone changes no progress. The amounts are gathered by type and reach the quests
    // with the commit.
    quests().stageActiveQuest(type, amount);
    quests().commitActiveQuests();
}

void pressAndWait(const char* button) {
    press(button);
    Steps::advance(1.5);
}

// The same for a guest, whose quests are on the device, and for an account, whose are on the server. Both have 1000 gold at level 14.
class Quests : public testing::TestWithParam<bool> {
protected:
    Quests() {
        if (GetParam()) {
            server.seed("Ana", {.level = 14, .gold = 1000});
            // The token is stored on the device in a start of its own, before the server is
            // connected, so that later plays begin as the account's.
            guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
        }
        server.connect();
    }

    void serve(Value::List list) { server.state().content.files["quests"] = Value::Object{{"quests", std::move(list)}}; }

    void play(const std::function<void()>& then) {
        guest.play([&] {
            // A failed ASSERT leaves this lambda, so the test's own part is then not run at all.
            ASSERT_EQ(RankingGlobal::hasFacebookData, GetParam());
            ASSERT_TRUE(wait([] { return quests().hasData; }));
            Steps::advance(2);
            then();
        });
    }

    const Guest guest{14};
    TestServer server;
};

INSTANTIATE_TEST_SUITE_P(Of, Quests, testing::Bool(), [](auto& info) { return info.param ? "Account" : "Guest"; });

}

// Quests a and b both count "chars", and only one quest of a type is shown at a time. That is why
// b gets no slot until a has been collected.
TEST_P(Quests, AreFinishedInALevelAndCollectedAfterTheLesson) {
    serve({quest("a", "chars", 3), quest("b", "chars", 500), quest("c", "vogal", 500), quest("d", "consonant", 500)});
    play([] {
        EXPECT_EQ(slots(), "a 0, c 0, d 0");
        // Held weakly, so that the test itself does not keep the old button in memory.
        const std::weak_ptr button = quests().buttonView;
        road::start("7");
        ASSERT_TRUE(Robot(Robot::weak).playWord());
        ASSERT_TRUE(wait([] { return quests().winView != nullptr; }, 1.5));
        const auto counted = [](int slot) { return quests().model->getQuest(slot)->progress.quantity; };
        // Every letter is either a vowel or a consonant, so the first quest must have counted as
        // much as the other two together.
        EXPECT_EQ(counted(0), counted(1) + counted(2));

        road::quit();
        road::waitForResult();
        Device::onBackKey.call();
        ASSERT_TRUE(wait([] { return QuestUtil::isTutorial; }));
        EXPECT_TRUE(button.expired()) << "the map has a new one, and the old one is still in memory";
        // While the lesson runs, neither a level's window nor the back key may get past it: the
        // map stays disabled and no detail opens.
        road::levels().showDetail("14");
        Device::onBackKey.call();
        Steps::advance(2);
        EXPECT_FALSE(MobileMapScreen::isEnable || road::levels().detail);

        pressAndWait("questButton");
        pressAndWait("$collect");
        EXPECT_EQ(road::player().coins, 1050);
        // Quest b begins at 0, as the letters played before it had a slot do not count for it. The
        // number of c depends on the word that the robot found, so only the beginning is compared.
        EXPECT_TRUE(slots().starts_with("b 0, c ")) << slots();
        EXPECT_FALSE(findButton("$collect") || road::levels().detail);
        Device::onBackKey.call();
        EXPECT_TRUE(wait([] { return road::levels().detail != nullptr; }, 1));
    });
}

TEST_P(Quests, KeepTheirProgressAndPayOnceWheneverTheGameDies) {
    // Quest c asks for level 14 and is expected to get no slot in this test, so the third one
    // stays "-".
    serve({quest("a", "chars", 100), quest("b", "boxes", 5, "power_hammer"), quest("c", "moss", 9, "coin", 14)});
    const auto die = [] {
        Steps::advance(0.02);
        pullThePlug();
    };
    const auto hammers = [] { return InventoryController::getInstance().model.getItemById("power_hammer")->quantity; };
    play([&] {
        // With the server gone, all that is counted here can only survive on the device.
        server.faults.isGone = true;
        count("chars", 98);
        count("boxes", 7);
        die();
    });
    server.faults.delays["Quest/progress"] = 1000;  // the list would be there before it
    play([&] {
        EXPECT_EQ(slots(), "a 98, b done, -");
        // The reward is not paid by finishing. It is still 3 hammers here, and 5 in the next
        // start, although the game died right after the press.
        EXPECT_EQ(hammers(), 3);
        pressAndWait("questButton");
        server.faults.isGone = true;
        press("$collect");
        die();
    });
    play([&] {
        EXPECT_EQ(slots(), "a 98, -, -");
        EXPECT_EQ(hammers(), 5);
        EXPECT_TRUE(MobileMapScreen::isEnable) << "the lesson is over";
        count("chars", 6);
        // The quest is finished by the first 6, at 98 + 6 = 104 of 100, and takes nothing more
        // after that; otherwise it would stand at 110.
        count("chars", 6);
        EXPECT_EQ(quests().model->getQuest(0)->progress.quantity, 104);
        Steps::advance(3);
        // Finishing is reported once for the account. For a guest nothing is reported, and the
        // flag gives 0.
        EXPECT_EQ(server.callsOf("Quest/complete").size(), size_t(GetParam()));
    });
    // The server has no record of a guest's quests, so the rest is for the account alone.
    if (!GetParam()) return;
    EXPECT_EQ(server.account().itemCount("power_hammer"), 5);
    EXPECT_EQ(server.call("Ana", "Quest/list")["quests"].at(1)["progress"]["collected"], true);
    EXPECT_TRUE(server.call("Bruno", "Quest/list")["quests"].at(1)["progress"].isNull());
}

TEST_P(Quests, AreAnnouncedOneAfterTheOther) {
    serve({quest("a", "chars", 1), quest("b", "ALETTER", 1), quest("c", "vogal", 1)});
    play([] {
        // All three are finished by one commit, which must lead to three notices in turn and not
        // to one on top of another.
        for (const auto* type : {"chars", "ALETTER", "vogal"}) quests().stageActiveQuest(type, 1);
        quests().commitActiveQuests();
        std::set<std::string> announced;
        for (int notice = 0; notice < 3; notice++) {
            // Each round takes 5.1 in all and looks about halfway, when a notice should be up. The
            // set shows that they were three different ones, in whatever order.
            Steps::advance(2.5);
            ASSERT_TRUE(quests().winView);
            announced.insert(quests().winView->quest->id);
            Steps::advance(2.6);
        }
        EXPECT_EQ(announced.size(), 3u);
        EXPECT_FALSE(quests().winView);
        EXPECT_EQ(quests().amountToCollect(), 3);
    });
}

TEST_P(Quests, LoseOnlyTheirDamagedRecords) {
    // Unusable are the text, the quest without an id, the one with nothing to do, the one without
    // a reward and the second a. What is left is a, b, c and d, of which the first three fill the
    // slots.
    serve({"nonsense", quest("", "chars", 5), quest("x", "chars", 0), quest("y", "chars", 5, ""), quest("a", "chars", 9),
           quest("a", "blue", 9), quest("b", "boxes", 9), quest("c", "moss", 9), quest("d", "green", 9)});
    play([] {
        count("chars", 4);
        count("moss", 5);
        EXPECT_EQ(slots(), "a 4, b 0, c 5");
        EXPECT_EQ(quests().model->getQuest(0)->names["en"], "Ruzu's \"<b>\"");
        // Spoils the stored row of b: its name is no longer JSON and its progress no number. The
        // next start must drop b alone and let d move up.
        DatabaseManager().executeQuery("UPDATE quests SET name = '{', progress = 'many' WHERE quest_id = 'b'");
        Steps::advance(2);
    });
    // The account gets its list from the server, so b has to be damaged there as well.
    if (GetParam()) serve({quest("a", "chars", 9), Value::List(), quest("c", "moss", 9), quest("d", "green", 9)});
    play([] { EXPECT_EQ(slots(), "a 4, c 5, d 0"); });

    // Here the whole list is unusable. The one kept on the device stays in force, and the quest
    // window still opens and closes.
    server.faults.replies["Quest/list"] = Value::Object{{"quests", "none"}};
    play([] {
        EXPECT_EQ(slots(), "a 4, c 5, d 0");
        pressAndWait("questButton");
        pressAndWait("$close");
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}

TEST_P(Quests, CanReportToTheServerByThemselves) {
    serve({quest("a", "chars", 9)});
    // Uses the quest's own methods, without the controller. For the account the progress of 4 is
    // kept, complete() makes it ready at 4 of 9, and the second collect is refused. For a guest
    // the count stays at 0 and the callback is not called.
    play([] {
        const auto quest = quests().model->getQuest(0);
        std::string heard;
        quest->addProgress(4);
        Steps::advance(1);
        quest->complete();
        Steps::advance(1);
        for (int tries = 0; tries < 2; tries++) {
            quest->collect({quest, [&](bool isCollected) { heard += isCollected ? "yes " : "no "; }});
            Steps::advance(1);
        }
        EXPECT_EQ(Text::join(quest->progress.quantity, " ", heard), GetParam() ? "4 yes no " : "0 ") << "the server knows no guests";
    });
}

// The guest leaves one quest collected, one begun and one done. The new account takes over all
// three states, so a is gone, b stands at 4, and d gets the free slot.
TEST(QuestsOfAnAccount, BeginWithWhatTheGuestHasDone) {
    const Guest guest(14);
    TestServer server;
    server.connect();
    server.state().content.files["quests"] = Value::Object{
        {"quests", Value::List{quest("a", "chars", 5), quest("b", "boxes", 9), quest("c", "moss", 9), quest("d", "blue", 9)}}};
    guest.play([&] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        count("chars", 5);
        quests().collectQuest("a", 0);
        count("boxes", 4);
        count("moss", 9);
        FacebookConnectUtil::connect(false, {});
        Steps::advance(5);
        ASSERT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_EQ(slots(), "b 4, c done, d 0");
    });
    // Another start must show the same, now that the account has its own record.
    guest.play([] {
        Steps::advance(3);
        EXPECT_EQ(slots(), "b 4, c done, d 0");
    });
    EXPECT_EQ(server.call("Ana", "Quest/list")["quests"].at(0)["progress"]["collected"], true) << "no other device pays it again";
}

// The social network knows the player already, and the server not yet.
TEST(QuestsOfAnAccount, AreNotPaidAgainAfterALateFirstLogin) {
    const Guest guest(14);
    TestServer server;
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest("a", "chars", 5))}};
    // Without a reply to the login the player is known to the network only. The quests are held
    // back too, so this start does nothing but connect.
    server.faults.silent = {"login/in", "Quest/list"};
    guest.play([] {
        FacebookConnectUtil::connect(false, {});
        Steps::advance(40);
    });
    // Now the quests come while the login still fails, so a is done and collected before the
    // server knows the account.
    server.faults.silent = {"login/in"};
    guest.play([] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        count("chars", 5);
        quests().collectQuest("a", 0);
    });
    server.faults = {};
    guest.play([] {
        Steps::advance(5);
        ASSERT_TRUE(RankingGlobal::hasFacebookData);
        // Once the login gets through, the collected quest has to count for the account; offered
        // again, it would be paid twice.
        EXPECT_EQ(slots(), "-, -, -");
    });
}

TEST(QuestsOfAnAccount, KeepWhatIsDoneWhileItsFirstRecordIsOnTheWay) {
    const Guest guest(14);
    TestServer server;
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest("a", "chars", 5))}};
    server.faults.silent = {"login/in"};
    guest.play([] {
        FacebookConnectUtil::connect(false, {});
        Steps::advance(25);
    });
    server.faults = {};
    // The account's record takes its time, which leaves a gap after the start in which the quests
    // are there and the account is not.
    server.faults.delays["object/find"] = 4000;
    guest.play([] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        // Makes sure that the counting falls into that gap. With the account already open the test
        // would show nothing.
        ASSERT_EQ(Ledger::getAccount(), "");
        count("chars", 3);
        Steps::advance(20);
        ASSERT_NE(Ledger::getAccount(), "");
        EXPECT_EQ(slots(), "a 3, -, -");
    });
}

TEST(QuestsOfAnAccount, HoldUpNothingWhenTheServerNoLongerHasThem) {
    const Guest guest(14);
    TestServer server;
    server.connect();
    const auto serve = [&](const Value& quest) {
        server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest)}};
    };
    serve(quest("a", "chars", 5));
    guest.play([&] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        count("chars", 5);
        // The server's list changes after a was finished, so the account has something to report
        // about a quest that is no longer there.
        serve(quest("b", "boxes", 9));
        FacebookConnectUtil::connect(false, {});
        Steps::advance(10);
        EXPECT_EQ(slots(), "b 0, -, -");
        // The report must be settled all the same. A change that stayed in the queue would be in
        // the way of those after it.
        EXPECT_FALSE(SyncController::getInstance().hasChanges(Ledger::getAccount()));
    });
}

// Ana has an account already, unlike the player who begins with the guest's progress above. She
// has finished a on her own, so the guest's collecting must not use up her reward.
TEST(QuestsOfAnAccount, PayWhatAnotherPlayerOfTheDeviceHasHadToo) {
    const Guest guest(14);
    TestServer server;
    server.seed("Ana", {.level = 14, .gold = 100});
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest("a", "chars", 5))}};
    server.call("Ana", "Quest/progress", Value::Object{{"id", "a"}, {"amount", 5}});
    guest.play([&] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        count("chars", 5);
        quests().collectQuest("a", 0);
        EXPECT_EQ(road::player().coins, 1050);
        FacebookConnectUtil::connect(false, {});
        Steps::advance(5);
        EXPECT_EQ(slots(), "a done, -, -");
        quests().collectQuest("a", 0);
        // Her own 100 gold and 50 for the quest. The guest's 1050 stay with the guest.
        EXPECT_EQ(road::player().coins, 150);
    });
}

TEST(QuestsOfAnAccount, AreAskedForAgainAfterALateLogin) {
    const Guest guest(14);
    guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
    TestServer server;
    server.seed("Ana", {.level = 14});
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest("a", "chars", 9))}};
    server.call("Ana", "Quest/progress", Value::Object{{"id", "a"}, {"amount", 7}});
    server.faults.silent = {"login/in"};
    guest.play([&] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        // Without a login the list comes without her progress, so a shows 0 although the server
        // has 7 for her.
        EXPECT_EQ(slots(), "a 0, -, -");
        server.faults.silent.clear();
        Steps::advance(12);
        ASSERT_TRUE(RankingGlobal::hasFacebookData);
        // The late login must cause the list to be fetched once more, this time as hers.
        EXPECT_EQ(slots(), "a 7, -, -");
    });
}

// Her record comes late, and the new list later still.
TEST(QuestsOfAnAccount, GoOnWhileTheyAreAskedForAgain) {
    const Guest guest(14);
    guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
    TestServer server;
    server.seed("Ana", {.level = 14, .gold = 100});
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List{quest("a", "chars", 5), quest("b", "boxes", 9)}}};
    guest.play([] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        count("chars", 5);
        Steps::advance(2);
    });
    server.faults.delays["object/find"] = 4000;
    guest.play([&] {
        ASSERT_TRUE(wait([] { return quests().hasData; }));
        // Set only after the first list is in, so that it slows down the second one, which follows
        // when her account opens.
        server.faults.delays["Quest/list"] = 4500;
        ASSERT_TRUE(wait([] { return !SyncController::getInstance().getOpenAccount().empty(); }));
        Steps::advance(1);
        EXPECT_EQ(slots(), "a done, b 0, -");
        // Counts and collects while the new list is still on its way. When it arrives it must not
        // put b back to 0 or bring a back.
        count("boxes", 4);
        pressAndWait("questButton");
        pressAndWait("$collect");
        EXPECT_EQ(road::player().coins, 150);
        Steps::advance(10);
        EXPECT_EQ(slots(), "b 4, -, -");
    });
}

TEST(QuestsOfAnAccount, AreKeptForStartsWithoutALogin) {
    const Guest guest(14);
    TestServer server;
    server.seed("Ana", {.level = 14});
    server.connect();
    server.state().content.files["quests"] = Value::Object{{"quests", Value::List{quest("a", "chars", 9), quest("b", "boxes", 9)}}};
    server.call("Ana", "Quest/progress", Value::Object{{"id", "a"}, {"amount", 7}});
    // Collected on the server from the outset, so b takes no slot in any of the starts.
    server.call("Ana", "Quest/collect", Value::Object{{"id", "b"}});
    // What each of three starts shows. The first logs in, and the other two get no reply to theirs
    // and live on what the device has kept. The 8 is the one letter counted at the end of the
    // second start.
    for (const auto* const slotsThen : {"a 7, -, -", "a 7, -, -", "a 8, -, -"}) {
        guest.play([&] {
            if (Ledger::getAccount().empty()) FacebookConnectUtil::connect(false, {});
            Steps::advance(8);
            EXPECT_EQ(slots(), slotsThen);
            if (!RankingGlobal::hasFacebookData) count("chars", 1);
            Steps::advance(1);
        });
        server.faults.silent = {"login/in"};
    }
}

TEST(QuestsOfAnAccount, AreThereAlsoWhenTheServerKeepsFailingOnAChange) {
    const Guest guest(14);
    TestServer server;
    server.seed("Ana", {.level = 14});
    server.connect();
    guest.play([] {
        FacebookConnectUtil::connect(false, {});
        Steps::advance(5);
    });
    // Everything is passed on to the test server except changes to the inventory, which fail each
    // time. The one hammer taken away below can therefore never be delivered, and the quests must
    // come in spite of it.
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        const bool isChange = GatewayCall::isFor(request) && GatewayCall::read(request).service == "Inventory/update";
        return isChange ? ServerReply::failure(500, "a fault") : server.answer(request);
    });
    guest.play([] { InventoryController::getInstance().changeAmount("power_hammer", -1); });
    guest.play([] { EXPECT_TRUE(wait([] { return quests().hasData; }, 70)); });
}

// Each level has the goal that the quest has.
TEST(QuestCounts, FollowTheBoard) {
    const struct {
        const char *level, *type;
    } cases[] = {{"13", "boxes"}, {"7", "moss"}, {"32", "illusions"}, {"38", "blue"}, {"55", "green"}, {"16", "SLETTER"}};
    const Guest guest(60);
    TestServer server;
    server.connect();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.type);
        guest.play([&] {
            ASSERT_TRUE(wait([] { return quests().hasData; }));
            // Replaces the served quests with a single one of the wanted type. Its goal of 999 is
            // far off, so it is not finished while counting.
            quests().model->deserialize(Value::Object{{"quests", Value::List(1, quest("a", each.type, 999))}});
            // All the levels are started by the same guest, so the hearts are filled up before
            // each start.
            road::player().hearts.amount = 5;
            road::start(each.level);
            // Points into the level's model and is read after every word, so it is only good while
            // this level is being played.
            const auto* const goal = &road::levels().currLevelModel->vGoals.at(0);
            Robot robot(Robot::strong);
            while (goal->current == 0) {
                // Renewed before each word, since the robot may need more moves than the level has
                // until the goal is first touched.
                road::levels().setChallengeLeft(9);
                ASSERT_TRUE(robot.playWord());
            }
            // Brings in what the board has staged, so that the result does not depend on when the
            // game itself commits.
            quests().commitActiveQuests();
            const int counted = quests().model->getQuest(0)->progress.quantity;
            // Quest and goal may each run past the amount needed, so both are cut to it before
            // they are compared.
            EXPECT_EQ(std::min(counted, goal->amount), std::min(goal->current, goal->amount));
        });
    }
}

TEST(QuestCounts, BeginAtLevelThirteenAndFollowTheSwitch) {
    const struct {
        int level;
        const char* status;
        bool counts;
    } cases[] = {{12, "on", false}, {13, "on", true}, {13, "off", false}};
    // The server serves all cases, while each case has a guest of its own, so no progress carries
    // over.
    TestServer server;
    for (const auto& each : cases) {
        const Guest guest(each.level);
        server.connect();
        server.state().content.files["quests"] = Value::Object{{"quests", Value::List(1, quest("a", "chars", 9, "coin", 1))}};
        const Value feature = Value::Object{{"name", "quests"}, {"status", each.status}};
        // The switch comes with the list of features. With "off" even a player of level 13 has no
        // button and nothing to collect.
        server.faults.replies["mobile/features"] = Value::Object{{"features", Value::List(1, feature)}};
        guest.play([&] {
            Steps::advance(2);
            count("chars", 9);
            EXPECT_EQ(quests().amountToCollect(), int(each.counts));
            EXPECT_EQ(findButton("questButton") != nullptr, each.counts);
        });
    }
}

// A quest that nothing counts would block its slot for ever, and one out of order would push a begun one out of its slot.
TEST(QuestList, CanBePlayedThroughAndFitsItsSlotInEveryLanguage) {
    TestServer server;
    const auto list = server.call("", "Quest/list")["quests"].list();
    EXPECT_GE(list.size(), 60u);
    // The kinds that the board reports by name. Quests for a single letter put it in front, so
    // "ALETTER" without its first character is "LETTER".
    const std::set<std::string> counted = {"chars", "vogal", "consonant", "boxes", "blue", "green", "illusions", "moss"};
    for (const auto language : LanguageData::SUPPORTED_LANGUAGES) {
        LanguageController::init(std::string(language));
        std::set<std::string> ids;
        int level = 0;
        for (const auto& record : list) {
            QuestItemModel quest;
            quest.deserialize(record);
            SCOPED_TRACE(Text::join(quest.id, " ", language));
            // The insert fails for an id that was there before, so this finds duplicates as well.
            ASSERT_TRUE(quest.isSound() && ids.insert(quest.id).second);
            EXPECT_TRUE(counted.contains(quest.goal.type) || quest.goal.type.substr(1) == "LETTER");
            // Compares the level of the quest before with this one and stores the new one in the
            // same step: 12 then 14 passes, 14 then 12 does not.
            EXPECT_LE(std::exchange(level, quest.level), quest.level);
            // The text has to name the same amount that the goal asks for, written the way the
            // game writes numbers, in each language.
            EXPECT_NE(quest.description[std::string(language)].find(NumberUtil::round(Text::of(quest.goal.quantity))), std::string::npos);
            const auto clip = QuestItemView::fill(quest);
            EXPECT_EQ(clip->text("$title").text(), quest.names[std::string(language)]);
            // The icon is picked by the reward's id, so a reward without a frame of that name
            // would have no picture.
            EXPECT_TRUE(clip->clip("$icon").hasFrame(quest.reward.id));
            for (const auto* name : {"$title", "$subtitle"})
                EXPECT_TRUE(clip->text(name).hasAllLetters() && !clip->text(name).isShrunk()) << name;
        }
    }
}
