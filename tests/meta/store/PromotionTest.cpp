/*
 * Opens the store in its promotional forms and checks what is shown, sold and reported to the
 * server. A static flag in StoreData picks the form, so openStoreWith sets it before the store
 * loads and then gives the window time to appear. Ana starts with 1000 gold, against which the
 * sums are checked, and the fixture's server keeps her account between calls of play(), which lets
 * the tests look at a restart as well.
 */
#include "base/language/LanguageController.h"
#include "base/language/LanguageEvent.h"
#include "base/player/BoosterNames.h"
#include "base/player/InventoryController.h"
#include "harness/Shopper.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/StoreView.h"
#include "meta/store/promotion/StorePowerMetricController.h"
#include "meta/store/promotion/StorePowerView.h"
#include "meta/store/promotion/StorePromotionTag.h"
#include "meta/store/promotion/StorePromotionView.h"
#include "meta/store/promotion/StoreUnlockPromotionMetricController.h"
#include "meta/store/sales/SalesController.h"
#include "runtime/vector/ClipLibrary.h"
#include "tests/meta/store/Offers.h"

namespace {

int count(std::string_view item) { return InventoryController::getInstance().getAvailable(item); }

void openStoreWith(bool& flag) {
    flag = true;
    store().loadAndShow();
    Steps::advance(1.5);
}

// A bar follows every text, the last one too, so an expected string ends in "|". An empty text
// would still leave its bar.
std::string read(Clip& clip, std::initializer_list<const char*> names) {
    std::string texts;
    for (const auto* const name : names) texts += clip.text(name).text() + "|";
    return texts;
}

using Promotion = Offers;

}

TEST_F(Promotion, OffersThePowerForTheLevelsGoalOrTheBoosterThatIsNamed) {
    // Static, because the lambda below captures nothing and could not otherwise loop over the
    // table.
    static constexpr struct {
        const char *goal, *booster, *texts;
    } CASES[] = {
        {"words", "", "3x SHUFFLE|790|1,050|Mixes up the letters on the board.|"},
        {"boxes", "", "3x HAMMER|990|1,350|Breaks a tile on the board.|"},
        {"points", "", "3x WAND|1,290|1,800|Blows up a letter and everything around it.|"},
        {"walker", "", "3x HINT|890|1,200|Reveals a word on the grid.|"},
        {"", "extra_blue_pieces", "3x|1,890|2,400|Start with 3 blue letters.|"},
    };
    play("Ana", [] {
        auto& levels = LevelController::getInstance();
        const auto level = levels.loadLevel("3");
        for (const auto& [goal, booster, texts] : CASES) {
            // Changes the goal in the loaded level itself, so one level serves all rows. The
            // booster row has an empty goal, and its non-empty name makes *booster true, which
            // selects the other flag.
            level->vGoals.front().type = goal;
            StoreData::boosterName = booster;
            openStoreWith(*booster ? StoreData::IS_BOOSTER : StoreData::IS_POWER);
            ASSERT_TRUE(store().power);
            EXPECT_EQ(read(*store().power->content, {"$amount", "$cost", "$cost_old", "$description"}), texts);
            pressAndWait("$close");
        }
        EXPECT_TRUE(isFree());
    });
}

TEST_F(Promotion, SellsThreeForGoldAndBuysTheGoldThatIsMissing) {
    play("Ana", [&] {
        StoreData::boosterName = BoosterNames::EXTRA_MOVES;
        openStoreWith(StoreData::IS_BOOSTER);
        // The second press comes before the first has settled, and only one sale may count: 1000 -
        // 990 = 10 gold, and 3 + 3 boosters.
        press("$buy");
        pressAndWait("$buy");
        EXPECT_EQ(gold(), 10);
        EXPECT_EQ(count(BoosterNames::EXTRA_MOVES), 6);
        EXPECT_TRUE(server.callsOf("Metrics/power_promotion").empty()) << "no view was counted";

        StorePowerMetricController::getInstance().sendShow(5);
        openStoreWith(StoreData::IS_BOOSTER);
        SystemSheet::answer = SystemSheet::cancel;
        pressAndWait("$buy");
        EXPECT_EQ(gold(), 10);
        SystemSheet::answer = SystemSheet::ok;
        // 980 gold are missing, so this press leads to a payment. It brings 3150, and the 990 are
        // taken from that in the same go, which leaves 2170.
        pressAndWait("$buy");
        EXPECT_EQ(gold(), 10 + 3150 - 990);
        EXPECT_EQ(count(BoosterNames::EXTRA_MOVES), 9);
        EXPECT_EQ(server.callsOf("Metrics/power_promotion").back(), Value(Value::Object{{"level", 5}, {"type", "buy"}}));
        EXPECT_TRUE(isFree());
    });
    EXPECT_EQ(server.account("Ana").gold(), 2170);
    EXPECT_EQ(server.account("Ana").itemCount(BoosterNames::EXTRA_MOVES), 9);
}

TEST_F(Promotion, OfAPowerComesBackInALevel) {
    play("Ana", [] {
        road::player().maxLevel = 30;
        road::start("7");
        road::levels().currLevelModel->vGoals.front().type = "words";
        store().loadAndShow();
        Steps::advance(1.5);
        // Closing the store brings up the power offer while this is set. It is cleared before the
        // purchase, so that the window that closes then does not bring the offer back.
        StoreData::REOPEN_POWER = true;
        pressAndWait("$close");
        ASSERT_TRUE(store().power);
        StoreData::REOPEN_POWER = false;
        const int before = gold();
        pressAndWait("$buy");
        EXPECT_EQ(gold(), before - 790);
        EXPECT_EQ(powers(), "6 3 3");
        EXPECT_FALSE(Popup::isAnyOpen());
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}

TEST_F(Promotion, ThatWasClosedSpendsNothingOnALaterPurchase) {
    play("Ana", [] {
        StoreData::boosterName = BoosterNames::EXTRA_BLUE_PIECES;
        openStoreWith(StoreData::IS_BOOSTER);
        SystemSheet::answer = SystemSheet::cancel;
        pressAndWait("$buy");
        pressAndWait("$close");
        SystemSheet::answer = SystemSheet::ok;
        store().loadAndShow();
        Shopper::buy("3000");
        // 1000 + 3150. If the closed offer were still waiting, its price of 1,890 would be missing
        // here.
        EXPECT_EQ(gold(), 4150);
    });
}

TEST_F(Promotion, OfAGoldPackageSellsWhatItShows) {
    play("Ana", [&] {
        std::set<std::string> seen;
        for (const auto* const language : {"pt", "en"}) {
            LanguageController::init(language);
            EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, language));
            // The package on offer varies from one opening to the next, so the set gathers the two
            // of each language over many openings, and repeats fall together.
            for (int i = 0; i < 12; i++) {
                openStoreWith(StoreData::IS_PROMOTION);
                seen.insert(read(*store().promotion->content, {"$amount", "$cost", "$cost_old"}));
                pressAndWait("$close");
            }
        }
        EXPECT_EQ(seen, std::set<std::string>({"3,150|US$ 4.99|US$ 14.99|", "6,480|US$ 9.99|US$ 19.99|", "3.150|R$ 9,99|R$ 19,99|",
                                               "6.480|R$ 19,99|R$ 29,99|"}));
        StoreUnlockPromotionMetricController::getInstance().sendShow(30);
        openStoreWith(StoreData::IS_PROMOTION);
        // Noted before the purchase, since the offer shown now is the one that has to be granted.
        const int shown = store().promotion->amountInt + store().promotion->free;
        SystemSheet::answer = SystemSheet::cancel;
        pressAndWait("$buy");
        ASSERT_TRUE(store().promotion);
        SystemSheet::answer = SystemSheet::ok;
        pressAndWait("$buy");
        EXPECT_EQ(gold(), 1000 + shown);
        EXPECT_EQ(server.callsOf("Metrics/unlock_promotion").size(), 2u);
        EXPECT_TRUE(isFree());
    });
}

TEST_F(Promotion, OfAllGoldEndsAtMidnightButNotForWhoIsPaying) {
    play("Ana", [&] {
        openStoreWith(StoreData::IS_50_OFF);
        EXPECT_EQ(store().view->content->clip("$bg").currentFrame(), 2);
        pressAndWait("$close");
        EXPECT_TRUE(StoreData::IS_50_OFF);

        setTime(23, 59, 55);
        // With five seconds left and an answer that takes 4.5, opening the store and tapping push
        // the grant past midnight. The extra half is kept all the same: 3150 x 1.5 = 4725.
        server.faults.delays["mobile/validate_android_purchase"] = 4500;
        store().loadAndShow();
        Shopper::buy("3000");
        EXPECT_FALSE(StoreData::IS_50_OFF);
        EXPECT_EQ(gold(), 1000 + 4725);
    });
}

TEST_F(Promotion, OfAllGoldIsGrantedAfterARestart) {
    server.faults.silent = {"mobile/validate_android_purchase"};
    play("Ana", [] {
        openStoreWith(StoreData::IS_50_OFF);
        Shopper::tapTile("600");
        Steps::advance(1);
        pullThePlug();
    });
    server.faults = {};
    // 600 x 1.5 = 900 come with the first start, and the second must add nothing.
    for (int start = 0; start < 2; start++) play("Ana", [] { EXPECT_EQ(gold(), 1900); });
}

TEST_F(Promotion, TagCountsToItsLastSecondAndOpensTheStore) {
    play("Ana", [] {
        const auto clip = refTo(&ClipLibrary::app().create("mcStore")->clip("$bg.$tag"));
        Stage::get().classic->addChild(clip);
        setTime(23, 59, 58);
        make<StorePromotionTag>(clip, true);
        EXPECT_EQ(clip->text("$time").text(), "00:00:02");
        tap(*clip);
        EXPECT_TRUE(StoreData::openMondayPromotion);
        store().hide();
        // The tag disappears with one second still on its clock, and the flag goes down with it.
        Steps::advance(1);
        EXPECT_EQ(clip->text("$time").text(), "00:00:01");
        EXPECT_FALSE(clip->visible);
        EXPECT_FALSE(StoreData::IS_50_OFF);
    });
}

TEST_F(Promotion, ASaleIsBoughtOnceAndEndsOnItsDay) {
    const auto load = [] {
        SalesController::getInstance().init();
        Steps::advance(1);
        // A pointer, because a lambda with a deduced return type would try to return the
        // controller by value, not by reference.
        return &SalesController::getInstance();
    };
    play("Ana", [&] {
        EXPECT_TRUE(SalesController::getInstance().hasPurchased("spring")) << "nothing is on offer before the list is there";
        auto& sales = *load();
        EXPECT_FALSE(sales.hasPurchased("spring"));
        setTime(12, 0, 0);
        EXPECT_EQ(sales.getSaleTime("spring"), 7 * 86400 + 12 * 3600) << "until 3 April, in months of 30 days";
        // Of three calls one reaches the server: neither the repeated id nor "autumn" is sent.
        for (const auto* const id : {"spring", "spring", "autumn"}) {
            sales.savePurchase(id);
            Steps::advance(1);
        }
        EXPECT_EQ(server.callsOf("Sales/save_purchase").size(), 1u);
    });
    play("Ana", [&] { EXPECT_TRUE(load()->isActive("spring") && load()->hasPurchased("spring")); });
    play("Bruno", [&] {
        EXPECT_FALSE(load()->hasPurchased("spring"));
        Steps::setDate(LocalTime{2027, 3, 3}.date());
        EXPECT_FALSE(load()->isActive("spring"));
    });
}
