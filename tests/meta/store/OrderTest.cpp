// Whatever store and server answer, and whenever the game is killed: a paid order is credited once, any other never.
#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "engine/device/Settings.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/word/LanguageUtil.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionData.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/services/Billing.h"
#include "runtime/value/Json.h"
#include "standin/ListFile.h"
#include "tests/meta/mode/EventPlayer.h"
#include "tests/meta/store/Customer.h"

using namespace road;

namespace {

constexpr auto VALIDATE = "mobile/validate_android_purchase";

// Orders that are paid but not yet consumed. The store keeps them when the game is killed, so the
// next start can find them.
size_t openOrders() { return BillingStandIn::getOrders().size(); }
Value refusal(int code) { return Value::Object{{"error", true}, {"code", code}}; }

// Starts the game again for the same customer and gives it two seconds to finish what the store
// still holds. Unless told otherwise, no order may be open after that.
void expectAtNextStart(const Customer& customer, int expectedGold, size_t orders = 0) {
    customer.play([&] {
        Steps::advance(2);
        EXPECT_EQ(gold(), expectedGold);
        EXPECT_EQ(openOrders(), orders);
    });
}

// Its window is another program's, and sells though the game is killed in the step that has asked for it.
struct SurvivingStore : BillingStandIn {
    void purchase(const std::string& product, const OnServiceAnswer&) override {
        // The paid order must be on disk before the plug is pulled, since the next start has to
        // find it there. The caller never gets an answer.
        ListFile("purchases.json").write({Value::Object{{"itemId", product}, {"purchaseToken", product + "-1"}}});
        pullThePlug();
    }
};

// Asks for a purchase by event, without a tap on a tile.
void request(std::string_view type, int value = 0) {
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, type, value));
}

}

TEST(Order, ThatFailsCreditsNothingAndLeavesTheStoreUsable) {
    // The cases differ in whether the store has taken the money. Where it has, the order stays
    // open and the next start credits 600, which makes 1600; where it hasn't, the gold stays at
    // 1000.
    const struct {
        const char* name;
        std::function<void(TestServer::Faults&)> spoil;
        bool isPaid;  // then it is credited at the next start
    } cases[] = {
        {"cancelled", [](auto&) { SystemSheet::answer = SystemSheet::cancel; }, false},
        {"declined", [](auto&) { BillingStandIn::faults.failsPurchase = true; }, false},
        {"no store", [](auto&) { Billing::client = nullptr; }, false},
        {"the store stops for good",
         [](auto&) {
             // Set before the stop, so that the store can't be started again after it.
             BillingStandIn::faults.isUnsupported = true;
             static_cast<BillingStandIn&>(*Billing::client).stop();
         },
         false},
        {"the store is silent", [](auto&) { BillingStandIn::faults.delay = 1e9; }, true},
        {"refused", [](auto& server) { server.replies[VALIDATE] = refusal(400); }, true},
        {"the server is gone", [](auto& server) { server.isGone = true; }, true},
        {"the server is silent", [](auto& server) { server.isSilent = true; }, true},
        {"the server talks nonsense", [](auto& server) { server.wrongBody = "<html>"; }, true},
    };
    for (const auto& [name, spoil, isPaid] : cases) {
        SCOPED_TRACE(name);
        Customer customer(5);
        customer.play([&] {
            // Spoilt after the start, so that the fault hits the purchase and not the loading of
            // the game.
            spoil(customer.server.faults);
            buyFromTheStore("600");
            EXPECT_EQ(gold(), 1000);
            EXPECT_FALSE(player().isPayingUser);
            // No purchase may count as running any more, even where the store or the server has
            // never answered.
            EXPECT_FALSE(TransactionData::purchasing);
            closeTheStore();
            EXPECT_TRUE(isFree());
        });
        expectAtNextStart(customer, isPaid ? 1600 : 1000);
    }
}

TEST(Order, WaitsForAServerThatCannotValidateJustNow) {
    Customer customer(7);
    customer.play([&] {
        customer.server.faults.replies[VALIDATE] = refusal(503);
        buyFromTheStore("6000");
        // The validation is tried twice before the game leaves it for later; the order itself
        // stays open.
        EXPECT_EQ(customer.server.callsOf(VALIDATE).size(), 2u);
        closeTheStore();
        enterTheMapAgain();
        EXPECT_EQ(gold(), 1000);

        customer.server.faults = {};
        // Coming back to the map tries the open order again. The 6000 tile brings 6480, which
        // makes 7480.
        enterTheMapAgain();
        EXPECT_EQ(gold(), 7480);
        EXPECT_TRUE(player().isPayingUser);
    });
    expectAtNextStart(customer, 7480);
}

TEST(Order, BelongsToTheAccountThatHasPaidAndWaitsForIt) {
    Connection phone;
    auto& server = phone.server;
    // One folder for both, as on a phone that two players share.
    const StorageFolder folder;
    for (const auto* const name : {"Ana", "Bruno"}) server.seed(name, {.level = 5, .gold = 1000});
    const auto play = [&](const char* name, const std::function<void()>& then) { EventPlayer::play(server, name, folder, then); };

    play("Ana", [&] {
        // The server can't validate, so Ana's paid order is still open when Bruno starts.
        server.faults.replies[VALIDATE] = refusal(503);
        buyFromTheStore("3000");
    });
    for (const bool isServerBack : {false, true}) {
        play("Bruno", [&] {
            // Bruno enters the map once while validation fails and once while it works, and in
            // neither case may Ana's order become his.
            if (!isServerBack) server.faults.replies[VALIDATE] = refusal(503);
            enterTheMapAgain();
            EXPECT_EQ(gold(), 1000);
            server.faults.replies.clear();
            if (isServerBack) return;
            buyFromTheStore("3000");
            EXPECT_EQ(gold(), 4150) << "the open order is not in his way";
            // Takes back the 3150 he has bought himself, so that the second round begins at 1000
            // too.
            UserDataController::getInstance().changeCoinsAmount(-3150);
        });
    }
    // The first start credits Ana's order, and the second shows that it isn't credited again.
    for (int start = 0; start < 2; start++) play("Ana", [] { EXPECT_EQ(gold(), 4150); });
    EXPECT_EQ(openOrders(), 0u);
    EXPECT_EQ(std::pair(server.account("Ana").gold(), server.account("Bruno").gold()), std::pair(4150, 1000));
}

TEST(Order, IsNotSomebodyElsesWhoBuysTheSameBeforeTheStoreHasListedIt) {
    // The store either answers twelve seconds late or can't list its orders at all.
    for (const auto& fault : {BillingStandIn::Faults{.delay = 12'000}, {.failsList = true}}) {
        SCOPED_TRACE(fault.failsList);
        Connection phone;
        const StorageFolder folder;
        const auto play = [&](const char* name, const std::function<void()>& then) { EventPlayer::play(phone.server, name, folder, then); };
        for (const auto* const name : {"Ana", "Bruno"}) phone.server.seed(name, {.level = 5, .gold = 1000});
        play("Ana", [] {
            // Ana's payment goes through, but her game is killed inside the call and never hears
            // of it.
            Billing::client = make<SurvivingStore>();
            buyFromTheStore("3000");
        });
        BillingStandIn::faults = fault;
        play("Bruno", [] {
            buyFromTheStore("3000");
            // Long enough for an answer that is twelve seconds late to arrive.
            Steps::advance(60);
        });
        BillingStandIn::faults = {};
        // With a late list Bruno's own purchase goes through, 1000 + 3150. Without any list an
        // order of Ana's could pass for his, so he is credited nothing.
        play("Bruno", [&] { EXPECT_EQ(gold(), fault.failsList ? 1000 : 4150) << "he has paid for his own, or nothing"; });
        play("Ana", [] { EXPECT_EQ(gold(), 4150); });
    }
}

TEST(Order, IsTakenFromAPhonesOnlyPlayerThoughTheStoreCannotListTheOthers) {
    Customer(5).play([] {
        // With a single player on the phone the order can't be another's, so the missing list must
        // not hold up the credit.
        BillingStandIn::faults.failsList = true;
        buyFromTheStore("600");
        EXPECT_EQ(gold(), 1600);
    });
}

TEST(Order, ThatIsStillOpenIsNotPaidAgain) {
    Customer customer(5);
    customer.play([&] {
        // The refused order stays open in the store, and a second purchase of the same product has
        // to take up that one.
        customer.server.faults.replies[VALIDATE] = refusal(400);
        buyFromTheStore("600");
        // From here on a new payment would be cancelled, so the 600 that arrive at the end must
        // come from the first order.
        SystemSheet::answer = SystemSheet::cancel;
        Shopper::buy("600");
        EXPECT_EQ(gold(), 1000) << "being owned doesn't make it valid";
        customer.server.faults = {};
        Shopper::buy("600");
        EXPECT_EQ(gold(), 1600);
    });
    expectAtNextStart(customer, 1600);
}

TEST(Order, ThatCannotBeConsumedIsNotCreditedAgain) {
    const Customer customer(5);
    customer.play([] {
        BillingStandIn::faults.failsConsume = true;
        buyFromTheStore("600");
        // The first order is credited but still owned, because it couldn't be consumed. Buying
        // again meets that order and adds nothing.
        buyFromTheStore("600");
        EXPECT_EQ(gold(), 1600);
        // Consuming works again, so the old order can make way for a new one, and 1600 becomes
        // 2200.
        BillingStandIn::faults = {};
        Shopper::buy("600");  // a new order
        EXPECT_EQ(gold(), 2200);
        BillingStandIn::faults.failsConsume = true;
        buyFromTheStore("600");
        // This order stays open as well. The next start has to close it and end at 2800, without
        // adding its 600 a second time.
        EXPECT_EQ(openOrders(), 1u);
    });
    expectAtNextStart(customer, 2800);
}

// Each start finds the order of the one before, which was killed one step later than the last.
TEST(Order, IsCreditedOnceWhicheverStepTheGameIsKilledIn) {
    constexpr int STEPS = 11;  // from the payment until a pack's order is consumed
    for (const bool isPack : {false, true}) {
        const Customer customer(5);
        // The counter serves twice: as the number of orders made in earlier rounds, and as the
        // number of frames the game lives on after the next payment.
        for (int paid = 0; paid <= (isPack ? STEPS : 4); paid++) {
            customer.play([&] {
                Steps::advance(0.2);
                // A pack brings 660 gold, two shuffles and one hammer. When paid is 3, for
                // example, three packs have made 1000 + 1980 = 2980 gold and powers of "9 3 6".
                EXPECT_EQ(gold(), 1000 + paid * (isPack ? 660 : 600));
                EXPECT_EQ(powers(), isPack ? Text::join(3 + 2 * paid, " 3 ", 3 + paid) : "3 3 3");
                ASSERT_EQ(openOrders(), 0u);
                TransactionController::OPEN_AUTOMATIC = true;
                isPack ? PackPurchase::buy(Transaction::STARTER_PACK, "") : request(Transaction::COINS, 600);
                // Goes frame by frame until the order is in the store, for at most ten frames, so
                // that the kill is counted from the payment.
                for (int step = 0; step < 10 && openOrders() == 0; step++) Steps::advance(1.0 / 60);
                for (int step = 0; step < paid; step++) Steps::advance(1.0 / 60);
                // The last round of a pack must see its order consumed. If the way there grows
                // longer, this fails and STEPS has to be raised, or the last steps would go
                // untested.
                EXPECT_TRUE(paid < STEPS || openOrders() == 0);
                pullThePlug();
            });
        }
    }
}

TEST(Order, ThatIsOpenIsFinishedThoughTheStoreStartsAfterTheMap) {
    Customer customer(5);
    customer.play([&] {
        customer.server.faults.isGone = true;
        buyFromTheStore("600");
    });
    // The store now takes three seconds to answer, so the map is up before the open order can be
    // found.
    BillingStandIn::faults.delay = 3000;
    customer.play([] { EXPECT_TRUE(wait([] { return gold() == 1600; }, 10)); });
    BillingStandIn::faults = {};
}

TEST(Order, OfAPackThatArrivesInALevelIsCountedInItsPowerBar) {
    Customer customer(16);
    customer.play([&] {
        customer.server.faults.replies[VALIDATE] = refusal(400);
        buyFromTheStore("starter_pack");
        closeTheStore();
        customer.server.faults.replies.clear();
        // Entering the map tries the order again, and eight seconds of delay carry the answer over
        // into the level.
        customer.server.faults.delays[VALIDATE] = 8000;
        enterTheMapAgain();
        start("7");
        const auto bar = PowersController::getInstance().view;
        ASSERT_TRUE(bar && powers() == "3 3 3");
        // The pack has added two shuffles and one hammer to the three of each.
        ASSERT_TRUE(wait([] { return powers() == "5 3 4"; }));
        Steps::advance(2);
        // The arrival must replace the bar, as the old one was built with the old counts.
        EXPECT_NE(PowersController::getInstance().view, bar);
    });
}

TEST(Order, IsGrantedInAnyLanguageAndAnUnknownOneStaysOpen) {
    Customer customer(5);
    customer.play([&] {
        LanguageData::LANGUAGE = "pt";
        LanguageData::FULL_LANGUAGE = "pt";
        customer.server.faults.isGone = true;
        buyFromTheStore("3000");
        // This tile has a product of its own in pt, and the next start must still know it as 3150
        // gold.
        EXPECT_EQ(BillingStandIn::getOrders().at(0)["itemId"].toText(), "gbr_2");
        // Bought past the game's own purchase path. The game has nothing to grant for this
        // product, so it is the one order still open at the next start.
        Billing::client->purchase(Billing::TEST_PRODUCT, {});
        Steps::advance(1);
    });
    expectAtNextStart(customer, 4150, 1);
}

TEST(Order, KeepsItsPlaceAgainstALaterRequestAndAStoppedStore) {
    Customer(5).play([] {
        BillingStandIn::faults.delay = 500;
        // The stopped store has to start again first, at half a second an answer, and the two
        // requests below arrive while the tapped one is still waiting.
        static_cast<BillingStandIn&>(*Billing::client).stop();
        store().loadAndShow();
        Shopper::tapTile("600");
        request(Transaction::COINS, 60000);
        request(Transaction::SUPER_PACK);
        Shopper::waitForOutcome();
        Steps::advance(2);
        // The tapped tile alone is sold: neither the 60000 nor the pack has taken its place or
        // been queued behind it.
        EXPECT_EQ(gold(), 1600);
        EXPECT_EQ(openOrders(), 0u);
        EXPECT_TRUE(isFree());
    });
}

TEST(Order, NeedsANetwork) {
    Customer(16).play([] {
        Device::network = false;
        store().loadAndShow();
        for (const auto* const tile : {"600", "starter_pack"}) {
            Shopper::buy(tile);
            press("$cancel");  // of the window that says so
            Steps::advance(1);
        }
        EXPECT_EQ(openOrders(), 0u);
        closeTheStore();
        EXPECT_TRUE(isFree());
    });
}

TEST(Order, NamesItsProductAndWhatItWasFor) {
    // The packs keep their spen products even in pt, while the gift and the infinite lives have
    // separate ones there; de gets dden_1. For the gift the value picks the number, so 2 leads to
    // crpkbr_2.
    constexpr struct {
        const char* language;
        std::string_view type;
        int value;
        const char* sku;
    } CASES[] = {
        {"pt", Transaction::STARTER_PACK, 0, "spen_1"},      {"pt", Transaction::SUPER_PACK, 0, "spen_2"},
        {"en", Transaction::CHAMPIONS_PACK, 0, "spen_3"},    {"pt", Transaction::CHRISTMAS_GIFT, 2, "crpkbr_2"},
        {"pt", Transaction::INFINITE_LIVES, 5000, "ddbr_1"}, {"de", Transaction::INFINITE_LIVES, 5000, "dden_1"},
    };
    Customer customer(5);
    customer.play([&] {
        for (const auto& [language, type, value, sku] : CASES) {
            LanguageData::LANGUAGE = language;
            request(type, value);
            Shopper::waitForOutcome();
            EXPECT_EQ(customer.server.callsOf(VALIDATE).back()["productId"].toText(), sku);
        }
        EXPECT_EQ(gold(), 1000) << "a product is granted by whoever asked for it";

        // The sale sells another product for the same tile, with half as much gold again: 3150 *
        // 1.5 = 4725.
        StoreData::IS_50_OFF = true;
        buyFromTheStore("3000");
        EXPECT_EQ(customer.server.callsOf(VALIDATE).back()["productId"].toText(), "pgen_2");
        EXPECT_EQ(gold(), 1000 + 4725);
    });
}

TEST(Order, OfGoldTellsTheServerWhatWasMissing) {
    // The first two reasons name the player's level, while the other three end in the "_here" that
    // the request passes along.
    constexpr struct {
        std::string_view type;
        int value;
        const char* reason;
    } CASES[] = {
        {Transaction::COINS, 100, "coins_level_5"},
        {Transaction::FRIENDS, 900, "friends_level_level_5"},
        {Transaction::REMOVE_AD, 900, "remove_ad_here"},
        {Transaction::NEW_CHANCE_BEFORE, 900, "new_chance_before_here"},
        {Transaction::COINS_FOR_BOOSTER, 900, "booster_here"},
    };
    Customer customer(5);
    customer.server.seed("Ana", {.level = 5, .gold = 0});
    customer.play([&] {
        // Switches to Ana's account, which has no gold, so that the 3000 at the end are exactly
        // the five purchases.
        FacebookConnectUtil::connect(false, {});
        ASSERT_TRUE(wait([] { return gold() == 0 && isFree(); }));
        for (const auto& [type, value, reason] : CASES) {
            EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, type, value, "_here"));
            Shopper::buy("600");
            EXPECT_EQ(customer.server.callsOf("Mobile/sync_purchase").back()["reason"].toText(), reason);
            EXPECT_TRUE(isFree());
        }
        EXPECT_EQ(gold(), 5 * 600);
    });
}

TEST(Order, IsReportedToTheAnalyticsUnlessItIsATest) {
    for (const bool isTest : {false, true}) {
        Customer customer(5);
        Settings::testBilling = isTest ? "on" : "";
        Settings::gameAnalyticsKey = "key";
        Settings::attributionKey = "key";
        AnalyticsStandIn::file = customer.folder.path / "analytics";
        customer.play([&] {
            buyFromTheStore("3000");
            EXPECT_EQ(gold(), 4150);
            EXPECT_EQ(openOrders(), 0u);
            // A test purchase is credited without asking the server to validate it.
            EXPECT_EQ(customer.server.callsOf(VALIDATE).empty(), isTest);
            const auto sent = Files::read(AnalyticsStandIn::file).value_or("");
            for (const auto* const words : {"StoreWindow:Show", "StoreWindow:Buy 3150 Gold Bars", "coins_level_5", "StoreWindow:Close"})
                EXPECT_NE(sent.find(words), sent.npos) << words;
            // Unlike the window's events above, which are sent either way, these words must be
            // missing when the purchase is a test.
            for (const auto* const words : {"af_purchase", "cartType"}) EXPECT_EQ(sent.find(words) == sent.npos, isTest) << words;
        });
    }
}
