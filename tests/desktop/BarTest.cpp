/*
 * Plays through the desktop bar: its counters, menu, offers, invitations and inbox, and the layout
 * around a banner. Most tests run inside a Guest session, open the map or a level, press buttons
 * by name and let stepped time pass so that animations and timers finish. They then read the bar's
 * clips or the singletons behind it. Those singletons hold the real state, and the bar catches up
 * through events or through a check method that the test calls itself.
 */
#include <gtest/gtest.h>

#include <array>
#include <string>

#include "base/config/GameState.h"
#include "base/language/LanguageData.h"
#include "base/player/HeartUtil.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "desktop/PageScript.h"
#include "desktop/bar/UserInterfaceAtributeObject.h"
#include "desktop/bar/UserInterfaceView.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundManager.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "harness/Desktop.h"
#include "harness/TestServer.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxModel.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Stage.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

// The part may be a path through nested clips, with dots between the names.
std::string textOf(const Ref<UserInterfaceView>& bar, std::string_view part) { return bar->content->text(part).text(); }

// Waits until the menu has faded in completely, as its entries are pressed next. A failed ASSERT
// leaves this helper only, and the calling test goes on.
void openMenu(const Ref<UserInterfaceView>& bar) {
    press("mcMobileUserInterfaceSettingsButton");
    Steps::advance(1);
    ASSERT_EQ(bar->content->child("$sub").alpha, 1);
}

}

TEST(DesktopBar, CountsGoldAndLivesAndShowsALifeComingBackOnce) {
    Guest(12).play([] {
        const auto bar = Desktop::openMap().bar;
        auto& player = UserDataController::getInstance();
        auto& buy = bar->content->clip("$buy_hearts");
        EXPECT_EQ(textOf(bar, "$timer"), "Full");
        EXPECT_FALSE(HandCursor::isAt(middleOf(buy)));

        // Changes by the difference, so the total is 1234 whatever amount the guest begins with.
        player.changeCoinsAmount(1234 - player.model.coins);
        player.changeHeartsAmount(-2, false, true);
        // A life takes 30 minutes to return. After 10.5 seconds ten whole seconds are gone, so
        // 30:00 has become 29:50.
        Steps::advance(10.5);
        EXPECT_EQ(textOf(bar, "$gold"), "1,234");
        EXPECT_EQ(textOf(bar, "$hearts"), "3");
        EXPECT_EQ(textOf(bar, "$timer"), "29:50");
        EXPECT_TRUE(HandCursor::isAt(middleOf(buy)));

        // Stores 3 lives with the recharge time moved forward, so that the next one falls due
        // during the five seconds below. The event carries a change of 0 and just makes the bar
        // update. The amount must then be 4; a life counted twice would give 5.
        HeartUtil::store(3, player.model.hearts.rechargeTime - 2);
        EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, UserInterfaceType::HEART, 0));
        Steps::advance(5);
        EXPECT_EQ(player.model.hearts.amount, 4);
        EXPECT_EQ(textOf(bar, "$hearts"), "4");

        press("$buy_gold");
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().isGoldOpen);
        // The flag alone changes nothing on the screen. checkInfiniteLives() applies it, which
        // closes the open store and turns the heart to its second frame.
        player.model.hasInfiniteLives = true;
        bar->checkInfiniteLives();
        EXPECT_FALSE(StoreController::getInstance().isGoldOpen);
        EXPECT_EQ(bar->content->clip("$heart").currentFrame(), 2);
        bar->destroy();
    });
}

TEST(DesktopBar, ItsMenuSwitchesSoundAndLanguageForGood) {
    // Both sessions use this one guest, so the second finds what the first has saved.
    const Guest guest(12);
    guest.play([] {
        const auto bar = Desktop::openMap().bar;
        openMenu(bar);
        // On the map there is no level to leave, so the menu has no quit button.
        EXPECT_FALSE(findButton("mcMobileUserInterfaceQuit"));
        press("$music");
        EXPECT_EQ(dynamic_cast<Clip&>(*findButton("$music")).currentFrame(), 2);
        press("mcLanguageButton");
        auto& german = bar->content->clip("$sub.de_DE");
        // y grows downwards, so German stands below Portuguese in the list.
        EXPECT_GT(german.y, bar->content->child("$sub.pt_BR").y);
        Desktop::hover(german);
        EXPECT_EQ(german.clip("$bg").currentFrame(), 2);
        press("de_DE");
        EXPECT_EQ(textOf(bar, "$sub.mcLanguageButton.$text"), "Deutsch");
        // The timer's text is translated at once too, so the change reaches the whole bar and not
        // just the menu. The list of languages closes after the choice.
        EXPECT_NE(textOf(bar, "$timer"), "Full");
        EXPECT_FALSE(findButton("pt_BR"));
        Steps::advance(1);
    });
    guest.play([] {
        EXPECT_EQ(LanguageData::LANGUAGE, "de");
        EXPECT_FALSE(SoundManager::getInstance().isMusicOn());
        EXPECT_TRUE(SoundManager::getInstance().isSoundOn());
    });
}

TEST(DesktopBar, ALanguageChosenInALevelHoldsFromItsNextAttemptOn) {
    Guest(5).play([] {
        Desktop::startLevel(2);
        auto& levels = LevelController::getInstance();
        // Reads the view afresh on each call, because the next attempt brings a new one.
        const auto getLetter = [&] { return levels.view->levelPieces->at({0, 0})->letter; };
        EXPECT_EQ(getLetter(), 'G');
        // Serves as a mark: if the change of language rebuilt the level, this progress would be
        // lost.
        levels.currLevelModel->vGoals.front().current = 1;
        openMenu(Desktop::dressLevel().bar);
        press("mcLanguageButton");
        press("fr_FR");
        EXPECT_EQ(levels.currLevelModel->vGoals.front().current, 1) << "the board goes on";
        levels.quitLevel();
        ASSERT_TRUE(wait([] { return findButton("LevelResultTryAgain.png") != nullptr; }));
        Steps::advance(2);
        press("LevelResultTryAgain.png");
        // The view can be missing between two attempts, so it is tested before the letter is read
        // from it.
        ASSERT_TRUE(wait([&] { return levels.view && !levels.isLevelEnded; }));
        EXPECT_EQ(getLetter(), 'L');
    });
}

// The toggles are children of the stage and not of the bar, so they do not vanish or move with it
// by themselves. The first round closes the menu with its button, the second destroys the bar
// while the menu is open, and both must leave the stage empty.
TEST(DesktopBar, ItsTogglesStandOnTheStageOnlyWhileTheMenuIsOpen) {
    Guest(12).play([] {
        const auto bar = Desktop::openMap().bar;
        const auto& stage = Stage::get().classic->children();
        for (int time = 0; time < 2; time++) {
            openMenu(bar);
            EXPECT_EQ(stage.size(), 1u);
            // Both methods place the menu anew, and the toggles have to follow each time.
            for (const auto placeMenu : {&UserInterfaceView::initGame, &UserInterfaceView::endGame}) {
                (*bar.*placeMenu)();
                // Compares the spot kept for the music button inside the menu with the place where
                // the button really stands, both in stage coordinates.
                const Point own = bar->content->child("$sub").toGlobal({168, 6}), shown = findButton("$music")->toGlobal({});
                EXPECT_NEAR(shown.x, own.x, 0.5);
                EXPECT_NEAR(shown.y, own.y, 0.5);
            }
            time == 0 ? press("mcMobileUserInterfaceSettingsButton") : bar->destroy();
            Steps::advance(1.2);
            EXPECT_TRUE(stage.empty());
            EXPECT_FALSE(findButton("$music"));
        }
    });
}

TEST(DesktopBar, AnAnimatedCounterGoesOnFromItsLastTarget) {
    Guest(12).play([] {
        const auto clip = ClipLibrary::app().create("mcUserInterface");
        auto& text = clip->text("$gold");
        const auto gold = make<UserInterfaceAtributeObject>(clip->clip("$buy_gold"), Callback(), text, UserInterfaceType::GOLD);
        gold->isAnimated = true;
        gold->updateMax(200);
        // Each change starts from the last target, not from the number on show. From 200, +600
        // aims at 800 and shows 500 halfway. Then -300 runs from 800 to 500 and shows 650 halfway.
        // A change of 0 with more time lets it arrive. From 500, -900 would end at -400 but stops
        // at 0, so halfway is 250.
        const struct {
            int change;
            double seconds;
            int shown;
        } steps[] = {{600, 0.3, 500}, {-300, 0.3, 650}, {0, 0.7, 500}, {-900, 0.3, 250}, {0, 0.7, 0}};
        for (const auto& [change, seconds, shown] : steps) {
            EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, UserInterfaceType::GOLD, change));
            Steps::advance(seconds);
            // Halfway values depend on where a step falls and get a margin of 20, while a counter
            // at rest must be exact. The numbers stay below 1000 because stoi would stop at a
            // thousands comma.
            EXPECT_NEAR(std::stoi(text.text()), shown, change == 0 ? 0 : 20) << change;
        }
        gold->destroy();
    });
}

TEST(DesktopBar, ThePageOpensTheStore) {
    Guest(12).play([] {
        Desktop::openMap();
        PageScript::callbacks["openStore"](0);
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().isGoldOpen);
        // The page opens the same store as the gold button, but with the removal of advertisements
        // as its transaction.
        EXPECT_EQ(StoreData::transactionType, Transaction::REMOVE_AD);
    });
}

TEST(DesktopBar, ItsMenuLeadsOutOfALevel) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        openMenu(Desktop::dressLevel().bar);
        // Quitting opens a view of its own first; the press is not expected to end the level
        // directly.
        press("mcMobileUserInterfaceQuit");
        EXPECT_TRUE(LevelQuitView::isOpen);
    });
}

TEST(DesktopBar, HasItsOffersOnTheirDays) {
    const struct {
        // Months count from 0, so 10 is November and 11 December. The day before the first offer
        // is included to show that the deal does not start early.
        int month, day;  // of 2016
        bool hasDeal, hasPromotion, hasGifts;
    } cases[] = {{10, 23, false, false, false}, {10, 24, true, false, false}, {10, 25, false, true, false}, {11, 20, true, false, true}};
    const Guest guest(12);
    for (const auto& each : cases) {
        guest.play([&] {
            // The date is set before the map opens, so the bar is built on that day.
            Steps::setDate(LocalTime{.year = 2016, .month = each.month, .day = each.day, .hours = 12}.date());
            Desktop::openMap();
            EXPECT_EQ(findButton("$deal") != nullptr, each.hasDeal) << each.day;
            // This flag is static and outlives a session. The December case after 25 November
            // shows that it is taken back.
            EXPECT_EQ(StoreData::IS_50_OFF, each.hasPromotion) << each.day;
            EXPECT_EQ(findButton("$christmas") != nullptr, each.hasGifts) << each.day;
        });
    }
}

TEST(DesktopBar, InvitesThroughThePageAndOpensTheInbox) {
    TestServer server;
    server.seed(Person::DEFAULT_NAME, {.level = 12});
    server.connect();
    SocialNetwork::client->login("user_friends", {});
    const StorageFolder folder;
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        const auto bar = Desktop::openMap().bar;
        EXPECT_EQ(textOf(bar, "$invite.$text"), "Invite friends");
        press("$invite");
        std::string called;
        // Stands in for the web page. It is set after the first press, so that press finds no page
        // and sends no metric. The second press and the completed invitation make the two calls
        // counted below.
        PageScript::call = [&](std::string_view function, const auto&) { called = function; };
        Steps::advance(1);
        press("$invite");
        EXPECT_EQ(called, "Helper.facebook.invite_dialog");
        PageScript::callbacks["inviteRequestComplete"](4);
        Steps::advance(1);
        const auto metrics = server.callsOf("Metrics/invite_button");
        ASSERT_EQ(metrics.size(), 2u) << "without a page nothing is sent";
        EXPECT_EQ(metrics[1]["quantity"].toInt(), 4);

        EXPECT_FALSE(findButton("mcMobileUserInterfaceInboxButton"));
        InboxController::getInstance().model = make<InboxModel>();
        // Two blank entries are enough, because the button shows their number and not their
        // contents.
        InboxController::getInstance().model->vEntries.resize(2);
        bar->checkInbox();
        EXPECT_EQ(textOf(bar, "mcMobileUserInterfaceInboxButton.$amount.$text"), "2");
        press("mcMobileUserInterfaceInboxButton");
        EXPECT_EQ(InboxController::getInstance().origin, "top_button");

        PageScript::callbacks["testSentryError"](0);
        EXPECT_TRUE(GameState::hasState(GameState::ERROR_DEBUG));
    });
}

TEST(AdvertisingBanner, LiftsWhatStandsAtTheLowerEdge) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        auto& interface = UserInterfaceController::getInstance();
        // Measures the settings button and the first power afresh each time, so the same lambda
        // gives the places before, during and after the banner.
        const auto heights = [&] {
            return std::array{middleOf(*interface.view->mobileSettingsButton).y,
                              middleOf(*PowersController::getInstance().view->vPower.front()->button).y};
        };
        const auto before = heights();
        // Offsets are given for a stage 480 wide and scaled to the real one: at a width of 960 a
        // unit is 2, and 75 and 80 become 150 and 160. Lifting means a smaller y.
        const double unit = StageUtil::STAGE_WIDTH / 480.0;
        interface.repositionUI(true);
        EXPECT_NEAR(heights()[0], before[0] - 75 * unit, 1);
        EXPECT_NEAR(heights()[1], before[1] - 80 * unit, 1);
        // Without the banner the places must match exactly, so they may not keep any remainder of
        // the lift.
        interface.repositionUI();
        EXPECT_EQ(heights(), before);
    });
}
