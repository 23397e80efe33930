/*
 * Starts the game's configuration against a network that gives prepared replies, and checks which
 * switches, level counts and test groups come out. start() runs the whole chain, first the
 * switches and then the configuration, and sums up the outcome in one line of text. What is stored
 * may come from an earlier start, so the tests differ in whether they share a storage folder
 * between starts. Whatever neither service supplies comes from the memory or from the packaged
 * configuration.
 */
#include <gtest/gtest.h>

#include "base/config/ABTestController.h"
#include "base/config/ConfigController.h"
#include "base/config/FeatureController.h"
#include "base/config/LevelData.h"
#include "engine/device/Settings.h"
#include "engine/storage/DatabaseManager.h"
#include "harness/Folder.h"
#include "harness/Server.h"
#include "runtime/core/Text.h"
#include "runtime/value/Json.h"
#include "tests/support/Process.h"

namespace {

// What both services answer; none: nobody is there.
struct Replies {
    // A null pointer means no answer at all, while "" is an answer with an empty body.
    const char *features, *configuration;
};

// A start of the game, up to the configuration. Tells which switches are on, how many levels there are, and how often it was called back.
std::string start(const Replies& replies, bool asksForFeatures = true) {
    Settings::apiHost = "game.test";
    Files::package = "assets";
    const auto answer = [](const char* body) { return body ? ServerReply::of(body) : ServerReply{{"nobody there"}}; };
    // Captured by copy, because the network stays in place after start() has returned.
    Http::carrier = make<StandInNetwork>([=](const Http::Request& request) {
        return answer(request.address.find("mobile.features") != std::string::npos ? replies.features : replies.configuration);
    });
    // Static, so the database is still there for the controller once this function is over.
    static DatabaseManager database;
    // The ones count the switches' callback and the tens the configuration's, so 11 means once
    // each and 21 would mean the configuration reported twice.
    int calls = 0;
    const Callback onConfig(&ConfigController::getInstance(), [&] { calls += 10; });
    const Callback onFeatures(&FeatureController::getInstance(), [&] {
        calls++;
        // The configuration is asked for when the switches are settled, not at the same time.
        ConfigController::getInstance().init(onConfig);
    });
    if (asksForFeatures) {
        FeatureController::getInstance().init(database, onFeatures);
    } else {
        // Without asking, the chain goes straight on to the configuration. The callback still
        // counts, so the sum stays 11.
        onFeatures();
    }
    // Replies, failures and waiting times all have to be over before the results are read.
    Steps::advance(60);

    std::string on;
    // The order here is the order in the result. "Quests" with a capital is a name of its own and
    // appears in none of the expected texts.
    for (const auto* name : {"quests", "challenge_friends", "crosspromotion", "Quests"}) {
        if (FeatureUtil::isFeatureActive(name)) on += std::string(name) + " ";
    }
    return Text::join(on, LevelData::MAX_LEVEL, " ", LevelData::MAX_SECTION, " ", calls);
}

}

TEST(Configuration, HoldsWhateverTheServerSays) {
    constexpr auto NONE = R"({"features": []})";
    const struct {
        Replies replies;
        // The switches that are on, then levels, sections and callbacks. Sections are tens of
        // levels rounded up: 1234 levels give 124. An unusable max_level leaves 2000. A "config"
        // that is an object, even an empty one, replaces the packaged switches, whereas [1] or no
        // reply leaves them in force.
        const char* found;
    } cases[] = {
        {{NONE, R"({"config": {"max_level": 1500}})"}, "1500 150 11"},
        {{NONE, R"({"config": {"max_level": "1234"}})"}, "1234 124 11"},
        {{NONE, R"({"config": {}})"}, "2000 200 11"},
        // Nonsense is none.
        {{NONE, R"({"config": {"max_level": "many", "features": 7}})"}, "2000 200 11"},
        {{NONE, R"({"config": {"max_level": -3, "features": [1, null, {}]}})"}, "2000 200 11"},
        {{NONE, R"({"config": {"max_level": 1e99}})"}, "2000 200 11"},
        // Without a configuration the packaged one counts.
        {{NONE, nullptr}, "quests challenge_friends 2000 200 11"},
        {{NONE, ""}, "quests challenge_friends 2000 200 11"},
        {{NONE, "{}"}, "quests challenge_friends 2000 200 11"},
        {{NONE, "<html>"}, "quests challenge_friends 2000 200 11"},
        {{NONE, R"({"config": [1]})"}, "quests challenge_friends 2000 200 11"},
        // The first switch of a name decides; only "on" is on.
        {{R"({"features": [{"name": "quests", "status": "off"}, {"name": "quests", "status": "on"}]})", nullptr},
         "challenge_friends 2000 200 11"},
        {{R"({"features": [{"name": "quests", "status": true}, {"name": "crosspromotion", "status": "On"}]})", nullptr},
         "challenge_friends 2000 200 11"},
        {{R"({"features": "all"})", nullptr}, "quests challenge_friends 2000 200 11"},
        {{"[", nullptr}, "quests challenge_friends 2000 200 11"},
        {{"7", nullptr}, "quests challenge_friends 2000 200 11"},
        {{nullptr, R"({"config": {"features": [{"name": "crosspromotion", "status": "on"}]}})"}, "crosspromotion 2000 200 11"},
    };
    for (const auto& [replies, found] : cases) {
        // A new folder for each case, so no switches are remembered from the one before.
        const StorageFolder home;
        inProcess([&] {
            EXPECT_EQ(start(replies), found) << (replies.features ? replies.features : "nobody") << ", "
                                             << (replies.configuration ? replies.configuration : "nobody");
        });
    }
}

TEST(Configuration, RemembersSwitchesForAStartWithoutTheServer) {
    // One folder for all the starts below, since the memory between them is what is tested.
    const StorageFolder home;
    const auto expect = [](const Replies& replies, bool asks, const char* found, const char* why) {
        inProcess([&] { EXPECT_EQ(start(replies, asks), found) << why; });
    };
    constexpr auto GOOD = R"({"features": [{"name": "crosspromotion", "status": "on", "more": 1}, {"name": "quests", "status": "off"}]})";
    // "quests" is packaged as on, and the reply turns it off. This start also fills the memory for
    // the next ones.
    expect({GOOD, nullptr}, true, "challenge_friends crosspromotion 2000 200 11", "");
    expect({"{}", nullptr}, true, "quests challenge_friends 2000 200 11", "a reply without switches is believed");
    // The result equals that of the first start, so the empty reply in between did not overwrite
    // what was stored.
    expect({nullptr, nullptr}, true, "challenge_friends crosspromotion 2000 200 11", "and takes none from the memory");
    // The memory still holds the first reply, but it is not used when the switches are not asked
    // for.
    expect({nullptr, nullptr}, false, "quests challenge_friends 2000 200 11", "without a network nobody asks");

    // There is no WHERE, so every stored value becomes broken JSON. The next start has to fall
    // back on the packaged switches.
    inProcess([] { DatabaseManager().executeQuery("UPDATE config SET value = '{'"); });
    expect({nullptr, nullptr}, true, "quests challenge_friends 2000 200 11", "");
}

TEST(Configuration, UsesSwitchesThatComeLate) {
    const StorageFolder home;
    Settings::apiHost = "game.test";
    Http::carrier = make<StandInNetwork>([](const Http::Request&) {
        return ServerReply::of(R"({"features": [{"name": "quests", "status": "off"}, {"name": "crosspromotion", "status": "on"}]})", 3000);
    });
    FeatureUtil::setConfigured(Json::read(R"([{"name": "quests", "status": "on"}])"));
    DatabaseManager database;
    auto& features = FeatureController::getInstance();
    int calls = 0;
    features.init(database, {&features, [&] { calls++; }});
    // Ends the wait before the reply has come, so the configured switches count for now.
    features.stopWaiting();
    EXPECT_TRUE(features.isFeatureActive("quests"));
    // Enough time for the delayed reply, which then takes the place of the configured switches.
    Steps::advance(5);
    EXPECT_FALSE(features.isFeatureActive("quests"));
    EXPECT_TRUE(features.isFeatureActive("crosspromotion"));
    // The late reply changes the switches without calling back a second time.
    EXPECT_EQ(calls, 1);
}

TEST(Configuration, SurvivesADamagedFile) {
    const StorageFolder home;
    // A stored configuration that cannot be read, and no server to replace it.
    Files::write(Files::storage / "config.json", "{");
    EXPECT_EQ(start({nullptr, nullptr}), "quests challenge_friends 2000 200 11") << "the packaged one is whole";
}

TEST(Experiments, GiveEverybodyTheOrdinaryGameUntilTheyAreLoaded) {
    auto& tests = ABTestController::getInstance();
    // Before loading, the group is empty and no test applies, so callers get an answer without
    // waiting.
    EXPECT_EQ(tests.getTestGroup("life_recharge_time"), "");
    EXPECT_FALSE(tests.isInTestGroup("daily_deal"));

    Settings::apiHost = "game.test";
    Http::carrier = make<StandInNetwork>([](const Http::Request& request) {
        const bool isList = request.address.find("AbTest.list") != std::string::npos;
        // Both replies name life_recharge_time, with C in the list and F in the other. C is
        // expected below, so the list wins, while daily_deal is taken from the other reply.
        return ServerReply::of(isList ? R"({"tests": [{"id": "life_recharge_time", "group": "C"}]})"
                                      : R"({"tests": [{"id": "daily_deal", "group": "B"}, {"id": "life_recharge_time", "group": "F"}]})");
    });
    int calls = 0;
    tests.init({&tests, [&] { calls++; }});
    Steps::advance(1);
    // Two replies are put together, but the caller hears of it once.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(tests.getTestGroup("life_recharge_time"), "C");
    EXPECT_TRUE(tests.isInTestGroup("daily_deal"));
}
