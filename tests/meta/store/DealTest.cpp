/*
 * Tests the daily deal, which sells infinite lives until midnight: a button opens its window, the
 * store takes the payment, and the server is asked to activate the deal. The tests set the clock,
 * buy as Ana and in some cases start her again, with the server silent or answering oddly. Her
 * account outlives a start, which is how they see whether a paid deal is kept, finished late or
 * activated twice.
 */
#include "desktop/bar/DailyDealButton.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealController.h"
#include "runtime/vector/ClipLibrary.h"
#include "tests/meta/store/Offers.h"

namespace {

class Deal : public Offers {
protected:
    // As a top bar for the mouse would have it.
    static Ref<Clip> addButton() {
        const auto clip = ClipLibrary::app().create("mcDealButton");
        clip->x = clip->y = 150;
        Stage::get().classic->addChild(clip);
        make<DailyDealButton>(clip);
        return clip;
    }
    // The button has to go again after the tap, because isFree() wants the classic stage without
    // children.
    static void openDeal() {
        const auto button = addButton();
        tap(*button);
        button->destroy();
        Steps::advance(1);
        ASSERT_EQ(liveWindowName(), "mcStoreDeal");
    }
    static bool isInfinite() { return road::player().hasInfiniteLives; }
};

}

TEST_F(Deal, GivesInfiniteLivesUntilMidnight) {
    server.account("Ana").addLives(-5);
    play("Ana", [&] {
        setTime(21, 5, 29);
        openDeal();
        // From 21:05:29 it is 2:54:31 to midnight, and openDeal() lets at least a second pass
        // before the window is read.
        EXPECT_EQ(liveWindow()->text("$timer").text(), "2:54:29");
        SystemSheet::answer = SystemSheet::cancel;
        tapLive("$buy");
        EXPECT_FALSE(isInfinite());
        SystemSheet::answer = SystemSheet::ok;
        // Two taps with no time between them must make one purchase, as the single call counted
        // below shows.
        tapLive("$buy", 0);
        tapLive("$buy");
        EXPECT_TRUE(isInfinite());
        EXPECT_EQ(lives(), 5);
        EXPECT_EQ(gold(), 1000);
        EXPECT_EQ(server.callsOf("Store/daily_deal").size(), 1u);
        EXPECT_EQ(server.callsOf("Mobile/sync_purchase").at(0)["reason"], Value("daily_deal_level_5"));
        EXPECT_FALSE(StoreData::IS_DEAL);
        EXPECT_TRUE(isFree());
    });
    setTime(23, 59, 0);
    play("Ana", [] { EXPECT_TRUE(isInfinite()); });
    // Hour 24 is the first moment of the next day, when the deal is over.
    setTime(24, 0, 0);
    play("Ana", [] { EXPECT_FALSE(isInfinite()); });
}

TEST_F(Deal, ThatWasPaidBeforeAKillIsActivatedAtTheNextStart) {
    // The store takes the payment, but the game is killed while it still waits for the validation.
    server.faults.silent = {"mobile/validate_android_purchase"};
    play("Ana", [] {
        openDeal();
        tapLive("$buy");
        pullThePlug();
    });
    server.faults = {};
    // The first start activates the deal with one call to each address; the second finds it active
    // and calls neither. The counts begin anew with each start.
    for (const size_t activations : {1, 0}) {
        play("Ana", [&] {
            EXPECT_TRUE(isInfinite());
            EXPECT_EQ(server.callsOf("Store/daily_deal").size(), activations);
            EXPECT_EQ(server.callsOf("Mobile/sync_purchase").size(), activations);
        });
    }
}

TEST_F(Deal, ThatIsPaidBeginsThoughTheServerIsSilent) {
    server.faults.silent = {"Store/daily_deal"};
    play("Ana", [] {
        openDeal();
        tapLive("$buy");
        EXPECT_TRUE(isInfinite());
    });
}

TEST_F(Deal, IsActivatedOnlyOnTheServersWord) {
    // The granting case comes last, since its infinite lives would stay on for any case after it.
    // The first reply says false as a string, which must still count as a refusal. The second
    // succeeds but names another deal, which is passed on without giving infinite lives.
    const struct {
        Value::Object reply;
        const char* heard;
        bool isOn;
    } cases[] = {
        {{{"success", "false"}, {"deal", "infinite_hearts"}}, "", false},
        {{{"success", true}, {"deal", "infinite_hearts_half"}}, "infinite_hearts_half", false},
        {{{"success", true}, {"deal", "infinite_hearts"}}, "infinite_hearts", true},
    };
    play("Ana", [&] {
        auto& deals = DailyDealController::getInstance();
        for (const auto& each : cases) {
            server.faults.replies["Store/daily_deal"] = each.reply;
            // No reply leads to this word, so a callback that never runs is noticed.
            std::string heard = "nothing";
            deals.activateDeal("infinite_hearts", {&deals, [&](const std::string& deal) { heard = deal; }});
            Steps::advance(1);
            EXPECT_EQ(heard, each.heard);
            EXPECT_EQ(isInfinite(), each.isOn);
        }
    });
}

TEST_F(Deal, ButtonShowsTheTimeLeftAndWaitsForTheLastLevelsWindow) {
    play("Ana", [] {
        const auto button = addButton();
        const auto tooltip = [] { return dynamic_cast<Clip*>(Stage::get().classic->find("mcWordDayOver")); };
        setTime(23, 59, 58);
        Stage::get().touch(Touch::hover, 0, middleOf(*button));
        // At 23:59:59.1 less than a second is left, which shows as zero. One second later the next
        // day has begun, and the count starts again from 23:59:59.
        Steps::advance(1.1);
        ASSERT_TRUE(tooltip());
        EXPECT_EQ(tooltip()->text("$word").text(), "0:00:00");
        Steps::advance(1);
        EXPECT_EQ(tooltip()->text("$word").text(), "23:59:59");
        Stage::get().touch(Touch::hover, 0, {5, 5});
        Steps::advance(0.1);
        EXPECT_FALSE(tooltip());

        make<LevelChapterCompleteView>();
        tap(*button);
        Steps::advance(1);
        // The tap isn't lost: the deal opens by itself once the level's window has been closed.
        EXPECT_FALSE(StoreController::getInstance().deal);
        pressAndWait("$button");
        EXPECT_EQ(liveWindowName(), "mcStoreDeal");
        Device::onBackKey.call();
        Steps::advance(1);
        EXPECT_FALSE(Popup::isAnyOpen());
    });
}
