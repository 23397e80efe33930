#include "meta/social/friend/FriendsController.h"
#include "meta/social/ranking/MobileRankingView.h"
#include "meta/social/ranking/RankingController.h"
#include "runtime/display/Button.h"
#include "standin/SocialNetworkStandIn.h"
#include "tests/game/result/SignedIn.h"

using namespace road;

namespace {

RankingController& rankings() { return RankingController::getInstance(); }
Container& cards() { return *rankings().view->gpuContainer; }
// Gives null for a card without a heart, which is how the player's own card is told from a
// friend's. The card must exist, since at() throws beyond the last one.
DisplayObject* heartOf(size_t card) { return static_cast<Container&>(*cards().children().at(card)).find("$heart"); }

// Its player lets the game see friends only at the second asking.
struct ShyNetwork : SocialNetworkStandIn {
    // Whatever permissions are asked for, the login grants just the public profile, so seeing
    // friends needs a separate request.
    void login(const std::string&, const OnServiceAnswer& then) override { SocialNetworkStandIn::login("public_profile", then); }
    void requestPermissions(const std::string& permissions, const OnServiceAnswer& then) override {
        if (asked++ > 0) return SocialNetworkStandIn::requestPermissions(permissions, then);
        // The refusal is posted instead of called directly, so the caller gets its answer after
        // requestPermissions() has returned.
        Steps::post([then] { then({ServiceAnswer::cancelled}); });
    }
    int asked = 0;
};

using Ranking = SignedIn;

}

TEST(RankingRows, TakeThePlayerWhereThePointsLead) {
    player().id = "me";
    // The rows test the parsing too: 500.7 is cut to 500, the text "300" counts as a number, and X
    // is dropped for having no facebook_id. The positions sent don't decide the order, as C comes
    // with 1 and ends up last.
    player().facebookId = "1";
    player().name = "Me";
    const std::string friends = R"({"user_id": "c", "facebook_id": "4", "name": "C", "position": 1, "value": 100},
        {"user_id": "a", "facebook_id": "2", "name": "A", "position": 2, "value": 500.7}, {"user_id": "x", "name": "X", "value": 900},
        {"user_id": "b", "facebook_id": "3", "name": "B", "position": 3, "value": "300"})";
    const auto own = R"(, {"user_id": "me", "facebook_id": "1", "name": "Me", "position": 4, "value": 200})";
    const struct {
        std::string rows;
        int points;
        const char *order, *passed;
    } cases[] = {
        {friends, 400, "1A500 2Me400 3B300 4C100 ", "B by 2"},
        {friends, 300, "1A500 2B300 3Me300 4C100 ", "C by 1"},
        {friends + own, 150, "1A500 2B300 3Me200 4C100 ", ""},
        {friends + own, 600, "1Me600 2A500 3B300 4C100 ", "A by 2"},
        {"", 50, "1Me50 ", ""},
    };
    for (const auto& [rows, points, order, passed] : cases) {
        RankingModel ranking;
        ranking.deserialize(Json::read(R"({"users": [)" + rows + "]}"));
        ranking.updateMainUserPoints("me", points);
        std::string found;
        for (const auto& row : ranking.vItem) found += Text::join(row.position, row.name, row.points, " ");
        EXPECT_EQ(found, order);
        const auto& next = ranking.mainCharacterPassedFriendModel;
        EXPECT_EQ(ranking.mainCharacterPassedFriend ? Text::join(next->name, " by ", ranking.mainCharacterPassedDifference) : "", passed);
    }
}

TEST(RankingRows, KeepThePlayersWinWhenTheServerHasNotHeardOfIt) {
    player().id = "me";
    player().facebookId = "1";
    const auto stale = Json::read(R"({"users": [{"user_id": "b", "facebook_id": "2", "position": 1, "value": 3000},
                                                {"user_id": "me", "facebook_id": "1", "position": 2, "value": 2000}]})");
    RankingsModel rankings;
    rankings.addRanking("7", stale).updateMainUserPoints("me", 5000);
    // The same old reply arrives again, as it does when the server answers before it has stored
    // the win. The 5000 must win over its 2000, and the passed friend must not be forgotten.
    auto& ranking = rankings.addRanking("7", stale);
    EXPECT_EQ(ranking.vItem.front().points, 5000);
    EXPECT_TRUE(ranking.mainCharacterPassedFriend);

    ranking.addFriend("C", "3", 4000, 9, 0);
    // B now leads with 6000, the player follows with 5000 and C with 4000, so a change to a friend
    // has to sort the rows again.
    ranking.updatePointsByUserID("b", 6000);
    EXPECT_EQ(ranking.getAnyNotMainUserEntry()->points, 6000);
    EXPECT_EQ(ranking.getMainUserEntry()->position, 2);
    EXPECT_EQ(rankings.addStarRanking("7", stale).getMainUserEntry()->points, 2000) << "apart from those by points";
}

TEST_F(Ranking, ShowsFriendsBeforeALevelAndThePlayerAmongThemAfterIt) {
    setFriends(2);
    play([&] {
        server.seed("Stranger", {.level = 12, .points = 1500});  // not yet on the list of friends
        open("7");
        EXPECT_EQ(cards().children().size(), 2u);
        EXPECT_FALSE(findButton("facebookConnect"));
        road::play();
        EXPECT_FALSE(rankings().view);
        // Enough points to put the player first, so card 0 is their own and the friends follow.
        win(90000);
        waitForResult();
        ASSERT_EQ(cards().children().size(), 3u);
        EXPECT_FALSE(heartOf(0)) << "the player's own";
        EXPECT_TRUE(heartOf(1));
        EXPECT_EQ(sent("ranking/get", "object_id"), (Lines{"7", "7"}));
        EXPECT_EQ(rankings().getRankinByLevelID("7")->mainCharacterPassedDifference, 3) << "also after the second reply";
    });
}

TEST_F(Ranking, MovesUnderTheFingerAndSendsALifeOnlyAtATap) {
    setFriends(6);
    play([&] {
        open("7");
        Steps::advance(1);
        // The second card's x is the width of one card, which serves as the unit for the drags
        // below.
        const double width = Stage::get().area.width, step = cards().children().at(1)->x;
        EXPECT_EQ(cards().children().size(), 5u) << "the last is far out of sight";
        const auto dragBy = [](const DisplayObject& from, double way) {
            const Point start = middleOf(from);
            slide(start, {start.x + way, start.y});
        };
        dragBy(*heartOf(2), -step);
        EXPECT_NEAR(cards().x, -step, 1);
        // Far more than there is to scroll, so the cards have to stop at their end. Card six is
        // created on the way.
        dragBy(*heartOf(3), -2 * width);
        ASSERT_EQ(cards().children().size(), 6u);
        EXPECT_NEAR(middleOf(*cards().children().back()).x + step / 2, width, width / 20) << "the last one ends with the panel";
        // Both drags began on a heart, and neither may count as a tap.
        EXPECT_EQ(sent("Facebook/gift_send", "gift_id"), Lines{});

        // The second tap comes before any reply to the first, and still a single gift may go out.
        tap(*heartOf(5));
        tap(*heartOf(5));
        Steps::advance(1);
        EXPECT_EQ(sent("Facebook/gift_send", "gift_id").size(), 1u);
        EXPECT_FALSE(FriendsController::getInstance().model->getFriendByID(server.account("Friend 6").id())->canSendHeart());
        dragBy(*heartOf(5), 2 * width);
        EXPECT_EQ(cards().x, 0);

        // Both points are taken before the first touch, because the hearts move along with the
        // cards.
        const Point first = middleOf(*heartOf(2)), second = middleOf(*heartOf(1));
        Stage::get().touch(Touch::began, 0, first);
        Stage::get().touch(Touch::moved, 0, {first.x - step, first.y});
        Stage::get().touch(Touch::began, 1, second);
        Stage::get().touch(Touch::moved, 0, {first.x - step - 1, first.y});
        Steps::advance(0.1);
        EXPECT_NEAR(cards().x, -step, 1) << "the cards don't jump between two fingers";
    });
}

TEST_F(Ranking, KeepsOnlyTheReplyThatWasAskedForLast) {
    play([&] {
        // Long enough that the reply for level 7 is still under way when level 8 asks. By the end
        // of the 5 seconds both are in, and the earlier one must have been thrown away.
        server.faults.delays["ranking/get"] = 4000;
        const auto glanceAt = [](const char* level) {
            open(level);
            press("$close");
            Steps::advance(0.6);
        };
        glanceAt("7");
        glanceAt("8");
        Steps::advance(5);
        EXPECT_FALSE(rankings().getRankinByLevelID("7"));
        EXPECT_TRUE(rankings().getRankinByLevelID("8"));
        EXPECT_FALSE(rankings().view);
    });
}

TEST_F(Ranking, AsksToSeeFriendsUntilItMay) {
    network = make<ShyNetwork>();
    play([&] {
        server.faults.delays["ranking/get"] = INFINITY;
        open("7");
        // This first asking is refused, so no friends may be requested. The second is granted and
        // must send exactly one request with the token.
        press("facebookConnect");
        Steps::advance(1);
        EXPECT_EQ(sent("Facebook/friend", "token"), Lines{});
        // Lifts the endless delay before the second try, as the cards need a ranking reply to
        // appear.
        server.faults.delays.clear();
        setFriends(3);
        press("facebookConnect");
        Steps::advance(1);
        EXPECT_EQ(sent("Facebook/friend", "token"), Lines{R"("0ab4eb9a9793df0c9541e00016c4501d")"}) << "of the ids 102 to 121";
        EXPECT_FALSE(findButton("facebookConnect"));
        EXPECT_EQ(cards().children().size(), 3u);
        rankings().showFriendsPermissionButton();
        EXPECT_TRUE(findButton("facebookConnect"));
    });
}

TEST(SignIn, SaysWhenThereIsNoNetwork) {
    // A plain test without the signed-in fixture, so no server or network is set up for the button
    // to reach.
    const Guest guest(7);
    guest.play([] {
        open("7");
        press("facebookConnect");
        Steps::advance(5);
        press("$cancel");
        Steps::advance(1);
        EXPECT_TRUE(findButton("facebookConnect"));
        EXPECT_FALSE(MobileMapScreen::isEnable) << "the level's window is still open";
        press("$close");
        Steps::advance(1);
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}
