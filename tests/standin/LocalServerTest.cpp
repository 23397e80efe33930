/*
 * Sends requests to a TestServer in the name of several players and checks the replies and what
 * the account holds afterwards. `call` hands parsed parameters to one service, while `get` goes
 * through a full address with headers, for the tests that need cookies or tokens. Each test has a
 * fixture of its own that begins on the same morning. Time is set through Steps, so hours and days
 * pass at once, and backwards too.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "harness/TestServer.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"
#include "standin/server/CountedServices.h"
#include "standin/server/Subject.h"

namespace {

// In milliseconds, like the dates of Steps.
constexpr double MINUTE = 60'000, HOUR = 60 * MINUTE;

struct Server : testing::Test {
    // Months count from zero: this is 3 March, ten in the morning. The dates and the daily ladder
    // in the tests depend on it.
    Server() { Steps::setDate(LocalTime{2027, 2, 3, 10}.date()); }

    Value call(const std::string& service, const std::string& parameters, const std::string& key = "") {
        return server.call("Ana", service, Json::read(parameters), key);
    }
    // Takes the JSON of the user's changes and wraps it, so {"coins": 10} is sent as {"data":
    // {"user": {"coins": 10}}}. Numbers such as coins are added to what is there.
    Value save(const std::string& user, const std::string& key = "") {
        return call("object/save", R"({"data": {"user": )" + user + "}}", key);
    }
    Value find(const std::string& part) { return call("object/find", R"({"data": ")" + part + "\"}")[part]; }
    Value user() { return find("user").at(0); }

    // The parameters are a copy, as the name of the service is added to them.
    ServerReply get(const std::string& service, Value::Object parameters, std::vector<std::string> headers = {}) {
        parameters["target_uri"] = service;
        return server.answer({Http::withQuery("http://localhost/gateway", parameters), {}, headers});
    }
    // Moves the date without running any steps. A negative value sets the clock back.
    static void wait(double milliseconds) { Steps::setDate({Steps::date().milliseconds + milliseconds}); }

    TestServer server;
};

}

TEST_F(Server, TellsPlayersApart) {
    server.seed("Bruno", {.gold = 70});
    // The first sign-in of a player says `install`; the second, just below, no longer does.
    const auto login = get("login.in", {{"data", Person{"Ana"}.token()}});
    EXPECT_TRUE(Json::read(login.body).has("install"));
    EXPECT_FALSE(Json::read(get("login.in", {{"data", Person{"Ana"}.token()}}).body).has("install"));

    // Another cookie stands in front, so the session has to be picked out of the header by its
    // name.
    const auto cookie = "Cookie: other=1; " + login.cookie;
    const struct {
        const char* why;
        std::string cookie;
        Value token;
        std::string answer;
    } cases[] = {
        {"the session alone", cookie, {}, "Ana 0"},
        {"a token alone", "", Person{"Bruno"}.token(), "Bruno 70"},
        {"neither", "", {}, "401"},
        {"a guessed session", "Cookie: session=00", {}, "401"},
        {"a token that never signed in", "", Person{"Eve"}.token(), "401"},
        {"another player's token in this session", cookie, Person{"Bruno"}.token(), "401"},
    };
    for (const auto& [why, header, token, answer] : cases) {
        // Bruno's id is sent along in every case and must never decide whose record comes back;
        // session and token do.
        const auto reply = get("object.find", {{"data", "user"}, {"access_token", token}, {"id", server.account("Bruno").id()}}, {header});
        const auto record = reply.error.empty() ? Json::read(reply.body)["user"].at(0) : Value();
        EXPECT_EQ(record.isNull() ? Text::of(reply.status) : record["name"].toText() + " " + record["coins"].toText(), answer) << why;
    }
    // Tokens that are empty, incomplete or have bytes that are no proper text are refused, and no
    // session is begun for them.
    for (const char* token : {"", "token", "stand-in:", "stand-in:\xFF", "stand-in:a\nb"}) {
        const auto refused = get("login.in", {{"data", token}});
        EXPECT_TRUE(Json::read(refused.body).has("error")) << token;
        EXPECT_EQ(refused.cookie, "");
    }
}

TEST_F(Server, ForgetsAnswersThatNobodyWaitsForAnyMore) {
    server.state().run("DROP TABLE answers");
    server.state().run("CREATE TABLE answers (account TEXT, key TEXT, answer TEXT, PRIMARY KEY (account, key))");  // an earlier version's
    const auto countAfter = [&](int days) {
        wait(days * 24 * HOUR);
        // Closed so that the save opens the database again, which is when the old table must be
        // brought up to date and outdated answers can go.
        server.state().close();
        save(R"({"coins": 10})", "a");
        return server.account("Ana").gold();
    };
    // The same key is sent three times. After 90 days the answer is still known and nothing is
    // added; after 101 it is forgotten and the coins count again. The age runs from the first
    // save, as the repeat at 90 days does not prolong it.
    EXPECT_EQ(countAfter(0), 10);
    EXPECT_EQ(countAfter(90), 10);
    EXPECT_EQ(countAfter(11), 20);
}

TEST_F(Server, CountsARepeatedWriteOnce) {
    // Counted are the first `a`, the `b` and both saves without a key: four times 10.
    for (const char* key : {"a", "a", "b", "", ""}) EXPECT_EQ(save(R"({"coins": 10})", key)["success"], "true");
    EXPECT_EQ(user()["coins"], 40);
    server.call("Bruno", "object/save", Json::read(R"({"data": {"user": {"coins": 5}}})"), "a");
    EXPECT_EQ(server.account("Bruno").gold(), 5) << "keys are each account's own";

    for (const char* claim : {R"({"has_facebook_connect": true})", R"({"event_progress": {"valentines": true}})"}) {
        // A repeat with the same key gets the first answer again, even though the claim is used
        // up. A new key gets 0, as the claim itself counts once.
        EXPECT_EQ(save(claim, claim)["saved"], 1);
        EXPECT_EQ(save(claim, claim)["saved"], 1) << "the answer was lost";
        EXPECT_EQ(save(claim, "again")["saved"], 0);
    }
}

TEST_F(Server, KeepsCountsWithinBounds) {
    // Twice the largest signed 32-bit number: the sum stops at the limit and does not wrap around.
    for (int i = 0; i < 2; i++) save(R"({"coins": 2147483647})");
    EXPECT_EQ(user()["coins"], 2147483647);
    save(R"({"coins": -1e30})");
    EXPECT_EQ(user()["coins"], 0);
    // One value that is no number refuses the whole save, the valid level beside it included.
    EXPECT_TRUE(save(R"({"max_level": 5, "coins": "inf"})").has("error"));
    // These fields are not the player's to set here: the save passes over them, and the record
    // keeps its level and name.
    save(R"({"max_level": 2000000000, "name": "Eve", "paying": true})");
    EXPECT_EQ(std::tuple(user()["max_level"], user()["name"], user()["paying"]), std::tuple(1, "Ana", Value()));

    // With `create`, quantity is what a new entry begins with, so the repeat does not make 6.
    // Taking one from nothing stays at 0.
    for (int i = 0; i < 2; i++) call("Inventory/update", R"({"itemId": "rainbow", "quantity": 3, "create": true})");
    call("Inventory/update", R"({"itemId": "get_help", "quantity": -1})");
    EXPECT_EQ(find("inventory"), Json::read(R"([{"itemId": "get_help", "quantity": 0}, {"itemId": "rainbow", "quantity": 3}])"));
}

TEST_F(Server, MergesProgressButNeverGold) {
    // The second entry has an id that is no plain number and is left out of the list read back
    // below.
    call("object/save", R"({"data": {"level": [{"level_id": "1", "stars": 3, "points": 100}, {"level_id": "D1", "stars": 3}]}})");
    const std::string progress = R"({"max_level": 25, "coins": 7000, "daily": {"days": 4, "received": true},
        "stages": [{"stage": "1", "stars": 1, "points": 900}, {"stage": "2", "stars": 1000, "points": null}]})";
    // With an empty address the result begins with the question mark; cutting it off leaves the
    // body of a form.
    const auto form = Http::withQuery("", Value::Object{{"target_uri", "Object.sync"}, {"data", progress}}).substr(1);
    const auto cookie = "Cookie: " + get("login.in", {{"data", Person{"Ana"}.token()}}).cookie;
    EXPECT_EQ(server.answer({"http://localhost/gateway", {form.begin(), form.end()}, {cookie}}).body, R"({"success":"true"})");
    // A device that is behind reports less, and nothing may go down because of it.
    call("Object/sync", R"({"data": {"max_level": 3, "daily": {"days": 1, "received": "false"}}})");

    const auto ana = server.account();
    // The higher value wins each time: 900 points over 100, and three stars over one. The 1000
    // stars are cut to 3, and the 7000 coins are ignored, since gold is not progress.
    EXPECT_EQ(std::tuple(ana.maxLevel(), ana.gold(), ana.points(1)), std::tuple(25, 0, 900));
    EXPECT_EQ(find("level"), Json::read(R"([{"level_id": "1", "stars": 3, "friends_unlocked": []},
                                            {"level_id": "2", "stars": 3, "friends_unlocked": []}])"));
    EXPECT_EQ(user()["map"]["current_section_id"], "3");
    EXPECT_EQ(std::tuple(user()["daily"]["days"], user()["daily"]["received"]), std::tuple(4, "true"));
}

// A life comes back every thirty minutes up to five, and `hearts_date` is the moment from which
// the current half hour runs.
TEST_F(Server, GivesLivesBack) {
    const struct {
        double after;  // minutes
        int change;
        double changedBefore;  // minutes that the change has waited in the device's queue
        int lives;
        double towardsNext;
    } steps[] = {
        {500, -2, 0, 3, 0}, {20, -1, 0, 2, 20}, {15, 0, 0, 3, 5}, {0, 9, 0, 5, 0}, {100, -5, 70, 2, 10}, {0, -9, -600, 0, 10},
    };
    // The steps follow on one account. In the fifth, five lives were lost 70 minutes ago, so two
    // are back and 10 minutes run towards the third. In the sixth, the change is dated ten hours
    // ahead and is taken as happening now; the 10 minutes already gained stay.
    for (const auto& step : steps) {
        wait(step.after * MINUTE);
        const Date when{Steps::date().milliseconds - step.changedBefore * MINUTE};
        if (step.change != 0) save(Text::join(R"({"hearts": )", step.change, R"(, "hearts_date": )", Json::write(when), "}"));
        const double since = Steps::date().milliseconds - user()["hearts_date"].toDate().milliseconds;
        EXPECT_EQ(std::pair(user()["hearts"].toInt(), since / MINUTE), std::pair(step.lives, step.towardsNext)) << &step - steps;
    }

    Steps::setDate({1900000000000});  // 17 March 2030, 17:46:40 UTC
    save(R"({"hearts": -4, "hearts_date": "Sun Mar 17 14:06:40 GMT-0300 2030"})");
    // 14:06:40 three hours behind UTC is 17:06:40. One life is left of five, and one has come back
    // since.
    EXPECT_EQ(user()["hearts"], 2) << "forty minutes ago";

    server.account().set("hearts", 5);
    // The account's own date now lies in the future. The loss must still count from its real
    // moment: 5 - 3, and one back.
    Steps::setDate({Steps::date().milliseconds - 24 * HOUR});
    const Date lost{Steps::date().milliseconds - 40 * MINUTE};
    save(Text::join(R"({"hearts": -3, "hearts_date": )", Json::write(lost), "}"));
    EXPECT_EQ(user()["hearts"], 3) << "forty minutes ago, and the clock was a day ahead before";
}

TEST_F(Server, CountsAGiftThatHasWaitedOnTheDeviceInItsTurn) {
    const Date evening = Steps::date();
    // Dated that evening however late it is sent, like a change that has waited in the queue.
    const auto lose = [&](int lives) { save(Text::join(R"({"hearts": )", -lives, R"(, "hearts_date": )", Json::write(evening), "}")); };
    lose(2);
    server.call("Bruno", "Facebook/gift_send", Value::Object{{"gift_id", "4"}, {"request_id", "r"}, {"facebook_id", Person().id()}});
    wait(2 * HOUR);
    // The id is the sender's request joined with the receiver's account.
    call("Facebook/gift_receive", Text::join(R"({"id": "r_)", Person().id(), "\"}"));
    lose(4);
    EXPECT_EQ(user()["hearts"], 4) << "none was left that evening, and four have come back";
}

TEST_F(Server, CountsAGiftAsOneLifeThoughAClockWasAhead) {
    save(R"({"hearts": -4})");
    server.call("Bruno", "Facebook/gift_send", Value::Object{{"gift_id", "4"}, {"request_id", "r"}, {"facebook_id", Person().id()}});
    // The last loss now lies a day ahead. One life was left, and the gift makes two: the odd date
    // must neither swallow it nor add more.
    wait(-24 * HOUR);
    call("Facebook/gift_receive", Text::join(R"({"id": "r_)", Person().id(), "\"}"));
    EXPECT_EQ(user()["hearts"], 2);
}

TEST_F(Server, MovesTheDailyLadderByTheDate) {
    std::string seen;
    // Hours between looks, from ten in the morning. After 13 it is 23:00 and the prize is still
    // taken; two hours later a new date has begun, though only 15 hours have passed. After the
    // fifth step the ladder begins again, and the 48 at the end skip a day and send it back to 1.
    for (const double hours : {0, 13, 2, 24, 24, 24, 24, 24, 48}) {
        wait(hours * HOUR);
        auto daily = user()["daily"];
        const bool isTaken = daily["received"] == "true";
        seen += daily["days"].toText() + (isTaken ? "x " : " ");
        if (isTaken) continue;
        daily.set("received", true);
        // The claim's time is sent in seconds and as text.
        daily.set("last", Text::of(Steps::date().milliseconds / 1000));
        save(R"({"daily": )" + Json::write(daily) + "}");
    }
    EXPECT_EQ(seen, "1 1x 2 3 4 5 1 2 1 ");
}

// The account's last claim was the third step, some days ago. `hoursAgo` is what the claiming device's clock says.
TEST_F(Server, CountsOneDailyPrizeADayWhateverItsDevicesKnow) {
    // `daysBefore` is when step 3 was taken, `step` what the device claims. In the second case the
    // claim is a day old: it counts as yesterday's step 4, so today offers 5, and as nobody takes
    // that, tomorrow begins at 1.
    const struct {
        const char* why;
        int daysBefore, step;
        double hoursAgo;
        std::string ladder, tomorrow;
    } cases[] = {
        {"the next step", 1, 4, 0, "4 true", "5 false"},
        {"collected offline, and told a day later", 2, 4, 24, "5 false", "1 false"},
        {"a device with an older ladder", 1, 1, 0, "3 true", "4 false"},
        {"the first step after days without one, collected offline, and told a day later", 5, 1, 24, "2 false", "1 false"},
        {"a second device on the same day", 0, 3, 0, "3 true", "4 false"},
        {"a second device that tells a day later", 1, 3, 24, "4 false", "1 false"},
        {"a window that was open all night, while another device went on", 0, 2, 0, "3 true", "4 false"},
        {"a clock that is a day behind", 1, 4, 24, "4 true", "5 false"},
        {"a month behind", 1, 4, 30 * 24, "4 true", "5 false"},
        {"a clock that is a day behind, after a missed day", 2, 1, 24, "1 true", "2 false"},
        {"a month ahead", 1, 4, -30 * 24, "4 true", "5 false"},
    };
    const auto ladder = [&] { return user()["daily"]["days"].toText() + " " + user()["daily"]["received"].toText(); };
    for (const auto& [why, daysBefore, step, hoursAgo, today, tomorrow] : cases) {
        const double now = Steps::date().milliseconds / 1000;
        // Written straight into the account, so each case begins at step 3 whatever the one before
        // has left.
        server.account().set("daily", Value::Object{{"days", 3}, {"last", now - daysBefore * 86400}});
        // A negative `hoursAgo` gives a time in the future, for clocks that are ahead.
        save(Text::join(R"({"daily": {"received": true, "days": )", step, R"(, "last": ")", int64_t(now - hoursAgo * 3600), "\"}}"));
        EXPECT_EQ(ladder(), today) << why;
        wait(24 * HOUR);
        EXPECT_EQ(ladder(), tomorrow) << why;
    }
}

TEST_F(Server, KeepsTheStepOfAGuestAlsoAfterAShortDay) {
    // Central European time, where summer time begins on the last Sunday of March. It holds for
    // the whole process and is therefore taken back at the end.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    // Half past midnight on the Monday after that Sunday, which had 23 hours. Going back 24 hours
    // would land on Saturday and look like a missed day.
    Steps::setDate(LocalTime{2027, 2, 29, 0, 30}.date());
    save(R"({"daily": {"days": 4, "received": "false", "last": "1"}})");
    EXPECT_EQ(user()["daily"]["days"], 4);
    unsetenv("TZ");
}

// An account's calls have keys, and wait for its session. A guest's notes are for nobody.
TEST_F(Server, ConfirmsNothingThatItCannotKeep) {
    const std::pair<const char*, const char*> calls[] = {
        {"object/save", R"({"data": {"user": {"hearts_date": 1}}})"},
        {"Event/save_progress", R"({"data": {"id": "1", "progress": {}}})"},
    };
    for (const auto& [service, parameters] : calls) {
        // With a key the caller relies on the write, so without a session it is refused and can be
        // sent again later. Without a key it is accepted.
        EXPECT_EQ(server.call("", service, Json::read(parameters), "key")["code"], 401) << service;
        EXPECT_EQ(server.call("", service, Json::read(parameters))["success"], "true") << service;
    }
}

TEST_F(Server, RanksFriendsAndMadeUpPeople) {
    // Cem is at level 4 and has no place in that level's ranking despite his 900 points; the two
    // who are beyond it do.
    server.seed("Ana", {.level = 9, .points = 500});
    server.seed("Bea", {.level = 5, .points = 900});
    server.seed("Cem", {.level = 4, .points = 900});
    const auto ranking = [&] { return call("ranking/get", R"({"object_id": 4})")["ranking"]; };
    std::string rows;
    // The reply is kept in a variable of the loop, because the rows refer to what it holds.
    for (const auto all = ranking(); const auto& row : all["users"].list()) rows += row["position"].toText() + row["name"].toText() + " ";
    EXPECT_EQ(rows, "1Bea 2Ana ");

    server.addMadeUpPeople();
    EXPECT_EQ(ranking()["users"].size(), 2u + 6);
    EXPECT_EQ(find("friend").at(0).size(), 2u + 6);
    // Two real players, six made-up friends, and fourteen more who appear in this count.
    EXPECT_EQ(call("Facebook/friends_count", "{}")["total"], 2 + 6 + 14);
    EXPECT_EQ(call("Facebook/invitable_friends", R"({"data": {"limit": 3}})")["friends"].size(), 3u);
    EXPECT_EQ(find("friend").at(0).at(2)["last_login"].toText().substr(0, 10), "2027-02-11") << "always away for twenty days";
}

TEST_F(Server, RedeemsACodeOnce) {
    // The order matters: a code counts once for an account and once for a device. 1 is the prize
    // and 10 means that it was used. Ana fails on a second device, and Bea on one where a guest
    // was first. A code that does not exist gives no type.
    const struct {
        const char *who, *device, *code, *type;
    } cases[] = {
        {"Ana", "a", "GOLD", "1"},  {"Ana", "b", "GOLD", "10"}, {"", "a", "GOLD", "10"},     {"", "c", "GOLD", "1"},
        {"Bea", "c", "GOLD", "10"}, {"Ana", "a", "WAND", "5"},  {"Ana", "a", "WINTER", "9"}, {"Ana", "a", "' OR 1", ""},
    };
    for (const auto& [who, device, code, type] : cases) {
        const auto reply = server.call(who, "mobile/redeem_code", Value::Object{{"code", code}, {"device_id", device}});
        EXPECT_EQ(reply["reward"]["type"].toText(), type) << who << " " << device << " " << code;
    }
}

TEST_F(Server, AnswersBadRequestsWithAnErrorAndGoesOn) {
    // A second server in a folder of its own, so the fixture's database is not open twice.
    LocalServer local(server.folder / "own");
    const auto packet = Amf::writePacket({"object/save", "/1", Value::List(1, Value())});
    const std::vector<std::string> remoting = {"content-type: application/x-amf"};
    // A packet that lacks its last three bytes, or comes without its content type, is a bad
    // request, and three megabytes are too much. Paths that lead out of the levels folder are not
    // found, also when the dots are written as %2e. The good requests at the end show that the
    // server still works.
    const std::pair<Http::Request, int> cases[] = {
        {{"http://host/gateway"}, 400},
        {{"http://host/gateway", {packet.begin(), packet.end() - 3}, remoting}, 400},
        {{"http://host/gateway", packet}, 400},
        {{"http://host/gateway", Value::Bytes(3 << 20), remoting}, 413},
        {{"http://host/gateway?target_uri=log.add", {}, {"Idempotency-Key: " + std::string(999, 'k')}}, 400},
        {{"http://host"}, 404},
        {{"http://host/public/json/levels/../../config.json"}, 404},
        {{"http://host/public/json/levels/%2e%2e/%2e%2e/config.json"}, 404},
        {{"http://host/public/json/levels//etc/hostname"}, 404},
        {{"http://host/public/img/avatars/runemeadow_en.db"}, 404},
        {{"http://host/../picture"}, 404},
        {{"http://host/public/json/levels/level_007.json?nocache=1"}, 200},
        {{"http://host/102/picture?width=160&height=160"}, 200},
        {{"http://host/" + Person().id() + "/picture"}, 200},
        {{"http://host/gateway?target_uri=game.config"}, 200},
    };
    for (const auto& [request, status] : cases) EXPECT_EQ(local.answer(request, {}).status, status) << request.address;
    EXPECT_EQ(call("object/destroy", "{}")["code"], 404);
}

// Whatever stands where a service expects something else, it refuses or takes it, and never fails.
TEST_F(Server, HasOneServiceForEachNameAndNoneThatNonsenseBreaks) {
    server.addMadeUpPeople();
    std::set<std::string_view> names;
    for (const auto* subject : Subject::all()) {
        for (const auto& [name, service] : subject->services) {
            // `insert` tells whether the name is new, so this finds a service that two subjects
            // have, or one that is also listed as merely counted.
            EXPECT_TRUE(names.insert(name).second && !isOnlyCounted(name)) << name;
            // Nothing, a huge negative number, half a piece of JSON, a list and a nested object:
            // each is put in the place of every field.
            for (const Value& wrong : {Value(), Value(-1e300), Value("{"), Value(Value::List{1, "x"}), Json::read(R"({"id": {}})")}) {
                Value inner, parameters;
                for (const char* field : {"id", "ids", "amount", "quantity", "level_id", "score", "friend", "user", "stages", "daily"}) {
                    inner.set(field, wrong);
                    parameters.set(field, wrong);
                }
                // The nonsense comes once as the data itself and once inside it, in each field.
                for (const auto& data : {wrong, inner}) {
                    parameters.set("data", data);
                    // This is the answer to an unexpected failure. A refusal with its own message
                    // is fine.
                    EXPECT_NE(server.call("Ana", std::string(name), parameters)["error"], "try again later") << name << Json::write(wrong);
                }
            }
        }
    }
}

TEST_F(Server, KeepsADamagedFileAside) {
    server.seed("Ana", {.gold = 5});
    // Closed before the file is overwritten, so that the next call has to open the damaged one.
    server.state().close();
    std::ofstream(server.folder / "server.db") << std::string(5000, 'x');
    // A new database has taken its place: the five coins are gone, but the server answers.
    EXPECT_EQ(user()["coins"], 0);
    // The old bytes are kept unchanged under another name.
    EXPECT_EQ(Files::read(server.folder / "server.db.damaged1"), std::string(5000, 'x'));
}
