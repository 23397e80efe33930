#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "base/net/SyncController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/Folder.h"
#include "harness/Server.h"
#include "runtime/device/Device.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"
#include "tests/support/Process.h"

namespace {

SyncController& queue() { return SyncController::getInstance(); }

// Services are single letters. Capitals are changes of the account "1".
struct Queue : testing::Test {
    // The carrier is replaced before a test calls start(), so that no request can reach a real
    // network.
    Queue() {
        Settings::apiHost = "game.test";
        Device::network = true;
        Http::carrier = make<StandInNetwork>([this](const Http::Request& request) { return answer(request); });
    }

    // Notes the arrival before choosing the outcome, so attempts that fail or get no answer are
    // counted too. The key is taken from the last header, which
    // KeepsChangesInOrderAndEachUnderOneKey checks to be the Idempotency-Key.
    ServerReply answer(const Http::Request& request) {
        const auto message = Amf::readPacket(request.body).at(0);
        arrived += message.target;
        parameters.push_back(message.body.at(0));
        keys.push_back(request.headers.back());
        if (refused.find(message.target) != refused.npos) return ServerReply::failure(500, "a fault");
        const auto packet = Amf::writePacket({broken.find(message.target) == broken.npos ? "/1/onResult" : "/1/onStatus", "null", reply});
        // An infinite delay plays a server that stays silent; otherwise the answer takes 100
        // milliseconds.
        return ServerReply::of({packet.begin(), packet.end()}, silent.find(message.target) != silent.npos ? INFINITY : 100);
    }

    // Storage is opened first, then the database, then the queue that works on it. Tests put rows
    // or settings in place before this call when they need the queue to find them.
    void start() {
        SharedObjectPersist::getInstance().init("store");
        database = std::make_unique<DatabaseManager>();
        queue().init(*database);
    }
    static void send(std::string_view services, const Value& given = {}) {
        for (const char service : services) {
            const bool isChange = std::isupper(service);
            queue().send({isChange ? "1" : "", isChange, std::string(1, service), given});
        }
    }
    // Reads the table itself, in the order in which the rows would be retrieved, and not what the
    // queue holds in memory.
    std::string waiting() const {
        std::string services;
        for (const auto& row : SyncData(*database).retrieve()) services += row.service;
        return services;
    }

    // Declared before the database, so it is destroyed after it and the files outlast their user.
    const StorageFolder folder;
    std::unique_ptr<DatabaseManager> database;
    Value reply = Value::Object{{"success", "true"}};
    std::string silent, refused, broken;  // services that get no answer, a status of HTTP, one of remoting
    std::string arrived;
    std::vector<Value> parameters;
    std::vector<std::string> keys;
};

}

TEST_F(Queue, SendsReportsOneAfterTheOtherWhileTheServerConfirms) {
    // For a report just the text "true" under success confirms; the boolean true does not.
    const Value unconfirmed[] = {Value::Object{{"success", "false"}}, Value::Object{{"success", true}}, Value::Object(), "true", Value()};
    start();
    for (const auto& answer : unconfirmed) {
        const auto confirmed = std::exchange(reply, answer);
        arrived.clear();
        send("abc");
        // 80 milliseconds end before the answer at 100, so the row has to be there still.
        Steps::advance(0.08);
        EXPECT_EQ(arrived + " " + waiting(), "a abc") << "it stays until its outcome is known";
        Steps::advance(1);
        // The unconfirmed answer removes a but stops the run: b and c wait until flushData starts
        // it again.
        EXPECT_EQ(arrived + " " + waiting(), "a bc");
        reply = confirmed;
        queue().flushData();
        Steps::advance(1);
        EXPECT_EQ(arrived + " " + waiting(), "abc ");
    }
}

TEST_F(Queue, MovesAReportThatCannotBeDeliveredToItsEndAndLetsChangesPass) {
    silent = "a";
    start();
    queue().open("1", "T");
    send("abcXY");
    Steps::advance(24);
    EXPECT_EQ(waiting(), "bca");
    DeviceNetController::getInstance().onReconnect.call();  // in the middle of it
    silent.clear();
    Steps::advance(2);
    // X goes ahead of the reports and Y slips in after the first try of a. Five tries of a in all
    // come before b and c, and then a is delivered from the end of the queue.
    EXPECT_EQ(arrived + " " + waiting(), "XaYaaaabca ");
}

TEST_F(Queue, LetsTheOtherReportsGoFirstAfterARestart) {
    silent = "a";
    // The first run happens in another process, so its arrivals are not in this fixture's string;
    // just the stored order reaches the second start.
    inProcess([&] {
        start();
        send("abc");
        Steps::advance(6);
    });
    start();
    Steps::advance(1);
    // a goes last now and is still without an answer, which is why it both arrived and waits.
    EXPECT_EQ(arrived + " " + waiting(), "bca a");
}

TEST_F(Queue, KeepsChangesInOrderAndEachUnderOneKey) {
    silent = "X";
    start();
    queue().open("1", "T");
    bool hasGivenUp = false;
    // The third argument is called when the attempts are used up. The row itself stays, and Y may
    // not pass it.
    queue().send({"1", true, "X", {}}, {}, {&queue(), [&] { hasGivenUp = true; }});
    send("Y");
    Steps::advance(40);
    EXPECT_TRUE(hasGivenUp);
    EXPECT_EQ(arrived + " " + waiting(), "XXXXX XY");
    silent.clear();
    // A new change sets the queue going again, and X is sent a sixth time ahead of Y and Z.
    send("Z");
    Steps::advance(1);
    EXPECT_EQ(arrived + " " + waiting(), "XXXXXXYZ ");
    EXPECT_TRUE(keys[0].starts_with("Idempotency-Key: "));
    // The key belongs to the row and not to the attempt, so a server can tell a repeated change
    // from a new one.
    EXPECT_EQ(std::ranges::count(keys, keys[0]), 6);
    EXPECT_NE(keys[6], keys[7]);
}

TEST_F(Queue, KeepsChangesUntilTheServerConfirmsThem) {
    const Value refusals[] = {Value::Object{{"error", "no"}}, Value::Object{{"success", "false"}}, Value::Object(), false, "ok", Value()};
    const auto confirmed = reply;
    start();
    queue().open("1", "T");
    for (const auto& refusal : refusals) {
        reply = refusal;
        int heard = 0;
        queue().send({"1", true, "X", {}}, {&queue(), [&] { heard++; }});
        // Twenty flushes must neither drop the refused changes nor call the listener again: it
        // hears the first answer and no more.
        for (int replay = 0; replay < 20; replay++) {
            send(replay == 0 ? "YZ" : "");
            queue().flushData();
            Steps::advance(1);
        }
        EXPECT_EQ(std::pair(heard, waiting()), std::pair(1, std::string("XYZ")));
        arrived.clear();
        reply = confirmed;
        queue().flushData();
        Steps::advance(2);
        EXPECT_EQ(waiting(), "");
        // Position 0 or 1 is accepted, because the flush may begin with another row than X.
        EXPECT_LT(arrived.find('X'), 2u) << "the oldest first, but for one";
    }
}

TEST_F(Queue, TakesWhateverAServiceTellsOfItsChangeAsConfirmation) {
    start();
    queue().open("1", "T");
    // Changes are confirmed more easily than reports: an object that tells something will do, even
    // "collected" as false, as long as it is not one of the refusals in the test before.
    for (const auto* const outcome :
         {R"({"success": true})", R"({"saved": 0})", R"({"progress": {"quantity": 4}})", R"({"collected": false})"}) {
        reply = Json::read(outcome);
        send("X");
        Steps::advance(1);
        EXPECT_EQ(waiting(), "") << outcome;
    }
}

TEST_F(Queue, LetsNoChangeOnWhichTheServerFailsHoldUpTheOthers) {
    refused = "X";
    broken = "Y";
    start();
    queue().open("1", "T");
    send("XYZ");
    for (int round = 0; round < 5; round++) {
        Steps::advance(2);
        // The check comes before the flush, so Z still waits after three flushes and is gone after
        // the fourth, while the two failing rows remain.
        EXPECT_EQ(waiting(), round < 4 ? "XYZ" : "XY") << round;
        queue().flushData();
    }
    refused = broken = "";
    Steps::advance(2);
    queue().flushData();
    Steps::advance(2);
    EXPECT_EQ(waiting(), "") << "nothing is lost";
}

TEST_F(Queue, LetsNoChangePassAnotherOfItsSubject) {
    // The second pair shares no part of its name and still counts as one subject; Quests/change
    // belongs to neither pair and has to get through.
    const std::string pairs[][2] = {{"Items/create", "Items/change"}, {"object/save", "Facebook/gift_receive"}};
    start();
    queue().open("1", "T");
    for (const auto& [first, second] : pairs) {
        refused = first;
        for (const auto& service : {first, second, std::string("Quests/change")}) queue().send({"1", true, service, {}});
        for (int replay = 0; replay < 12; replay++) {
            queue().flushData();
            Steps::advance(2);
        }
        EXPECT_EQ(waiting(), first + second);
        refused.clear();
        queue().flushData();
        Steps::advance(2);
        // Once the first is accepted, the second follows it in the order in which they were
        // queued.
        EXPECT_TRUE(arrived.ends_with(first + second)) << arrived;
    }
}

TEST_F(Queue, SendsAnAccountsRowsOnlyInItsOwnSession) {
    start();
    // Queued before a session is open, with an empty and an outdated token. Both places, the
    // nested one too, must hold the token of the session in which the row is sent.
    send("X", Value::Object{{"access_token", nullptr}, {"data", Value::Object{{"access_token", "of last week"}}}});
    Steps::advance(1);
    queue().open("2", "other");
    Steps::advance(1);
    EXPECT_EQ(arrived, "");
    silent = "X";
    queue().open("1", "T");
    Steps::advance(1);
    // The session changes while X has no answer yet, so the retries that would follow have to be
    // held back.
    queue().open("2", "other");
    Steps::advance(30);
    EXPECT_EQ(arrived + " " + waiting(), "X X") << "no further attempt goes out as somebody else's";
    EXPECT_EQ(parameters.at(0)["access_token"], "T");
    EXPECT_EQ(parameters.at(0)["data"]["access_token"], "T");
}

TEST_F(Queue, KeepsParametersUnreadable) {
    const Value given = Value::Object{
        {"access_token", "EAAB-token"}, {"at", Date{1500000000000}}, {"list", Value::List{1, 2.5, nullptr}}, {"picture", Value::Bytes{1}}};
    start();
    // store puts the row in the table without sending it, which leaves time to look through the
    // files before flushData.
    queue().store({"", false, "a", given}, "1");
    queue().store({"", false, "b", nullptr}, "2");
    Steps::advance(0.01);
    for (const auto& file : std::filesystem::directory_iterator(Files::storage))
        EXPECT_EQ(Files::read(file)->find("EAAB"), std::string::npos) << file;
    queue().flushData();
    Steps::advance(1);
    ASSERT_EQ(arrived, "ab");
    EXPECT_EQ(parameters[0]["access_token"], "EAAB-token");
    EXPECT_EQ(parameters[0]["list"], given["list"]);
    // Bytes are left out of the stored parameters, and a date comes back as text: 1500000000000 is
    // 14 July 2017.
    EXPECT_FALSE(parameters[0].has("picture"));
    EXPECT_TRUE(parameters[0]["at"].toText().starts_with("Fri Jul 14 ")) << parameters[0]["at"].toText();
    EXPECT_TRUE(parameters[1].isNull());

    queue().store({"", false, "a", given}, "3");
    // The first row was sealed with the key removed here and is dropped unsent; the second, stored
    // afterwards, is delivered.
    std::filesystem::remove(Files::storage / "secrets.key");
    queue().store({"", false, "b", given}, "4");
    queue().flushData();
    Steps::advance(1);
    EXPECT_EQ(arrived + " " + waiting(), "abb ") << "what nobody can read any more holds nothing up";
}

TEST_F(Queue, TakesOverTheRowsOfATableWithoutKeys) {
    SharedObjectPersist::getInstance().init("store");
    // The old rows name no account, so the stored user id has to be there before start() takes
    // them over.
    States::setData(States::USER_DATA_ID, "1");
    for (const char* service : {"object/save", "Metrics/words"}) {
        // Two values make up a row here, service and sealed parameters, with neither a key nor an
        // account.
        DatabaseManager().executeQuery("INSERT INTO sync_queue VALUES (:service, :params)",
                                       Value::Object{{":service", service}, {":params", SyncData::seal({})}});
    }
    start();
    // object/save is recognised as a change of account "1", although its row did not say so.
    EXPECT_TRUE(queue().hasChanges("1"));
    queue().open("1", "T");
    Steps::advance(1);
    EXPECT_EQ(arrived + " " + waiting(), "object/saveMetrics/words ");
    EXPECT_NE(keys.at(0), keys.at(1));
}

// Each step counts one on in the store, and queues the new count.
TEST_F(Queue, HasExactlyTheRowsOfWhatWasSavedWheneverTheGameIsKilled) {
    for (int round = 0; round < 25; round++) {
        inProcess([&] {
            start();
            const int saved = States::getData("count").toInt();
            Steps::advance(0.05);
            std::vector<int> expected, found;
            // No session is opened in this test, so the rows of account "1" are not sent and must
            // be exactly 1 to saved. A count without its row, or a row without its count, shows up
            // as a difference.
            for (int count = 1; count <= saved; count++) expected.push_back(count);
            for (const auto& row : SyncData(*database).retrieve()) found.push_back(SyncData::parametersOf(row)->toInt());
            ASSERT_EQ(found, expected);
            // Set after the comparison, so that the check itself is not cut short. The delay grows
            // from 0.5 to about 24 milliseconds over the 25 rounds, which moves the end through
            // different points of a step.
            pullThePlugIn(useconds_t(500 + 997 * round));
            for (int count = saved + 1;; count++) {
                States::setData("count", count);
                send("X", count);
                Steps::advance(0.01);
            }
        });
    }
}
