/*
 * Follows news about friends through the game: who was overtaken, which window comes first on the
 * map, and what is posted or sent. Most tests seed scores or levels on the server, win a level
 * through the real screens and look at what opens back on the map. The order of windows matters,
 * since news of a friend has to come before the window of the next level. The last tests need no
 * pair of players and check the ranking's rows, the offer to connect made to a guest, and a
 * tooltip's place.
 */
#include "base/language/LanguageController.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FacebookConnectView.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/invite/InviteData.h"
#include "meta/social/ranking/FriendPassLevelView.h"
#include "meta/social/ranking/FriendPassPointsView.h"
#include "meta/social/ranking/MobileRankingView.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/share/ShareController.h"
#include "meta/store/StoreData.h"
#include "meta/ui/UserInterfaceDescription.h"
#include "meta/ui/UserInterfaceFactory.h"
#include "runtime/display/Button.h"
#include "runtime/vector/ClipLibrary.h"
#include "tests/meta/social/Players.h"

using namespace road;

namespace {

using FriendNews = TwoPlayers;

// Plays one level from the map to the result and back. The closing wait lets the windows that
// follow a win appear, so callers can check them at once.
void winAndGoBack(const std::string& level, int points) {
    // After a win the game may already offer a level. That open window is then played as it is,
    // and the name passed in is not used.
    if (!levels().detail) open(level);
    road::play();
    win(points);
    waitForResult();
    press("LevelResultContinue.png");
    ASSERT_TRUE(wait([] { return screen() == Screen::MAP; }));
    Steps::advance(2);
}

}

TEST_F(FriendNews, AreOvertakenOnANewLevelAndOnAnOldOne) {
    // Level 7 is the old one, with 2000 points of Ana's against Bruno's 3000. Level 8 is reached
    // but not yet played, so 5000 points overtake him on both.
    server.account("Ana").saveLevel(7, 1, 2000);
    server.account("Ana").reachLevel(8);
    for (const int level : {7, 8}) server.account("Bruno").saveLevel(level, 1, 3000);
    play("Ana", [&] {
        closeWindows();
        // Added while Ana's game is running, so her phone's list was loaded without this player,
        // whose 9000 points are more than hers.
        server.seed("Stranger", {.level = 12, .points = 9000});  // not yet on the list of friends
        winAndGoBack("7", 5000);
        ASSERT_TRUE(FriendPassPointsView::isOpened);
        const auto& ranking = RankingController::getInstance().getRankinByLevelID("7")->vItem;
        EXPECT_EQ(ranking.at(1).position, 1) << "as the strip has shown it";
        // Holds the post open, so its text can be read before it is accepted.
        SystemSheet::answer = SystemSheet::byHand;
        pressAndWait("$button");
        ASSERT_TRUE(SystemSheet::current());
        EXPECT_TRUE(SystemSheet::current()->detail.starts_with("Bruno, I beat you on level 7 of Runemeadow!"))
            << SystemSheet::current()->detail;
        SystemSheet::current()->close(true);
        Steps::advance(2);
        EXPECT_EQ(server.callsOf("Metrics/user_share").size(), 2u);
        EXPECT_TRUE(MobileMapScreen::isEnable);

        winAndGoBack("8", 5000);
        Steps::advance(10);
        ASSERT_TRUE(FriendPassPointsView::isOpened);
        // The next level's window has to wait behind the news, even after a long pause, and opens
        // once the news is closed.
        EXPECT_FALSE(levels().detail);
        press("$close");
        ASSERT_TRUE(wait([] { return levels().detail != nullptr; }));
        EXPECT_EQ(levels().currentLevelID, "9");
    });
}

TEST_F(FriendNews, OfALevelFarBackOfferNoOther) {
    // Level 7 lies far behind level 40, so after the news is closed no next level is offered, in
    // contrast to the test above.
    server.account("Ana").reachLevel(40);
    server.account("Bruno").saveLevel(7, 1, 3000);
    play("Ana", [&] {
        closeWindows();
        StoreData::openStarterPack = true;  // its window would come first
        winAndGoBack("7", 5000);
        ASSERT_TRUE(FriendPassPointsView::isOpened);
        press("$close");
        Steps::advance(4);
        EXPECT_FALSE(levels().detail);
    });
}

TEST_F(FriendNews, TheInboxAndTheInvitationIntroduceThemselvesAtTheirLevels) {
    send("Bruno", "Ana", "25");
    play("Ana", [] {
        for (const int level : {4, 5}) {
            closeWindows();
            // Sets the progress as if the player had just moved up by one level, then resets the
            // map so that it looks for introductions again.
            player().maxLevel = level;
            player().prevLevel = level - 1;
            invite().setMode(false, true);
            MapController::getInstance().reset();
            Steps::advance(6);
            // Each window belongs to one level: the inbox to 4 and the invitation to 5, and
            // neither may appear at the other's.
            EXPECT_EQ(inbox().view != nullptr, level == 4);
            EXPECT_EQ(invite().view != nullptr, level == 5);
            EXPECT_FALSE(levels().detail) << "it waits";
        }
    });
}

TEST_F(FriendNews, AwaitWhoeverSignsInAfterTheStartHasFailedTo) {
    // Creates the phone and lets it sign in once while the server still works.
    play("Ana", [] {});
    server.faults.isGone = true;
    // Goes to the phone directly, because play() asserts that the server's data has arrived, and
    // here it must not have.
    phones.at("Ana").play([&] {
        ASSERT_FALSE(RankingGlobal::hasFacebookData);
        server.faults = {};
        closeWindows();
        open("4");
        press("facebookConnect");
        // Signing in leads back to the map. The wait may take longer than usual, as the data that
        // failed to come at the start is loaded now.
        ASSERT_TRUE(wait([] { return RankingGlobal::hasFacebookData && MobileMapScreen::isEnable; }, 30));
        EXPECT_EQ(screen(), Screen::MAP);
        EXPECT_EQ(player().name, "Ana");
        // The record on the server must win over whatever the phone began with while it was cut
        // off.
        EXPECT_EQ(player().coins, 1000);
        open("4");
        EXPECT_TRUE(wait([] { return friendCalled("Bruno") && RankingController::getInstance().getRankinByLevelID("4"); }));
        EXPECT_FALSE(findButton("facebookConnect"));
    });
}

TEST_F(FriendNews, LeftBehindComeAheadOfAMarkedLevelsWindow) {
    play("Ana", [] {
        closeWindows();
        // The mark says that friends were left behind on level 6. Asking for that level's window
        // then shows the news first, and the window follows after its button.
        FriendPassLevelView::mark(*levels().loadLevel("6"));
        levels().showDetail("6");
        Steps::advance(1);
        EXPECT_FALSE(levels().detail);
        pressAndWait("$button");
        EXPECT_TRUE(levels().detail);
    });
}

TEST_F(FriendNews, AllGetALifeByOneButton) {
    for (const auto* const name : {"Bruno", "Clara", "Diego", "Elsa", "Femi", "Greta"}) server.seed(name, {.level = LEVEL, .points = 900});
    play("Ana", [&] {
        closeWindows();
        open("4");
        // The button is created by hand, so the test doesn't depend on when the ranking would
        // offer it.
        RankingController::getInstance().view->createHelpAll();
        pressAndWait("helpAll");
        // One call carries the lives for all friends. Bruno and Greta, the first and last seeded
        // here, stand for the rest, and each finds one "4".
        ASSERT_EQ(server.callsOf("Facebook/gift_send").size(), 1u);
        EXPECT_FALSE(friendCalled("Greta")->canSendHeart());
    });
    EXPECT_EQ(waitingFor("Bruno") + waitingFor("Greta"), "44");
}

TEST_F(FriendNews, ARequestForHelpEndsInANoticeAndAnEmailTellsItsFate) {
    play("Ana", [&] {
        closeWindows();
        const auto& classic = *Stage::get().classic;
        FacebookRequestController::getInstance().sendGift("25", {Person{"Bruno"}.id()}, "Help!");
        Steps::advance(1);
        // This request for help doesn't pass through the server's gift call, so the notice is the
        // visible sign that it went out.
        EXPECT_TRUE(server.callsOf("Facebook/gift_send").empty());
        auto* const notice = static_cast<Clip*>(classic.find("mcFriendSent"));
        ASSERT_TRUE(notice);
        tap(notice->child("$close"));
        Steps::advance(1);
        EXPECT_FALSE(classic.find("mcFriendSent"));

        auto& network = SocialNetworkController::getInstance();
        std::string heard;
        for (const auto answer : {SystemSheet::ok, SystemSheet::cancel}) {
            SystemSheet::answer = answer;
            network.sendRatingEmail("Lovely",
                                    {&network, [&](bool isSent, const std::string& why) { heard += Text::join(isSent, why, " "); }});
            Steps::advance(1);
        }
        // Each callback adds the flag, the reason and a space. Success has an empty reason, giving
        // "true ", and cancelling gives "falseCancelled ".
        EXPECT_EQ(heard, "true falseCancelled ");
        network.showLikePage();
        Steps::advance(6);
        // The page brings no answer here, so the pending request must end by itself.
        EXPECT_FALSE(SocialNetworkController::facebookRequest);
    });
}

TEST_F(FriendNews, PostsAndInvitationsHaveNoGapsInAnyLanguage) {
    play("Ana", [] {
        closeWindows();
        SystemSheet::answer = SystemSheet::byHand;
        auto& posts = ShareController::getInstance();
        for (const auto& language : LanguageData::SUPPORTED_LANGUAGES) {
            LanguageController::init(std::string(language));
            // The three posts are requested at once but shown one after another. Closing each one
            // lets the next come up.
            posts.shareThankYouUnlock("Bruno", 21);
            posts.sharePointsPass("Bruno", 21, 5000, 3000);
            posts.shareLevelPass(21);
            for (int post = 0; post < 3; post++) {
                Steps::advance(0.1);
                ASSERT_TRUE(SystemSheet::current());
                const auto text = SystemSheet::current()->detail;
                // A '[' left in the text marks a place that was not filled in, and the level's
                // number has to appear in each post.
                EXPECT_TRUE(text.find("21") != text.npos && text.find('[') == text.npos) << text;
                SystemSheet::current()->close(false);
            }
            EXPECT_EQ((InviteData::getTitle() + InviteData::getMessage()).find('['), std::string::npos) << language;
        }
        EXPECT_NE(InviteData::getURL().find("invite.svg"), std::string::npos) << InviteData::getURL();
    });
}

TEST(RankingRows, TakeThoseThatTheServerDoesNotKnow) {
    const auto stranger = make<FriendModel>();
    stranger->id = "u2";
    stranger->facebookId = "2";
    RankingModel ranking;
    ranking.addFriend("Bruno", "1", 300, 7, 1);
    // Adds a row for somebody known by ID but without points, marked as not being a playing
    // friend.
    ranking.addNonFriend({stranger});
    ranking.updatePointsByUserID("u2", 400);
    // A lower score must not replace a better one: 400 stays, which beats Bruno's 300 and puts him
    // second.
    ranking.updatePointsByUserID("u2", 100);
    const auto& first = *ranking.getAnyNotMainUserEntry();
    EXPECT_EQ(std::tuple(first.facebookId, first.points, first.position, first.nonPlayerFriend), std::tuple("2", 400, 1, true));
    EXPECT_EQ(ranking.vItem.back().position, 2);
}

TEST(PlayWithFriends, IsOfferedOnceAfterTheSecondWinAndKeepsEverything) {
    const Guest guest(11);
    TestServer server;
    server.connect();
    guest.play([] {
        // Waits before each look, since windows can follow one another, and stops at the offer to
        // connect, which the test wants to see.
        const auto closeOthers = [] {
            for (Steps::advance(3); Popup::isAnyOpen() && !FacebookConnectView::isCreated; Steps::advance(3))
                press(findButton("$close") ? "$close" : "$play");
        };
        // The checks fall before the first win and after one win. The offer is expected after the
        // second.
        for (const auto* const level : {"7", "8"}) {
            closeOthers();
            EXPECT_FALSE(FacebookConnectView::isCreated);
            winAndGoBack(level, 5000);
        }
        closeOthers();
        ASSERT_TRUE(FacebookConnectView::isCreated);
        // Once shown, it is no longer due, so it isn't made a second time.
        EXPECT_FALSE(FacebookConnectView::isDue());
        const int gold = player().coins;
        press("$play");
        Steps::advance(8);
        EXPECT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_FALSE(FacebookConnectView::isCreated);
        EXPECT_EQ(screen(), Screen::MAP);
        // Level and gold must be the guest's own after connecting, not those of a new account.
        EXPECT_EQ(player().maxLevel, 11);
        EXPECT_EQ(player().coins, gold);
    });
}

TEST(Tooltip, FollowsTheMouseAndStaysOnTheStage) {
    Guest(3).play([] {
        auto& stage = Stage::get();
        const auto target = ClipLibrary::app().create("mcInviteItemSmall");
        stage.classic->addChild(target);
        EXPECT_FALSE(UserInterfaceFactory::getDescription("Ana", "gold"));
        const auto label = UserInterfaceFactory::getDescription("Ana", "user");
        const auto tooltip = make<UserInterfaceDescription>(target, label, UserInterfaceDescriptionAlign::UP);
        stage.touch(Touch::hover, 0, {100, 20});
        Steps::advance(0.02);
        EXPECT_TRUE(label->parent());
        // The label is centred on the pointer at x = 100. Placed above y = 20 it would leave the
        // stage, so it is held at 0.
        EXPECT_EQ(std::pair(label->x, label->y), std::pair(100 - label->width() / 2, 0.0));
        // Far from the target, the pointer takes the label off the stage again.
        stage.touch(Touch::hover, 0, {500, 900});
        Steps::advance(0.02);
        EXPECT_FALSE(label->parent());
        tooltip->destroy();
    });
}
