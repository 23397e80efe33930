/*
 * Exercises the window that invites friends who don't play yet and its other mode, which sends
 * lives to those who do. The fixture fills the server with made-up people, 14 of whom can be
 * invited, and each invitation that goes out earns one coin on top of the seeded 1000. The tests
 * therefore compare three things after a request: the coins, the friends left to invite, and
 * whether the game still waits for the network. A replaced network client supplies the outcomes in
 * which nothing is sent.
 */
#include "engine/classic/CheckBox.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/invite/InviteItemView.h"
#include "meta/social/invite/InviteView.h"
#include "meta/social/invite/MobileInviteUtil.h"
#include "meta/ui/MobileUserInterfaceSettingsView.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Button.h"
#include "runtime/value/Json.h"
#include "standin/SocialNetworkStandIn.h"
#include "tests/meta/social/Players.h"

namespace {

class Invite : public TwoPlayers {
protected:
    Invite() { server.addMadeUpPeople(); }

    // Whatever opened at the start is closed first, and the mode is set before asking whether
    // there are friends to show. The window is then forced open, so the tests don't depend on when
    // the game would offer it.
    static void openInvite() {
        closeWindows();
        invite().setMode(true, false);
        ASSERT_TRUE(invite().hasFriendsToShow());
        invite().loadAndShowInvite({.forceShow = true, .forceInvite = true});
        Steps::advance(1);
    }
    // Counts cells in the list's container from 0, including those that have to be scrolled into
    // reach before a tap.
    static DisplayObject& boxOf(size_t cell) {
        return *static_cast<Container&>(*invite().view->list->container->children().at(cell)).find("$check");
    }
    static size_t leftToInvite() { return FriendsController::getInstance().model->getNonPlayingFriends(50).size(); }
};

// Its window for requests ends as it is told, or never.
struct BrokenNetwork : SocialNetworkStandIn {
    void openRequest(const std::string&, const std::string&, const std::vector<std::string>&, const OnServiceAnswer& then) override {
        // The answer is posted, so it arrives after openRequest has returned. The outcome is read
        // when the posted step runs, so this object and its outcome must last until then.
        if (outcome) Steps::post([then, this] { then({*outcome}); });
    }
    // Empty means that the callback is not called at all.
    std::optional<ServiceAnswer::Outcome> outcome;
};

}

TEST_F(Invite, PaysForThoseWhoAreTicked) {
    play("Ana", [&] {
        openInvite();
        ASSERT_EQ(invite().view->cells.size(), 14u);
        // Everybody is ticked at first, so the first press clears all the ticks and the second
        // sets them again.
        pressAndWait("$select_all");
        EXPECT_EQ(invite().view->reward, 0);
        pressAndWait("$select_all");
        tap(boxOf(0));
        const Point start = middleOf(boxOf(9));
        // Brings the last box into reach. The drag starts on a box but must not change its tick,
        // or the reward below would be 11.
        slide(start, {start.x, start.y - 300});
        tap(boxOf(13));
        // 14 ticked less the first and the last makes 12, and thus 1000 + 12 = 1012 coins.
        EXPECT_EQ(invite().view->reward, 12);
        pressAndWait("$send");
        pressAndWait("$play");
        EXPECT_EQ(road::player().coins, 1012);
        EXPECT_EQ(leftToInvite(), 2u);
        EXPECT_TRUE(server.callsOf("Facebook/gift_send").empty()) << "an invitation is no gift";
        EXPECT_EQ(server.callsOf("Metrics/invite_window").back()["quantity"].toInt(), 12);
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
    // The coins must have reached the server's record as well, not just the running game.
    EXPECT_EQ(server.account("Ana").gold(), 1012);
}

TEST_F(Invite, PaysAndMarksNothingWhenNothingGoesOut) {
    play("Ana", [] {
        const auto network = make<BrokenNetwork>();
        network->start("");
        SocialNetwork::client = network;
        // Cancelled, failed, and an empty value for a network that doesn't answer.
        for (const auto outcome : {std::optional(ServiceAnswer::cancelled), {ServiceAnswer::failed}, {}}) {
            network->outcome = outcome;
            openInvite();
            press("$send");
            // Long enough for the game to give up on the silent network, so that no request is
            // left pending and the map works again.
            Steps::advance(6);
            EXPECT_EQ(leftToInvite(), 14u);
            EXPECT_FALSE(SocialNetworkController::facebookRequest);
            EXPECT_TRUE(MobileMapScreen::isEnable);
            EXPECT_EQ(road::player().coins, 1000);
        }
    });
}

TEST_F(Invite, WaitsForAsLongAsThePlayerIsInTheNetworksWindow) {
    play("Ana", [] {
        openInvite();
        SystemSheet::answer = SystemSheet::byHand;
        press("$send");
        // Unlike a silent network, a window that is still open must not be given up, however long
        // the player takes.
        Steps::advance(60);
        EXPECT_TRUE(SocialNetworkController::facebookRequest);
        SystemSheet::current()->close(true);
        Steps::advance(2);
        EXPECT_FALSE(SocialNetworkController::facebookRequest);
        // Nobody was unticked, so accepting late still invites all 14.
        EXPECT_EQ(leftToInvite(), 0u);
    });
}

TEST_F(Invite, SuggestsLivesAtTheStartOnceTheDailyRewardIsTaken) {
    // Stored before the game starts, because the suggestion opens by itself once the daily reward
    // has been received.
    server.call("Ana", "object/save", Json::read(R"({"data": {"user": {"daily": {"received": true, "days": 1}}}})"));
    play("Ana", [&] {
        ASSERT_TRUE(invite().view);
        EXPECT_FALSE(invite().model->isInvite);
        EXPECT_EQ(invite().view->cells.front()->friendModel->name, "Femi Okoro") << "away for weeks";
        pressAndWait("$send");
        EXPECT_FALSE(invite().hasFriendsToShow());
        // Sending lives earns no coins, unlike inviting.
        EXPECT_EQ(road::player().coins, 1000);
    });
    EXPECT_EQ(waitingFor("Bruno"), "4");
}

TEST_F(Invite, FromTheSettingsThePlayerChoosesInTheNetworksWindow) {
    play("Ana", [] {
        closeWindows();
        const auto openSettings = [] {
            const auto& bar = UserInterfaceController::getInstance().view;
            tap(*bar->mobileSettingsButton);
            Steps::advance(1);
            return bar->settingsContainer->inviteButton;
        };
        // The network's window takes three people at a time here, so 14 friends need five rounds
        // that earn 3, 3, 3, 3 and 2 coins.
        for (const int gold : {1003, 1006, 1009, 1012, 1014}) {
            tap(*openSettings());
            Steps::advance(2);
            pressAndWait("$play");
            EXPECT_EQ(road::player().coins, gold);
        }
        EXPECT_FALSE(openSettings()->touchable) << "everybody is invited";
    });
}
