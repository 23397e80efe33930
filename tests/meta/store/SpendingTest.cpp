/*
 * Puts players in front of something they cannot afford, such as a power, lives, more plays in a
 * lost level or a booster, and follows them into the store. What they wanted is remembered there
 * and taken up again once a purchase has brought enough gold, while closing the store or the end
 * of the level drops it. The helpers empty the stock and set the gold before they tap, so the
 * missing sum is known. The last tests turn to currency, payment sheet and wording in several
 * languages.
 */
#include "base/config/PackUtil.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/language/LanguageKey.h"
#include "engine/time/TimerObject.h"
#include "engine/util/NumberUtil.h"
#include "game/booster/BoosterController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/power/MobilePowerItemView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/word/LanguageUtil.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/store/StoreItemView.h"
#include "meta/store/StoreView.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/store/Customer.h"

using namespace road;

namespace {

// In level 22, with no hammer and so much gold.
void askForTheHammer(int withGold) {
    start("22");
    Steps::advance(3);
    // Uses up the three hammers the player starts with, so the tap has to ask for gold.
    InventoryController::getInstance().changeAmount("power_hammer", -3);
    setGold(withGold);
    tap(*PowersController::getInstance().view->getPowerItemViewByName("power_hammer")->button);
    Steps::advance(1);
}

void askForLives(int withGold) {
    // All five hearts go, which makes the refill cost 1200; with one heart missing it is 300.
    UserDataController::getInstance().changeHeartsAmount(-5);
    setGold(withGold);
    HeartsOverController::getInstance().loadAndShow();
    Steps::advance(1);
    press("$buy");
    Steps::advance(1);
}

}

TEST(Spending, APowerLeadsIntoTheStoreAndIsAimedWhenTheGoldHasCome) {
    Customer(22).play([] {
        askForTheHammer(200);
        // A hammer costs 450: 200 are there, 250 are missing.
        EXPECT_EQ(Shopper::getBanner(), "You only need 250 more gold bars to use the HAMMER.");
        SystemSheet::answer = SystemSheet::cancel;
        Shopper::buy("600");
        // A cancelled payment keeps the store open with its banner, so the next tile still leads
        // to the hammer.
        EXPECT_TRUE(store().view);
        EXPECT_NE(Shopper::getBanner(), "");
        EXPECT_EQ(gold(), 200);

        SystemSheet::answer = SystemSheet::ok;
        Shopper::buy("600");
        // The 450 are not taken yet. Aiming can still be called off, so the price falls due with
        // the OK button: 800 - 450 = 350.
        EXPECT_EQ(gold(), 800);
        EXPECT_TRUE(isFree());
        ASSERT_TRUE(PowersController::getInstance().isAiming());
        press("mcPowerOkButton");
        Steps::advance(3);
        EXPECT_EQ(gold(), 350);
    });
}

TEST(Spending, APackBoughtInALevelFillsThePowerBar) {
    Customer(22).play([] {
        askForTheHammer(0);
        Shopper::buy("starter_pack");
        EXPECT_EQ(gold(), 660);
        // The pack itself brings the hammer from none to one, and that one is aimed, so the 660
        // gold stay whole.
        EXPECT_EQ(powers(), "5 3 1");
        Steps::advance(2);
        EXPECT_TRUE(isFree());
        EXPECT_TRUE(PowersController::getInstance().isAiming());
        const auto& shuffle = *PowersController::getInstance().view->getPowerItemViewByName("power_suffle")->container;
        EXPECT_FALSE(shuffle.visible);  // it would look out from behind the bar of the one that is aimed
        press("mcPowerCancelButton");
        EXPECT_TRUE(shuffle.visible);
    });
}

TEST(Spending, LivesAreBoughtWithTheNewGoldIfItIsEnough) {
    // 700 + 600 covers the 1200 and leaves 100. 0 + 600 does not, so the gold is kept and no heart
    // is added.
    constexpr struct { int before, after, lives; } CASES[] = {{700, 100, 5}, {0, 600, 0}};
    for (const auto& [before, after, lives] : CASES) {
        Customer(7).play([&] {
            askForLives(before);
            EXPECT_EQ(Shopper::getBanner(),
                      Text::join("You only need ", NumberUtil::round(Text::of(1200 - before)), " more gold bars to GET MORE LIVES."));
            Shopper::buy("600");
            EXPECT_EQ(gold(), after);
            EXPECT_EQ(player().hearts.amount, lives);
            EXPECT_FALSE(HeartsOverController::getInstance().view);
            ASSERT_TRUE(store().view);
            EXPECT_FALSE(MobileMapScreen::isEnable);

            Shopper::buy("3000");  // plain gold, now
            EXPECT_EQ(gold(), after + 3150);
            // The wish for lives has been dropped by now: the second row holds 3750 gold here,
            // more than the 1200, and still gets none.
            EXPECT_EQ(player().hearts.amount, lives);
            EXPECT_TRUE(isFree());
        });
    }
}

TEST(Spending, LivesAreBoughtWithTheGoldOfAPack) {
    Customer(22).play([] {
        askForLives(600);
        Shopper::buy("starter_pack");
        EXPECT_EQ(gold(), 60);
        EXPECT_EQ(player().hearts.amount, 5);
        EXPECT_TRUE(isFree());
    });
}

TEST(Spending, OneLifeCosts300AndStartsNoPurchaseUnasked) {
    Customer(7).play([] {
        UserDataController::getInstance().changeHeartsAmount(-1);
        setGold(250);
        HeartsOverController::getInstance().loadAndShow();
        Steps::advance(1);
        // With 50 missing this press opens the store and shows the banner; the payment waits until
        // a tile is tapped.
        press("$buy");
        Steps::advance(2);
        EXPECT_EQ(gold(), 250);
        EXPECT_EQ(Shopper::getBanner(), "You only need 50 more gold bars to GET MORE LIVES.");
        Shopper::buy("600");
        EXPECT_EQ(gold(), 550);
        EXPECT_EQ(player().hearts.amount, 5);
    });
}

TEST(Spending, ALostLevelGoesOnOnceTheGoldIsEnoughButNeverAfterTheStoreWasClosed) {
    Customer(7).play([] {
        start("7");
        setGold(0);
        lose();
        press("$continue");
        Steps::advance(1);
        EXPECT_EQ(Shopper::getBanner(), "You only need 500 more gold bars to get 3 PLAYS.");
        // Closing the store drops the wish to go on. The 600 bought afterwards are therefore left
        // alone, although 500 would be enough, and the offer to continue still stands.
        closeTheStore();
        buyFromTheStore("600");
        EXPECT_EQ(gold(), 600);
        ASSERT_TRUE(result().continueView);
        EXPECT_FALSE(MobileMapScreen::isEnable);
        // Going on costs 500, then 600, then 700 in this level. 600 - 500 leaves 100, and 100 +
        // 600 - 600 leaves 100 again.
        press("$continue");
        Steps::advance(1);
        lose();
        press("$continue");  // 600
        Shopper::buy("600");
        EXPECT_EQ(gold(), 100);
        EXPECT_FALSE(levels().isLevelEnded);

        setGold(0);
        lose();
        press("$continue");  // 700
        // Falls 100 short of the 700, so the store stays open and the banner names the rest. The
        // next 600 make 1200, of which 500 are left.
        Shopper::buy("600");
        EXPECT_EQ(Shopper::getBanner(), "You only need 100 more gold bars to get 3 PLAYS.");
        Shopper::buy("600");
        EXPECT_EQ(gold(), 500);
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 3);
        EXPECT_TRUE(isFree());
    });
}

TEST(Spending, TheBackKeyGivesUpNoLevelThatIsBeingPaidFor) {
    Customer customer(7);
    customer.play([&] {
        start("7");
        setGold(0);
        lose();
        press("$continue");
        // The answer takes four seconds and the three presses fall within the first three, while
        // the payment is under way. A press that got through would give up the level the player is
        // paying for.
        customer.server.faults.delays["mobile/validate_android_purchase"] = 4000;
        Shopper::tapTile("600");
        for (int presses = 0; presses < 3; presses++) {
            Steps::advance(1);
            Device::onBackKey.call();
        }
        Shopper::waitForOutcome();
        EXPECT_EQ(gold(), 100);
        EXPECT_FALSE(levels().isLevelEnded);
    });
}

TEST(Spending, AStoreThatItsLevelsEndHasClosedStaysSoWhenThePurchaseFails) {
    Customer customer(22);
    customer.play([&] {
        // The failure arrives about five seconds after the tap, when the level has been lost and
        // the store closed. It must neither reopen the store nor take away the offer to continue.
        customer.server.faults.delays["mobile/validate_android_purchase"] = 5000;
        customer.server.faults.replies["mobile/validate_android_purchase"] = Value::Object{{"error", true}, {"code", 400}};
        askForTheHammer(0);
        Shopper::tapTile("600");
        Steps::advance(1);
        lose();
        Shopper::waitForOutcome();
        EXPECT_FALSE(store().view);
        EXPECT_TRUE(result().continueView);
    });
}

TEST(Spending, ALevelThatEndsUnderTheStoreClosesIt) {
    Customer(22).play([] {
        askForTheHammer(0);
        lose();
        EXPECT_FALSE(store().view);
        press("$continue");
        Steps::advance(2);
        EXPECT_EQ(gold(), 0) << "no purchase starts unasked";
        // The end of the level dropped the wish for the hammer. The store is now open for going on
        // instead, so the 600 continue the level and nothing is aimed.
        Shopper::buy("600");
        EXPECT_FALSE(levels().isLevelEnded);
        EXPECT_FALSE(PowersController::getInstance().isAiming());
    });
}

TEST(Spending, WhatTheTopBarOpensAsTheOfferLeavesDoesNotStayBeneathTheResult) {
    const Customer customer(7);
    // Pointers to member functions, so that both buttons of the bar run through the same steps.
    for (const auto open : {&MobileUserInterfaceView::onClickGold, &MobileUserInterfaceView::onClickHeart}) {
        customer.play([&] {
            start("7");
            lose();
            // The top bar is clicked without a wait in between, while the offer is still on its
            // way out. What opens then must be gone by the time the result has been left.
            press("$end");
            (*UserInterfaceController::getInstance().view.*open)();
            ASSERT_TRUE(store().view || HeartsOverController::getInstance().view);
            Device::network = false;
            if (store().view) Shopper::tapTile("600");
            waitForResult();
            tryAgain();
            EXPECT_FALSE(Popup::isAnyOpen());
        });
    }
}

TEST(Spending, SettingsOpenedAsAPowerIsChosenCloseWithTheirButton) {
    Customer(22).play([] {
        start("22");
        Steps::advance(3);
        auto& bar = *UserInterfaceController::getInstance().view;
        tap(*PowersController::getInstance().view->getPowerItemViewByName("power_hammer")->button);
        tap(*bar.mobileSettingsButton);
        ASSERT_TRUE(bar.mobileSettingsSelectButton->parent());
        Steps::advance(2);
        press("mcPowerCancelButton");
        EXPECT_FALSE(PowersController::getInstance().isAiming());
    });
}

TEST(Spending, GoingOnWithoutTheGoldAsksForIt) {
    for (const bool isBought : {true, false}) {
        Customer(7).play([&] {
            start("7");
            setGold(100);
            lose();
            // Called directly, without the button, with 100 of the 500 gold. Buying leaves 100 +
            // 600 - 500 = 200; closing the store leaves the 100 and counts the level as lost.
            levels().continueGame(true);
            Steps::advance(1);
            isBought ? Shopper::buy("600") : closeTheStore();
            EXPECT_EQ(gold(), isBought ? 200 : 100);
            EXPECT_EQ(levels().currLevelModel->wasLost, !isBought);
        });
    }
}

TEST(Spending, ABoosterLeadsIntoTheStoreAndBackToTheLevelsWindow) {
    Customer(22).play([] {
        auto& moves = *BoosterController::getInstance().model.getBoosterByName("extra_moves");
        open("22");
        press("$booster_button_1");
        moves.changeAmount(-moves.amount());  // as after a sign-in
        setGold(100);
        // The stock has gone since the booster was chosen, so starting the level asks for its
        // price of 450: 100 are there, 350 are missing.
        press("$play");
        Steps::advance(2);
        EXPECT_EQ(Shopper::getBanner(), "You only need 350 more gold bars to use the BOOSTER.");
        closeTheStore();

        press("$booster_button_1");  // no longer chosen
        Steps::advance(0.7);
        // Without a network the press must not open the store.
        Device::network = false;
        press("$booster_button_1");
        Steps::advance(1);
        EXPECT_FALSE(store().view);
        Device::network = true;
        press("$cancel");
        Steps::advance(1);

        press("$booster_button_1");
        Shopper::buy("600");
        // The purchase leads back to the level's window with the gold untouched; the booster is
        // charged at the next press, 700 - 450 = 250.
        EXPECT_EQ(gold(), 700);
        EXPECT_FALSE(MobileMapScreen::isEnable);
        press("$booster_button_1");
        EXPECT_EQ(gold(), 250);
        play();
    });
}

TEST(Spending, TheClockOfALevelStandsWhileTheStoreIsOpen) {
    Customer(7).play([] {
        open("7");
        // Set before play(), because the kind of challenge has to be known when the level starts
        // and its clock is made.
        levels().currLevelModel->challengeType = LevelChallengeType::TIME;
        play();
        ASSERT_TRUE(wait([] { return levels().timerObject != nullptr; }));
        const int seconds = levels().timerObject->current;
        store().loadAndShow();
        Steps::advance(20);
        EXPECT_EQ(levels().timerObject->current, seconds);
        closeTheStore();
        Steps::advance(1);
        EXPECT_LT(levels().timerObject->current, seconds);
    });
}

TEST(Store, SellsInTheCurrencyOfTheNewLanguage) {
    Customer customer(16);
    customer.play([&] {
        // Opening and closing the store once in the first language means that the check after the
        // change would catch prices kept from before.
        store().loadAndShow();
        Steps::advance(1);
        Device::onBackKey.call();
        Steps::advance(1);
        const double width = findButton("packButton")->width();
        LanguageData::LANGUAGE = "pt";
        LanguageData::FULL_LANGUAGE = "pt";
        EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, "pt"));
        EXPECT_EQ(findButton("packButton")->width(), width);
        store().loadAndShow();
        EXPECT_EQ(store().view->arrayV.at(0), "1.99");
        Shopper::buy("600");
        EXPECT_EQ(customer.server.callsOf("mobile/validate_android_purchase").at(0)["productId"].toText(), "gbr_1");
    });
}

TEST(Store, AsksInEveryLanguageForWhatTheTileShows) {
    Customer(16).play([] {
        // The sheet stays up until the test closes it, so its text can be read and compared with
        // the tile.
        SystemSheet::answer = SystemSheet::byHand;
        SystemSheet::language = [] { return LanguageData::LANGUAGE; };
        for (const std::string language : {"pt", "en", "es", "fr", "de"}) {
            LanguageController::init(language);
            EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, language));
            for (const char* const offer : {"starter", "super", "champions"}) {
                // Comparing two const char* would compare addresses, hence the std::string. With
                // neither flag set, the starter pack is offered.
                PackUtil::isSuperPack = offer == std::string("super");
                PackUtil::isChampionsPack = offer == std::string("champions");
                store().loadAndShow();
                ASSERT_TRUE(wait([] { return store().view && !store().view->vItem.empty(); }, 2));
                std::vector<std::string> shown;
                for (const size_t place : {0, 1}) {  // gold and a pack
                    const auto& tile = static_cast<StoreItemView&>(*store().view->vItem.at(place));
                    // A gold tile shows a bare amount, so the word for bars is added to match the
                    // sheet. The kind decides, not the place, as a pack may stand first or second.
                    const auto gold = tile.kind == StoreItemView::normal ? " " + LanguageData::localize(LanguageKey::BARS) : "";
                    shown.push_back(
                        Text::join(tile.content->text("$title.$amount").text(), gold, ", ", tile.content->text("$buy.$text").text()));
                }
                Steps::advance(1.5);
                for (const size_t place : {0, 1}) {
                    tap(*static_cast<StoreItemView&>(*store().view->vItem.at(place)).gpuObject->container->find("$buy"));
                    Steps::advance(0.5);
                    ASSERT_TRUE(SystemSheet::current()) << language << " " << shown[place];
                    EXPECT_EQ(Text::lower(SystemSheet::current()->detail), Text::lower(shown[place]));
                    SystemSheet::current()->close(false);
                    Shopper::waitForOutcome();
                }
                closeTheStore();
            }
        }
    });
}

TEST(GoldWarning, SaysHowMuchIsMissingAndWhatFor) {
    // The rows cover what changes the sentence: the article follows the noun (a VARINHA, o
    // MARTELO), a single bar takes the singular, and labels are put in capitals, including the
    // umlaut in ZÜGE.
    constexpr struct {
        const char* language;
        int missing;
        const char *action, *label, *expected;
    } CASES[] = {
        {"pt", 180, "hearts", "", "Você precisa de apenas mais 180 barras de ouro para GANHAR MAIS VIDAS."},
        {"pt", 180, "power", "Varinha", "Você precisa de apenas mais 180 barras de ouro para usar a VARINHA."},
        {"pt", 180, "power", "Martelo", "Você precisa de apenas mais 180 barras de ouro para usar o MARTELO."},
        {"de", 180, "continue", "3 Züge", "Dir fehlen noch 180 Goldbarren für: 3 ZÜGE"},
        {"en", 1, "continue", "Continue", "You only need 1 more gold bar to CONTINUE."},
        {"es", 1, "hearts_1", "", "Solo necesitas 1 barra de oro más para CONSEGUIR MÁS VIDAS."},
        {"es", 250, "power", "Martillo", "Solo necesitas 250 barras de oro más para usar el MARTILLO."},
    };
    Guest(7).play([&] {
        for (const auto& [language, missing, action, label, expected] : CASES) {
            LanguageData::LANGUAGE = language;
            LanguageUtil::init();
            EXPECT_EQ(TransactionWarning::getText(missing, action, label), expected);
        }
    });
}
