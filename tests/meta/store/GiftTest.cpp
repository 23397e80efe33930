/*
 * Follows a bought gift from one player to another: the buyer picks a friend, then a package, and
 * pays; the server stores the gift, and the receiver's game fetches and redeems it. The fixture
 * drives the picker through the topmost window, and can also put a gift on the server directly or
 * count what waits there for Bruno. The tests kill the game, delay answers or refuse them, and
 * then compare gold, items and stored gifts to see that nothing is given twice or lost. The
 * receiver's gifts are fetched when loadGifts() asks for them.
 */
#include "base/player/BoosterNames.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "harness/Friends.h"
#include "meta/store/gift/StoreGiftController.h"
#include "runtime/value/Json.h"
#include "tests/meta/store/Offers.h"

namespace {

StoreGiftController& gifts() { return StoreGiftController::getInstance(); }
int count(std::string_view item) { return InventoryController::getInstance().getAvailable(item); }

class StoreGift : public Offers {
protected:
    // Reaches the cells by position: the window's last child is the mask, and the mask's last
    // child is the list. This holds for the picker, which must be the topmost window. The pointers
    // are borrowed from that list, so fetch them again after the window has changed.
    static std::vector<Clip*> cells() {
        std::vector<Clip*> found;
        const auto& mask = static_cast<Container&>(*liveWindow()->children().back());
        for (const auto& cell : static_cast<Container&>(*mask.children().back()).children())
            found.push_back(static_cast<Clip*>(cell.get()));
        return found;
    }
    // The first window leads on to the list of friends, which its button opens.
    static void openPicker() {
        gifts().showBuy();
        Steps::advance(1.5);
        tapLive("$button");
    }
    static void openPackagesForBruno() {
        openPicker();
        tap(*cells().at(0));
        tapLive("$button");
        ASSERT_EQ(liveWindow()->text("$user.$text").text(), "Bruno");
    }
    static void loadGifts() {
        gifts().init();
        Steps::advance(2);
    }

    // Stores a gift in Ana's name without a purchase, whoever is playing.
    void sendToBruno(const char* package) {
        server.call("Ana", "Store/save_gift", Value::Object{{"userId", Person{"Bruno"}.id()}, {"packageId", package}});
    }
    // Asks the server in Bruno's name, so it can be used while Ana is playing.
    size_t countSent() { return server.call("Bruno", "Store/get_gifts")["gifts"].size(); }
};

}

TEST_F(StoreGift, GoesFromOnePlayerToTheOther) {
    play("Ana", [&] {
        openPackagesForBruno();
        SystemSheet::answer = SystemSheet::cancel;
        tapLive("package_2.$button");
        EXPECT_EQ(countSent(), 0u);
        SystemSheet::answer = SystemSheet::ok;
        tapLive("package_2.$button");
        ASSERT_EQ(liveWindowName(), "mcBuyGiftSent");
        EXPECT_EQ(liveWindow()->clip("$gift").currentFrame(), 2);
        SystemSheet::answer = SystemSheet::byHand;
        tapLive("$share", 0.2);
        ASSERT_TRUE(SystemSheet::current());
        EXPECT_NE(SystemSheet::current()->detail.find("A gift for Bruno"), std::string::npos);
        SystemSheet::current()->close(true);
        Steps::advance(1);
        tapLive("$close");
        EXPECT_EQ(gold(), 1000);
        EXPECT_TRUE(isFree());
    });
    // With the one that Ana has just bought, two gifts now wait for Bruno, to be shown one after
    // the other.
    sendToBruno("CRPKBR_1");
    play("Bruno", [&] {
        EXPECT_TRUE(server.callsOf("Store/get_gifts").empty()) << "the phone doesn't ask by itself";
        loadGifts();
        ASSERT_EQ(liveWindowName(), "mcBuyGiftWin");
        EXPECT_EQ(liveWindow()->text("$description").text(), "Ana sent you a gift!");
        // The second tap follows at once and must not credit the gift again.
        tapLive("$button", 0);
        tapLive("$button");
        EXPECT_EQ(gold(), 1000 + 1250);
        EXPECT_EQ(count(BoosterNames::EXTRA_GREEN_PIECES), 4);
        EXPECT_TRUE(road::player().hasInfiniteLives);
        ASSERT_EQ(liveWindowName(), "mcBuyGift");
        tapLive("$close");
        ASSERT_EQ(liveWindowName(), "mcBuyGiftWin") << "the next one";
        tapLive("$button");
        tapLive("$close");
        EXPECT_TRUE(isFree());
    });
    // The gift that Ana bought brings 1250 and CRPKBR_1 brings 990, which makes 3240 in all.
    EXPECT_EQ(server.account("Bruno").gold(), 1000 + 1250 + 990);
    EXPECT_EQ(server.account("Bruno").itemCount(PowerNames::SHUFFLE), 5);
    // The gifts were accepted at about noon, so at 23:00 eleven hours have passed, and at 1:00 of
    // the next day thirteen. Loading the gifts again must not bring back those already redeemed.
    for (const int hours : {23, 25}) {
        setTime(hours, 0, 0);
        play("Bruno", [&] {
            loadGifts();
            EXPECT_TRUE(isFree());
            EXPECT_EQ(road::player().hasInfiniteLives, hours < 24) << "for twelve hours";
        });
    }
}

TEST_F(StoreGift, ThatWasPaidBeforeAKillIsSentOnce) {
    server.faults.silent = {"mobile/validate_android_purchase"};
    play("Ana", [] {
        openPackagesForBruno();
        tapLive("package_3.$button");
        pullThePlug();
    });
    server.faults = {};
    // The first start sends the gift that the kill left unsent, and the second must not send it
    // again.
    for (int start = 0; start < 2; start++) play("Ana", [&] { EXPECT_EQ(countSent(), 1u); });
}

TEST_F(StoreGift, ThatIsPaidAfterItsWindowHasClosedIsStillSent) {
    server.faults.delays["mobile/validate_android_purchase"] = 3000;
    play("Ana", [&] {
        openPackagesForBruno();
        // Half a second in, the validation is still on its way, as it takes three seconds. The
        // window closes before the game knows that the gift is paid.
        tapLive("package_1.$button", 0.5);
        gifts().hide();
        Steps::advance(5);
        EXPECT_EQ(countSent(), 1u);
        EXPECT_EQ(liveWindowName(), "mcBuyGiftSent");
    });
}

TEST_F(StoreGift, ThatItsReceiverCannotHaveIsTheBuyers) {
    server.faults.replies["Store/save_gift"] = Value::Object{{"error", "no such friend"}, {"success", "false"}};
    play("Ana", [] {
        openPackagesForBruno();
        tapLive("package_2.$button");
        // The package goes to the buyer instead: 1250 gold, and a fourth shuffle.
        EXPECT_EQ(std::pair(gold(), count(PowerNames::SHUFFLE)), std::pair(1000 + 1250, 4));
        EXPECT_TRUE(road::player().hasInfiniteLives);
    });
}

TEST_F(StoreGift, IsCreditedOnceWheneverTheGameIsKilled) {
    int expected = 1000;
    for (const bool serverActs : {false, true}) {
        sendToBruno("CRPKEN_3");
        expected += 4950;
        play("Bruno", [&] {
            loadGifts();
            // In the first round the server stays silent, so the gift is still to be redeemed at
            // the next start. In the second it acts, but its answer never arrives. Either way 4950
            // is added once: 1000 becomes 5950, then 10900.
            server.faults.isSilent = !serverActs;
            server.faults.delay = INFINITY;
            tapLive("$button", 0.5);
            pullThePlug();
        });
        for (int start = 0; start < 2; start++) {
            play("Bruno", [&] {
                loadGifts();
                EXPECT_EQ(gold(), expected);
                EXPECT_TRUE(isFree());
            });
        }
    }
    EXPECT_EQ(server.account("Bruno").gold(), expected);
}

TEST_F(StoreGift, ThatIsRefusedOrUnknownCreditsNothing) {
    // The 7 is no gift and is passed over, so two windows follow. The first gift names an unknown
    // package and credits nothing though the server agrees; the second credits nothing because the
    // server refuses.
    server.faults.replies["Store/get_gifts"] = Json::read(R"({"gifts": [7, {"id": 1, "package": "CRPKEN_9", "from": "nobody"},
                                                                           {"id": 2, "package": "CRPKEN_1", "received": "false"}]})");
    play("Bruno", [&] {
        loadGifts();
        EXPECT_FALSE(liveWindow()->child("$from").visible);
        EXPECT_EQ(liveWindow()->text("$description").text(), "Someone sent you a gift!");
        for (const auto* const success : {"true", "false"}) {
            ASSERT_EQ(liveWindowName(), "mcBuyGiftWin");
            server.faults.replies["Store/redeem_gift"] = Value::Object{{"success", success}};
            tapLive("$button");
            tapLive("$close");
        }
        EXPECT_EQ(gold(), 1000);
        EXPECT_TRUE(isFree());
    });
}

TEST_F(StoreGift, GoesToTheLastFriendWhoWasTappedInAListThatIsDragged) {
    play("Ana", [] {
        const auto friends = Friends::add(15, true);
        openPicker();
        // Dragging from cell 8 up to cell 0 scrolls the list, which brings the last friends within
        // reach.
        const Point low = middleOf(*cells().at(8)), high = middleOf(*cells().at(0));
        slide(low, high);
        tapLive("$button");
        ASSERT_EQ(liveWindowName(), "mcBuyGiftSelectFriend") << "dragging chooses nobody";
        tap(*cells().at(13));
        tap(*cells().at(14));
        // Frame 1 is the ticked state: the tap on cell 14 has taken the tick away from cell 13.
        EXPECT_EQ(std::ranges::count_if(cells(), [](Clip* cell) { return cell->clip("$check").currentFrame() == 1; }), 1);
        tapLive("$button");
        EXPECT_EQ(gifts().selectedFriend, friends.at(14));
        tapLive("$close");

        // A fresh model has no friends in it, and the picker then offers an invitation.
        FriendsController::getInstance().model = make<FriendsModel>();
        openPicker();
        tapLive("$invite.$button");
        EXPECT_TRUE(isFree());
    });
}
