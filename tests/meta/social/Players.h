/*
 * Sets up two players on a shared test server and gives the social tests their common steps.
 * play() runs a test's code inside one player's game, while send() and waitingFor() talk to the
 * server directly, without any phone. Phones stay in the map between calls, so playing the same
 * name again is a restart with its stored data. The static helpers read the game that is running
 * and therefore belong inside play().
 */
#pragma once
#include "base/config/RankingGlobal.h"
#include "harness/TestServer.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/ui/Popup.h"
#include "standin/SystemSheet.h"
#include "tests/support/Road.h"

// Ana and Bruno, each with a phone, on one server.
class TwoPlayers : public testing::Test {
protected:
    static constexpr int LEVEL = 5;  // friends are there, the daily reward is not yet

    TwoPlayers() {
        server.seed("Ana", {.level = LEVEL, .gold = 1000});
        server.seed("Bruno", {.level = LEVEL, .gold = 1000});
    }

    // One start of that player's game, from the moment when the server has told all.
    void play(const std::string& name, const std::function<void()>& then) {
        if (!phones.contains(name)) {
            // On first use the phone runs once just to store the player's token, so the start
            // below signs in as that player.
            phones.emplace(name, LEVEL).first->second.play([&] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person{name}.token()); });
        }
        server.connect(name);
        phones.at(name).play([&] {
            // A failure here leaves the lambda, so the test's own code doesn't run on a game
            // without server data.
            ASSERT_TRUE(RankingGlobal::hasFacebookData);
            Steps::advance(4);
            then();
        });
    }

    void send(const std::string& from, const std::string& to, std::string_view gift) {
        // The counter gives each gift its own request ID, "seed-1", "seed-2" and so on, so
        // repeated gifts are not taken for one.
        const Value::Object parameters = {
            {"gift_id", gift}, {"facebook_id", Person{to}.id()}, {"request_id", Text::join("seed-", ++requests)}};
        ASSERT_FALSE(server.call(from, "Facebook/gift_send", parameters).has("error"));
    }

    // The kinds of all that waits for them on the server: "446".
    std::string waitingFor(const std::string& name) {
        const auto reply = server.call(name, "Facebook/gifts");
        std::string kinds;
        // Joins the kinds in the server's order without a separator. Reading takes nothing away,
        // and an empty list gives "".
        for (const auto& gift : reply["gifts"].list()) kinds += gift["gift_id"].toText();
        return kinds;
    }

    static InboxController& inbox() { return InboxController::getInstance(); }
    static InviteController& invite() { return InviteController::getInstance(); }
    static int lives() { return road::player().hearts.amount; }
    static Ref<FriendModel> friendCalled(const std::string& name) {
        return FriendsController::getInstance().model->getFriendByFacebookID(Person{name}.id());
    }

    static void pressAndWait(std::string_view button) {
        press(button);
        Steps::advance(2);
    }
    static void closeWindows() {
        // Windows can open one after another, so up to five are closed, by "$close" where there is
        // one. The map must be usable afterwards.
        for (int i = 0; i < 5 && Popup::isAnyOpen(); i++) pressAndWait(findButton("$close") ? "$close" : "$play");
        ASSERT_TRUE(MobileMapScreen::isEnable);
    }

    TestServer server;
    std::map<std::string, Guest> phones;
    int requests = 0;
};
