/*
 * Plays customers through the offer of packs, which bundle gold with powers, from the button on
 * the map to the grant. A second play() on the same customer shows what outlasted the first, such
 * as an unfinished order. The clock, the payment sheet and the server's replies are set by the
 * tests beforehand, because the offer depends on the day and the outcome on the answers. Sums
 * start from a new customer's 1000 gold and "3 3 3" powers.
 */
#include "base/config/ABTestController.h"
#include "base/config/PackUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/store/StoreData.h"
#include "meta/store/StoreView.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/sales/SalesController.h"
#include "runtime/display/TextField.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/store/Customer.h"

using namespace road;

namespace {

void setDay(int day, int hours = 12, int minutes = 0, int seconds = 0) {
    Steps::setDate(LocalTime{.year = 2030, .month = 1, .day = day, .hours = hours, .minutes = minutes, .seconds = seconds}.date());
}

// Paid on the first of the month, at noon.
struct PayingCustomer : Customer {
    PayingCustomer() : Customer(16) {
        // Eleven o'clock, an hour before the noon that setDay takes by default. A test that calls
        // setDay(1 + n) therefore starts n whole days after the purchase with about an hour to
        // spare: day 4 is three days later, not just short of three.
        setDay(1, 11);
        play([] { buyFromTheStore("600"); });
    }
};

bool hasPackButton() { return findButton("packButton"); }

// A failed ASSERT leaves this helper only, not the test that called it, so without a button
// nothing is pressed here and the caller runs on into its own checks.
void openThePack() {
    ASSERT_TRUE(wait(hasPackButton, 10));
    press("packButton");
    Steps::advance(1);
}

void buyThePack() {
    press("$buy");
    Shopper::waitForOutcome();
}

void winALevel() {
    start("7");
    win(0);
    waitForResult();
    press("LevelResultContinue.png");
    ASSERT_TRUE(reach(Screen::MAP));
}

}

TEST(Pack, TheStarterPackOpensOnceAfterAWinAndIsSoldUntilSomethingIsPaid) {
    Customer(15).play([] { EXPECT_FALSE(hasPackButton()); });
    const Customer customer(16);
    customer.play([] {
        EXPECT_TRUE(hasPackButton());
        // At level 16 the button is there from the start, but the pack does not open by itself
        // until a level has been won.
        EXPECT_FALSE(wait([] { return store().starterPack != nullptr; }, 3));
        winALevel();
        ASSERT_TRUE(wait([] { return store().starterPack != nullptr; }, 3));
        EXPECT_FALSE(hasPackButton());
        Steps::advance(1);
        closeTheStore();
        levels().destroyDetail();
        enterTheMapAgain();
        EXPECT_FALSE(store().starterPack);

        // Read after the won level, so that the 660 is measured against what the player has by
        // then.
        const int before = gold();
        openThePack();
        SystemSheet::answer = SystemSheet::cancel;
        buyThePack();
        EXPECT_TRUE(store().starterPack);
        SystemSheet::answer = SystemSheet::ok;
        buyThePack();
        EXPECT_EQ(gold(), before + 660);
        // From "3 3 3" the starter pack adds 2, 0 and 1. The first figure is the shuffle power,
        // the last the hammer.
        EXPECT_EQ(powers(), "5 3 4");
        EXPECT_FALSE(hasPackButton());
        EXPECT_TRUE(isFree());
    });
    customer.play([] { EXPECT_FALSE(wait(hasPackButton, 6)); });
}

TEST(Pack, ACancelledTileGrantsNothingWithTheNextPurchase) {
    Customer(16).play([] {
        SystemSheet::answer = SystemSheet::cancel;
        buyFromTheStore("starter_pack");
        EXPECT_EQ(Shopper::getTiles(), "starter_pack 600 3000 6000 12000 30000");
        SystemSheet::answer = SystemSheet::ok;
        Shopper::buy("600");
        // 1000 + 600, with the powers still at three: a bonus left over from the cancelled pack
        // would show here as extra gold or powers.
        EXPECT_EQ(gold(), 1600);
        EXPECT_EQ(powers(), "3 3 3");
    });
}

TEST(Pack, IsOfferedByTheDaysSinceTheLastPurchase) {
    // A gold of 0 stands for no offer, as after two days. With a pack on offer the 600 tile is
    // gone; the pack stands second after three days and first after twelve. From 1600 and "3 3 3",
    // the last row adds 3465 gold and 3, 2 and 2 powers.
    constexpr struct {
        int days;
        const char* tiles;
        int gold;
        const char* powers;
    } CASES[] = {
        {2, "600 3000 6000 12000 30000 60000", 0, "3 3 3"},
        {3, "3000 champions_pack 6000 12000 30000 60000", 6480, "7 5 7"},
        {12, "super_pack 3000 6000 12000 30000 60000", 3465, "6 5 5"},
    };
    for (const auto& offer : CASES) {
        const PayingCustomer customer;
        setDay(1 + offer.days);
        customer.play([&] {
            EXPECT_EQ(wait(hasPackButton, 6), offer.gold > 0);
            store().loadAndShow();
            Steps::advance(1);
            EXPECT_EQ(Shopper::getTiles(), offer.tiles);
            closeTheStore();
            if (offer.gold > 0) {
                openThePack();
                buyThePack();
            }
            EXPECT_EQ(gold(), 1600 + offer.gold);
            EXPECT_EQ(powers(), offer.powers);
        });
    }
}

TEST(Pack, PaidInTheLastSecondOfItsDayIsGrantedOnce) {
    const PayingCustomer customer;
    setDay(7, 23, 59, 40);
    customer.play([] {
        openThePack();
        auto& clock = static_cast<TextField&>(*findButton("$buy")->parent()->find("countdown"));
        // The countdown runs to midnight, so it reads two seconds at 23:59:58.
        ASSERT_TRUE(wait([&] { return clock.text == "00:00:02"; }, 20));
        // The payment takes three seconds and the pack has two left, so the pack is gone before
        // the answer comes. The grant must rest on what was pressed, not on the offer of the new
        // day.
        BillingStandIn::faults.delay = 3000;
        press("$buy");
        Steps::advance(2);
        EXPECT_FALSE(store().pack);
        Shopper::waitForOutcome();
        EXPECT_EQ(gold(), 1600 + 3150);
        EXPECT_FALSE(hasPackButton());
        EXPECT_TRUE(isFree());
    });
    customer.play([] {
        Steps::advance(1);
        EXPECT_EQ(gold(), 1600 + 3150);
    });
}

TEST(Pack, LeftOpenByAKillKeepsItsBonus) {
    // Two moments for the kill: with the server gone, after the purchase has come to its outcome
    // without validation; otherwise as soon as the pack has closed. In both the gold is still 1600
    // when the plug is pulled.
    for (const bool isValidated : {false, true}) {
        PayingCustomer customer;
        setDay(10);
        customer.play([&] {
            openThePack();
            customer.server.faults.isGone = !isValidated;
            press("$buy");
            isValidated ? void(wait([] { return !store().pack; })) : Shopper::waitForOutcome();
            EXPECT_EQ(gold(), 1600);
            pullThePlug();
        });
        customer.play([] {
            EXPECT_FALSE(wait(hasPackButton, 6));
            // Nine days after the payment, 6480 is raised by a tenth to 7128, and the pending
            // grant keeps that raise.
            EXPECT_EQ(gold(), 1600 + 7128);
        });
    }
}

TEST(Pack, ReachesTheAccountWithItsBonusAlsoAfterAKill) {
    Customer customer(16);
    auto& server = customer.server;
    setDay(1, 11);
    server.seed("Ana", {.level = 16, .gold = 100, .items = {{"power_suffle", 3}, {"magic_piece", 3}, {"power_hammer", 3}}});
    server.seed("<b>Bo & Co", {}).set("paying", true);
    customer.play([] {
        FacebookConnectUtil::connect(false, {});
        // Signing in replaces the guest's gold with the 100 of the account, so the sums below
        // start there: 100 + 600 = 700.
        ASSERT_TRUE(wait([] { return gold() == 100 && isFree(); }));
        store().loadAndShow();
        ASSERT_TRUE(wait([] { return store().view != nullptr; }));
        EXPECT_EQ(store().view->content->text("$friends").text(), "<b>Bo & Co has already bought some!");
        Shopper::buy("600");
    });
    setDay(13);
    customer.play([&] {
        openThePack();
        // The server does not answer the sync, so the grant is on the device when the app is
        // killed, and the account still has to receive it after the next start.
        server.faults.silent = {"Mobile/sync_purchase"};
        buyThePack();
        EXPECT_EQ(gold(), 700 + 3465);
        pullThePlug();
    });
    customer.play([&] {
        server.faults.silent = {"Facebook/friends_order"};
        EXPECT_FALSE(wait(hasPackButton, 10));
        EXPECT_EQ(gold(), 700 + 3465);
        EXPECT_EQ(powers(), "6 5 5");
        store().loadAndShow();
        EXPECT_TRUE(wait([] { return store().view != nullptr; }, 1)) << "without the names of friends";
    });
    EXPECT_EQ(server.account().gold(), 700 + 3465);
    EXPECT_EQ(server.account().itemCount("magic_piece"), 5);
}

TEST(Pack, ThatOpensByItselfWaitsForTheStoreThatWasAskedFor) {
    Customer customer(16);
    customer.server.seed("Ana", {.level = 16});
    customer.play([&] {
        FacebookConnectUtil::connect(false, {});
        ASSERT_TRUE(wait([] { return road::player().name == "Ana" && isFree(); }));
        // Keeps the names of friends from arriving while the store that was asked for opens, so
        // that the pack becomes due in the meantime.
        customer.server.faults.silent = {"Facebook/friends_order"};
        store().loadAndShow();
        DueWindows::add({&store(), [] {
                             PackPurchase::prepare();
                             store().loadAndShow();
                         }});
        Steps::advance(2);
        EXPECT_TRUE(store().view && !store().starterPack);
        closeTheStore();
        EXPECT_TRUE(wait([] { return store().starterPack != nullptr; }, 2));
    });
}

TEST(Pack, OfATestGroupHoldsMore) {
    // Group F gets the default: 660 gold and a context without a letter. In the other rows the
    // context carries the group and the level, 16.
    constexpr struct {
        const char *group, *context;
        int gold;
        const char* powers;
    } CASES[] = {
        {"B", "starter_pack_B_16", 1386, "6 3 5"},  {"C", "starter_pack_C_16", 3465, "6 3 5"}, {"D", "starter_pack_D_16", 7218, "6 3 5"},
        {"E", "starter_pack_E_16", 14388, "7 3 6"}, {"F", "starter_pack_16", 660, "5 3 4"},
    };
    for (const auto& offer : CASES) {
        SCOPED_TRACE(offer.group);
        Customer customer(16);
        const Value test = Value::Object{{"id", "starter_pack_value"}, {"group", offer.group}};
        customer.server.faults.replies["AbTest/list"] = Value::Object{{"tests", Value::List(1, test)}};
        customer.play([&] {
            // The reply has to be in place before init() asks for it, and the group has to be
            // known before the pack opens.
            ABTestController::getInstance().init({});
            Steps::advance(1);
            openThePack();
            buyThePack();
            EXPECT_EQ(gold(), 1000 + offer.gold);
            EXPECT_EQ(powers(), offer.powers);
            EXPECT_EQ(StoreData::transactionReason, offer.context);
        });
    }
}

TEST(Pack, OfASeasonThatWasLeftOpenIsGrantedAtTheNextStart) {
    for (const auto* const sku : {"spen_4", "slpkbr_spring"}) {
        SCOPED_TRACE(sku);
        const Customer customer(16);
        customer.play([&] {
            // Goes to billing directly with an empty callback, so the game is not told and the
            // order stays open for the next start.
            Billing::client->purchase(sku, {});
            Steps::advance(1);
        });
        customer.play([] {
            Steps::advance(2);
            EXPECT_EQ(gold(), 1000 + 5500);
            EXPECT_EQ(powers(), "6 3 5");
            EXPECT_TRUE(player().hasInfiniteLives);
            EXPECT_TRUE(BillingStandIn::getOrders().empty());
        });
        customer.play([] { EXPECT_TRUE(player().hasInfiniteLives) << "until midnight, also for a guest"; });
    }
}

TEST(Pack, OfASeasonHoldsInfiniteLives) {
    Customer customer(16);
    setDay(10);
    customer.server.seed("Ana", {.level = 16, .wasConnected = false});
    customer.play([&] {
        FacebookConnectUtil::connect(false, {});
        ASSERT_TRUE(wait([] { return findButton("$play"); }));  // the prize for signing in
        Steps::advance(1);
        press("$play");
        Steps::advance(3);
        const int before = gold();
        PackUtil::isValentines = true;
        openThePack();
        buyThePack();
        EXPECT_EQ(customer.server.callsOf("mobile/validate_android_purchase").at(0)["productId"].toText(), "spen_4");
        EXPECT_EQ(gold(), before + 5500);
        EXPECT_EQ(powers(), "6 3 5");
        EXPECT_TRUE(player().hasInfiniteLives);
    });
}

TEST(Pack, OfASaleIsReportedAsBought) {
    Customer customer(16);
    setDay(10);
    // The end lies an hour ahead in milliseconds, counted from the day set above, so the sale is
    // still running when the pack is bought.
    const Value::Object sale = {{"id", "spring"}, {"end", Steps::date().milliseconds + 3600'000}};
    customer.server.faults.replies["Sales/get_active"] = Value::Object{{"sales", Value::List(1, sale)}};
    customer.play([&] {
        SalesController::getInstance().init();
        PackUtil::isSale = true;
        PackUtil::event = "spring";
        Steps::advance(1);
        openThePack();
        buyThePack();
        EXPECT_EQ(customer.server.callsOf("mobile/validate_android_purchase").at(0)["productId"].toText(), "slpken_spring");
        EXPECT_EQ(customer.server.callsOf("Sales/save_purchase").size(), 1u);
        EXPECT_EQ(gold(), 1000 + 5500);
    });
}
