#include <gtest/gtest.h>

#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/FeatureUtil.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "harness/Folder.h"
#include "runtime/value/Json.h"
#include "tests/support/Process.h"

namespace {

void open() {
    SharedObjectPersist::getInstance().init("runemeadow_000");
    // The path is worked out at the time of the call, so open() has to follow the creation of the
    // StorageFolder.
    AnalyticsStandIn::file = Files::storage / "events";
}

std::string events() {
    // A file that does not exist yet counts as no events.
    auto text = Files::read(Files::storage / "events").value_or("");
    Files::write(Files::storage / "events", "");
    return text;
}

}

TEST(GameAnalytics, TellsNothingBeforeItRuns) {
    const StorageFolder home;
    open();
    auto& analytics = GameAnalyticsController::getInstance();
    analytics.init();
    // Lets work that waits for its turn run, so that silence means nothing was sent and not that
    // it was still to come.
    Steps::advance(0.1);
    analytics.trackDesignEvent("StoreWindow:Show");
    EXPECT_EQ(events(), "") << "there is no account";

    Settings::gameAnalyticsKey = "K", Settings::gameAnalyticsSecret = "S";
    analytics.init();
    Steps::advance(0.1);
    // Kept in a variable because reading empties the file, and two checks need the same text. It
    // also leaves the file empty for the calls below.
    const auto start = events();
    EXPECT_NE(start.find("GoldBars"), start.npos);
    // The quotes are part of the search, so a capital S within some word does not count.
    EXPECT_EQ(start.find("\"S\""), start.npos) << "no secret is written down";

    const auto told = [&](const std::function<void()>& call) {
        call();
        // The whole file is read as one JSON value, so the call must write a single event.
        return Json::read(events())["details"];
    };
    // The price arrives in hundredths: 4.99 becomes 499.
    EXPECT_EQ(told([&] { analytics.trackBusinessEvent("Product", "gold", 4.99, "BRL", "", {}); })["amount"], 499);
    EXPECT_FALSE(told([&] { analytics.trackProgressionEvent("Fail", "Level_007"); }).has("score"));
    EXPECT_EQ(told([&] { analytics.trackProgressionEvent("Complete", "Level_007", 900); })["status"], "complete");
    EXPECT_EQ(told([&] { analytics.trackResourceEvent(5, "Sink", "GoldBars", "continue", "Level_007"); })["flow"], "sink");
}

TEST(Attribution, HearsOfAFirstTimeOnce) {
    const StorageFolder home;
    for (int run = 0; run < 2; run++) {
        inProcess([&] {
            open();
            auto& attribution = AppsFlyerController::getInstance();
            // Two calls in each of two runs make four, the first two of them before init, yet the
            // event may stand in the file once. The second run can learn of the first from the
            // storage folder.
            for (int i = 0; i < 2; i++) attribution.trackEvent(AppsFlyerEventData::LEVEL_001_START, "", true);
            if (run == 0) attribution.init("K");
            if (run == 0) attribution.client->onOrigin.call(R"({"campaign": "spring"})");
            // Broken JSON must not wipe out the campaign stored by the first run, which is read
            // back at the end.
            attribution.client->onOrigin.call("{");
        });
    }
    const auto text = events();
    const auto first = text.find("LEVEL_001_START");
    EXPECT_NE(first, text.npos);
    EXPECT_EQ(text.find("LEVEL_001_START", first + 1), text.npos);
    open();
    EXPECT_EQ(AppsFlyerController::getInstance().getConversionData()["campaign"], "spring");
}

TEST(ProductAnalytics, SortPurchasesByWhatTheyWereFor) {
    const StorageFolder home;
    open();
    auto& analytics = MixpanelController::getInstance();
    analytics.init("android", "G", 0.5, "");
    analytics.purchase({.reason = "coins"});
    EXPECT_EQ(events(), "") << "it is switched off";

    FeatureUtil::setData(Json::read(R"([{"name": "Mixpanel", "status": "on"}, {"name": "MixpanelPurchase", "status": "on"}])"));
    LanguageData::LANGUAGE = "pt";
    analytics.init("android", "G", 0.5, "");
    // With 2 hearts left, the one being bought is the third, hence "lives_3" below.
    UserDataController::getInstance().model.hearts.amount = 2;
    const struct {
        // What is told is the type of reason, its name, the product and the amount, with a blank
        // between them. An empty product leaves two blanks in a row. The starter and champions
        // packs report 660 and 6480 in place of the 100 passed in.
        const char *reason, *name, *told;
    } cases[] = {
        {"coins_store", "GEN_1", "store store GEN_1 100"},
        {"magic_piece", "", "power wand  100"},
        {"extra_moves", "", "booster extra_moves  100"},
        {"hearts", "", "lives lives_3  100"},
        {"new_chance_before", "", "before_continue before_continue_1  100"},
        {"new_chance", "", "continue continue_1  100"},
        {"daily_deal", "infinite_lives", "deal daily_deal daily_deal 100"},
        {"starter_pack", "starter_pack", "deal starter_pack starter_pack 660"},
        {"champions_pack", "champions_pack", "deal champions_pack champions_pack 6480"},
        {"power_promotion_magic_piece", "", "promotion promotion_wand  100"},
    };
    for (const auto& [reason, name, told] : cases) {
        // Throws away what init or the case before has written, so the first line below belongs to
        // this purchase.
        events();
        analytics.purchase({.reason = reason, .name = name, .amount = 100, .cashAmount = 9.99});
        const auto first = Text::split(events(), "\n").front();
        const auto properties = Json::read(first)["details"]["properties"];
        EXPECT_EQ(Text::join(properties["ReasonType"].toText(), " ", properties["ReasonName"].toText(), " ", properties["Name"].toText(),
                             " ", properties["Amount"].toInt()),
                  told);
        // 9.99 times the 0.5 given to init is 4.995, which is expected rounded.
        EXPECT_EQ(properties["CashAmount"], 5.0);
    }
}
