/*
 * Checks when the map brings up windows by itself, in what order and how often: the request for a
 * rating, the quest's lesson and reward, offers, the daily ladder and the suggestion of another
 * game. Most tests set the data that makes a window due, let the map run for a while and then
 * press the window's buttons. MobileMapScreen::isEnable is the common measure: it is false while a
 * window holds the map and true again after the last one. Links are caught instead of opened, and
 * repeated play calls on one Guest show what outlasts a restart.
 */
#include "base/analytics/GameAnalyticsController.h"
#include "base/config/FeatureUtil.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/result/LevelResultContinueData.h"
#include "harness/Sight.h"
#include "harness/TestServer.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/map/MapController.h"
#include "meta/quest/QuestButton.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestUtil.h"
#include "meta/reward/RewardEvent.h"
#include "meta/reward/rating/RatingController.h"
#include "meta/reward/rating/RatingData.h"
#include "meta/reward/rating/RatingView.h"
#include "meta/store/StoreController.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Random.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "tests/support/Road.h"

namespace {

// The wins have to be set before the map is reset, as the map decides on the window when it is
// built anew. The 1.5 seconds give the window time to open.
bool isAskedAfter(int wins) {
    road::player().wins = wins;
    MapController::getInstance().reset();
    Steps::advance(1.5);
    return RatingData::isRatingOpened;
}

void answer(const char* button) {
    press(button);
    Steps::advance(1.5);
}

// The links that the game has opened from now on.
const std::string& watchLinks() {
    // Being static, the string outlives this call, and the callback can write to it without a
    // capture. Callers hold a reference, so they see links that are opened later.
    static std::string links;
    Device::openLink = [](const std::string& link) { links += link; };
    return links;
}

}

TEST(Rating, IsAskedForOnceARunUntilTheStoreWasVisited) {
    Guest(10).play([] { EXPECT_FALSE(isAskedAfter(3)); });
    const Guest guest(11);
    guest.play([] {
        // Two wins are too few and three are enough, but only above level 10, as the guest before
        // this one shows.
        EXPECT_FALSE(isAskedAfter(2));
        ASSERT_TRUE(isAskedAfter(3));
        answer("$ok");
        // Leaves the second window by the back key, without a visit to the store. The request is
        // then spent for this run, even at four wins, but it comes again in the next one.
        Device::onBackKey.call();
        EXPECT_FALSE(isAskedAfter(4));
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
    guest.play([] {
        const auto& links = watchLinks();
        ASSERT_TRUE(isAskedAfter(3));
        answer("$ok");
        // The first $ok only leads on to the next window, so no link is opened yet and the map
        // stays locked. The second one opens the store.
        EXPECT_FALSE(MobileMapScreen::isEnable);
        EXPECT_EQ(links, "");
        answer("$ok");
        EXPECT_EQ(links, "market://details?id=com.pondwick.runemeadow&reviewId=0");
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
    guest.play([] { EXPECT_FALSE(isAskedAfter(3)); });
}

TEST(Rating, AsksHalfOfTheSignedInPlayersForARecommendation) {
    const Guest guest(11);
    guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
    TestServer server;
    server.seed("Ana", {.level = 11});
    server.connect();
    guest.play([&] {
        // Opens the view directly, so this part does not depend on the draw that isAskedAfter goes
        // through below.
        make<RatingView>(true);
        Steps::advance(1.5);
        answer("$ok");
        EXPECT_EQ(RatingData::currentStep, RatingData::RECOMMEND);
        answer("$ok");
        ASSERT_EQ(server.callsOf("Metrics/user_share").size(), 1u);
        EXPECT_EQ(server.callsOf("Metrics/user_share")[0]["share"], "ask_for_share");
    });
    // Who has recommended the game is still asked for stars, when the draw falls on those.
    for (const uint64_t seed : {1u, 2u, 3u, 4u}) {
        guest.play([&] {
            Random::rules().seed(seed);
            // Draws from a copy of the seeded generator, which foretells the game's next draw
            // without using it up. Drawing from the original would shift the game to the following
            // number.
            const bool isForStars = Random(Random::rules()).below(2) == 1;
            EXPECT_EQ(isAskedAfter(3), isForStars);
        });
    }
}

TEST(Rating, LeadsToTheStoreThatTheGameCameFrom) {
    Guest(11).play([] {
        const auto& links = watchLinks();
        DeviceUtil::isAmazon = true;
        RatingController::getInstance().openRatePage();
        EXPECT_EQ(links, "amzn://apps/android?p=com.pondwick.runemeadow");
    });
}

TEST(Rating, PassesCommentsOnByMailOrToTheServer) {
    const Guest guest(11);
    TestServer server;
    server.connect();
    guest.play([&] {
        auto& rating = RatingController::getInstance();
        std::string heard;
        ASSERT_TRUE(rating.canSendEmail());
        rating.sendEmail("Lovely", {&rating, [&](bool isSent, const std::string&) { heard += isSent ? "mailed " : "kept "; }});
        Steps::advance(1);
        // Online the comment reaches the server and the callback runs. Offline the window about
        // the connection comes instead and the callback stays silent, so "saved" is heard once for
        // two attempts.
        for (const bool isOnline : {true, false}) {
            Device::network = isOnline;
            rating.saveRating("Too hard", "ana@example.org", {&rating, [&](const Value&) { heard += "saved "; }});
            Steps::advance(1);
            EXPECT_EQ(findButton("$cancel") != nullptr, !isOnline) << "the window about the connection";
        }
        EXPECT_EQ(heard, "mailed saved ");
        EXPECT_EQ(server.callsOf("mobile/save_rating").at(0)["data"]["description"], "Too hard");
    });
}

TEST(DueWindows, ComeInTurnAfterAWin) {
    const Guest guest(16);
    TestServer server;
    server.connect();
    guest.play([] {
        ASSERT_TRUE(wait([] { return QuestController::getInstance().hasData; }));
        Steps::advance(2);
        // The win below makes it three, the number at which the rating is due.
        road::player().wins = 2;
        road::start("16");
        // An uncollected first day makes the daily ladder due as well.
        States::setData(States::USER_DATA_DAILY, Value::Object{{"days", 1}, {"received", "false"}});
        // The quest gets its progress before the level is won, so that its reward is waiting when
        // the map opens.
        QuestController::getInstance().stageActiveQuest("boxes", 99);
        QuestController::getInstance().commitActiveQuests();
        road::win(1000);
        road::waitForResult();
        press("LevelResultContinue.png");
        ASSERT_TRUE(reach(Screen::MAP, 15));

        // The rows stand in the order in which the windows must come. The quest takes two of them:
        // its lesson ends with a press on the quest button, which opens the window with the
        // reward.
        const struct {
            std::function<bool()> isOpen;
            const char* wayOut;
        } turns[] = {
            {[] { return RatingData::isRatingOpened; }, "$cancel"},
            {[] { return QuestUtil::isTutorial; }, "questButton"},
            {[] { return QuestUtil::isOpen && findButton("$collect"); }, "$close"},
            {[] { return StoreController::getInstance().starterPack != nullptr; }, "$close"},
            {[] { return findButton("$button") != nullptr; }, "$button"},
            {[] { return road::levels().detail != nullptr; }, "$close"},
        };
        for (const auto& turn : turns) {
            SCOPED_TRACE(&turn - turns);
            Steps::advance(6);
            ASSERT_TRUE(turn.isOpen());
            // Exactly one of the six may be open at a time. This also catches a later window that
            // comes too early, which the check of the current turn alone would miss.
            EXPECT_EQ(std::ranges::count_if(turns, [](auto& each) { return each.isOpen(); }), 1);
            EXPECT_FALSE(MobileMapScreen::isEnable);
            press(turn.wayOut);
        }
        Steps::advance(1);
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}

TEST(DueWindows, NeverComeBetweenTheQuestsLessonAndItsButton) {
    const Guest guest(16);
    TestServer server;
    server.connect();
    guest.play([] {
        auto& quests = QuestController::getInstance();
        ASSERT_TRUE(wait([&] { return quests.hasData; }));
        quests.stageActiveQuest("boxes", 99);
        quests.commitActiveQuests();
        quests.buttonView->refreshText();
        ASSERT_TRUE(wait([] { return QuestUtil::isTutorial; }));

        // A reward and, below, a popup that closes are both occasions on which a waiting window
        // could come forward. Neither may bring the one with $play while the lesson still points
        // at the quest button.
        EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, 5));
        Steps::advance(1);
        EXPECT_FALSE(findButton("$play"));
        make<Popup>(*ClipLibrary::app().create("mcQuit"), Popup::Options{.bar = Popup::Bar::shown})->hide();
        Steps::advance(1);
        // The button has to be within reach of a finger and not merely exist, or the lesson could
        // not be finished.
        const auto* const button = Sight::findInReach("questButton");
        ASSERT_TRUE(button);
        tap(*button);
        Steps::advance(1.5);
        press("$close");
        // The window was only held back: it comes once the quest window is closed.
        EXPECT_TRUE(wait([] { return findButton("$play"); }));
    });
}

TEST(OtherGame, IsSuggestedWithoutLivesWhileItIsPromoted) {
    const Guest guest(8);
    for (const bool isPromoted : {false, true}) {
        guest.play([&] {
            const auto& links = watchLinks();
            Settings::crossPromotionLink = "https://install.example/q";
            // The feature is switched before the hearts run out, as it decides what follows when
            // that window is closed: the free map or the suggestion.
            FeatureUtil::setData(Value::List(1, Value::Object{{"name", "crosspromotion"}, {"status", isPromoted ? "on" : "off"}}));
            UserDataController::getInstance().changeHeartsAmount(-5);
            HeartsOverController::getInstance().loadAndShow();
            Steps::advance(1.5);
            answer("$close");
            ASSERT_EQ(MobileMapScreen::isEnable, !isPromoted);
            if (!isPromoted) return;
            answer("$play");
            // The game adds its own name and the place of the suggestion to the configured link.
            // Opening it leaves the window standing, so it still has to be closed.
            EXPECT_EQ(links, "https://install.example/q?pid=Runemeadow&c=cross_lives");
            answer("$close");
            EXPECT_TRUE(MobileMapScreen::isEnable);
        });
    }
}

TEST(FreeContinue, OutlivesARestartAndCountsOnce) {
    const Guest guest(8);
    guest.play([] { EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::PLAYS, 1)); });
    // Two starts, one for each price: the first finds the free continue from the earlier run, the
    // second pays 500 again. Neither does more than ask for the price.
    for (const int price : {0, 500}) guest.play([&] { EXPECT_EQ(LevelResultContinueData::getCostValue(), price); });
}
