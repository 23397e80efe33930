#include "base/language/LanguageController.h"
#include "engine/device/DeviceUtil.h"
#include "harness/Shopper.h"
#include "meta/account/AccountRecord.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/store/StoreController.h"
#include "meta/store/amazon/AmazonMarketController.h"
#include "runtime/core/Log.h"
#include "standin/AmazonStandIn.h"
#include "standin/ListFile.h"
#include "tests/meta/mode/EventPlayer.h"
#include "tests/meta/store/Offers.h"

namespace {

const ListFile RECEIPTS("amazon-receipts.json");

Value receipt(const char* id, const char* sku) { return Value::Object{{"receiptId", id}, {"sku", sku}}; }

// Answers a purchase as it is told to, or not at all.
struct OddStore : AmazonStandIn {
    // The answer comes in a later step, not inside this call, and carries the response as it
    // stands by then.
    void purchase(const std::string&, const OnServiceAnswer& then) override {
        if (!response.isNull()) Steps::post([this, then] { then({ServiceAnswer::done, response}); });
    }
    Value response;
};

class Amazon : public Offers {
protected:
    Amazon() {
        DeviceUtil::isAmazon = true;
        AmazonPurchasing::client = make<AmazonStandIn>();
    }
    // The flag is static, so left set it would turn the Amazon path on for tests that run after
    // this one.
    ~Amazon() override { DeviceUtil::isAmazon = false; }

    // Whatever the name, the game starts on the same folder, so what one player leaves on disk is
    // found by the next.
    void onPhone(const char* name, const std::function<void()>& then) { EventPlayer::play(server, name, phone, then); }

    const StorageFolder phone;  // of several players
};

}

TEST_F(Amazon, SellsTheDollarPackagesInEveryLanguage) {
    play("Ana", [&] {
        LanguageController::init("pt");
        StoreController::getInstance().loadAndShow();
        SystemSheet::answer = SystemSheet::byHand;
        Shopper::tapTile("3000");
        ASSERT_TRUE(wait(SystemSheet::current));
        EXPECT_TRUE(SystemSheet::current()->detail.ends_with("4.99")) << SystemSheet::current()->detail;
        SystemSheet::current()->close(true);
        Shopper::waitForOutcome();
        // The 3000 tile brings 3150, on top of the 1000 that the account begins with.
        EXPECT_EQ(gold(), 4150);
        EXPECT_TRUE(RECEIPTS.read().empty());
        EXPECT_TRUE(server.callsOf("mobile/validate_android_purchase").empty());
        EXPECT_TRUE(isFree());

        std::string log;
        traceListener = [&](auto& line) { log += line; };
        AmazonMarketController::getInstance().loadStoreData();
        Steps::advance(0.1);
        EXPECT_NE(log.find("gen_5_rmw_amazon"), std::string::npos);
        // The listener holds a reference to the local log, so it has to go before that string
        // does.
        traceListener = nullptr;
    });
}

TEST_F(Amazon, GrantsOpenReceiptsOnceAndKeepsUnknownOnes) {
    // One receipt for gold, one for infinite lives and one whose product the game doesn't know.
    const Value::List open = {receipt("1", "gen_2_rmw_amazon"), receipt("2", "dden_1_rmw_amazon"), receipt("3", "what_rmw_amazon")};
    for (int start = 0; start < 3; start++) {
        play("Ana", [&] {
            // The first start finds no receipts. The second grants 3150 gold and infinite lives
            // and keeps the unknown receipt, hence one left. The third is handed the same three
            // ids again and must add nothing.
            EXPECT_EQ(gold(), start == 0 ? 1000 : 4150);
            EXPECT_EQ(road::player().hasInfiniteLives, start > 0);
            EXPECT_FALSE(road::player().isPayingUser);
            EXPECT_EQ(RECEIPTS.read().size(), start > 0 ? 1u : 0u);
            RECEIPTS.write(open);  // as if the store had not heard of their fulfilment
        });
    }
    EXPECT_EQ(server.account("Ana").gold(), 4150);
}

TEST_F(Amazon, KeepsAnOpenReceiptForWhoHasPaidAndSellsToTheNextPlayer) {
    onPhone("Ana", [] {
        StoreController::getInstance().loadAndShow();
        Shopper::tapTile("3000");
        while (RECEIPTS.read().empty()) Steps::advance(1.0 / 60);
        // The loop goes frame by frame so that the kill comes as soon as the receipt is on disk; a
        // longer step could let the grant go through first.
        pullThePlug();
    });
    onPhone("Bruno", [] {
        // Ana's receipt for the same product lies on this phone and must not turn into gold here.
        EXPECT_EQ(gold(), 1000);
        StoreController::getInstance().loadAndShow();
        SystemSheet::answer = SystemSheet::byHand;
        Shopper::tapTile("3000");
        ASSERT_TRUE(wait(SystemSheet::current)) << "he has to pay for his own";
        SystemSheet::current()->close(false);
        Shopper::waitForOutcome();
        EXPECT_EQ(gold(), 1000);
    });
    onPhone("Ana", [] { EXPECT_EQ(gold(), 4150); });
}

// Bruno signs in and buys the same, before another start has found it.
TEST_F(Amazon, KeepsAReceiptWhoseAnswerWasLostForWhoHasPaid) {
    // Buys with no gold to follow: the first time because the store stays silent, the second
    // because the sheet is cancelled.
    const auto buy = [] {
        StoreController::getInstance().loadAndShow();
        Shopper::buy("3000");
        EXPECT_EQ(gold(), 1000);
        closeWindows();
    };
    onPhone("Ana", [&] {
        AmazonPurchasing::client = make<OddStore>();
        buy();
        // Written by hand, as the receipt of a payment whose answer never came.
        RECEIPTS.write({receipt("1", "gen_2_rmw_amazon")});
        AmazonPurchasing::client = make<AmazonStandIn>();

        server.connect("Bruno");
        RankingGlobal::hasFacebookData = false;
        FacebookConnectUtil::connect();
        ASSERT_TRUE(wait([] { return road::player().name == "Bruno" && isFree(); }));
        // Bruno doesn't pay, so gold in his hands would have to come from Ana's receipt for the
        // same product.
        SystemSheet::answer = SystemSheet::cancel;
        buy();
    });
    onPhone("Ana", [] { EXPECT_EQ(gold(), 4150); });
}

TEST_F(Amazon, KeepsAReceiptForWhoHasPaidThoughAnotherPlayerHasComeMeanwhile) {
    server.seed("Bruno", {.level = 5, .gold = 50});
    // Fetched ahead, so that the account can be switched at one exact moment, while the payment
    // sheet is open.
    const auto bruno = server.call("Bruno", "object/find", Value::Object{{"data", "user,level,inventory"}});
    onPhone("Ana", [&] {
        StoreController::getInstance().loadAndShow();
        SystemSheet::answer = SystemSheet::byHand;
        Shopper::tapTile("3000");
        ASSERT_TRUE(wait(SystemSheet::current));
        ASSERT_TRUE(AccountRecord::getInstance().take(bruno, AccountRecord::getStamp()));
        SystemSheet::current()->close(true);
        Shopper::waitForOutcome();
        // The payment ends with Bruno as the player: he keeps his 50, and the 3150 wait for Ana.
        EXPECT_EQ(gold(), 50);
    });
    onPhone("Ana", [] { EXPECT_EQ(gold(), 4150); });
}

TEST_F(Amazon, CreditsOnlyWhatIsPaidAndNotYetDelivered) {
    const auto answer = [](const char* status, const char* id) { return Value::Object{{"status", status}, {"receipt", receipt(id, "")}}; };
    // The order matters: receipt 1 first comes with failures, which must not mark it as delivered,
    // then it brings 600, and when it comes once more it is worth nothing.
    const std::pair<Value, int> cases[] = {
        {answer("FAILED", "1"), 0},
        {answer("INVALID_SKU", "1"), 0},
        {answer("NOT_SUPPORTED", "1"), 0},
        {answer("SUCCESSFUL", ""), 0},
        {Value(), 0},
        {answer("ALREADY_PURCHASED", "1"), 600},
        {answer("ALREADY_PURCHASED", "1"), 0},
    };
    const auto store = make<OddStore>();
    AmazonPurchasing::client = store;
    play("Ana", [&] {
        for (const auto& [response, credited] : cases) {
            const int before = gold();
            store->response = response;
            StoreController::getInstance().loadAndShow();
            Shopper::buy("600");
            EXPECT_EQ(gold() - before, credited) << response["status"].toText();
            closeWindows();
            EXPECT_TRUE(isFree());
        }
    });
}
