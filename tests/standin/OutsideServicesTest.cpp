#include <gtest/gtest.h>

#include "harness/Folder.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "standin/BillingStandIn.h"
#include "standin/GamesSignInStandIn.h"
#include "standin/LocalNoticesStandIn.h"
#include "standin/SocialNetworkStandIn.h"

namespace {

// Counts answers, "done" or what went wrong.
struct Asker : Owner {
    std::string heard;
    // The callback holds a bare `this` and names the asker as its owner. Each answer ends in a
    // semicolon, so one given twice would read "done;done;" and fail the comparison.
    OnServiceAnswer hear() {
        return {this,
                [this](const ServiceAnswer& answer) { heard += (answer.outcome == ServiceAnswer::done ? "done" : answer.error) + ";"; }};
    }
};

}

TEST(OutsideServices, AnswerLaterAndOnce) {
    Files::package = "build/package";
    const StorageFolder home;
    SocialNetwork::client = make<SocialNetworkStandIn>();
    Billing::client = make<BillingStandIn>();
    GamesSignIn::client = make<GamesSignInStandIn>();
    auto& network = *SocialNetwork::client;
    auto& store = *Billing::client;
    const auto asker = make<Asker>();
    // The rows share one store, so their order matters: gen_1 is bought, refused as already owned,
    // used up by consume, and then refused as not owned.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { network.login("email", asker->hear()); }, "done;"},
        {[&] { network.openRequest("Help!", "", {}, asker->hear()); }, "done;"},
        {[&] { network.getFriends(3, asker->hear()); }, "done;"},
        {[&] { GamesSignIn::client->signIn(asker->hear()); }, "done;"},
        {[&] { store.start("", asker->hear()); }, "no public key;"},
        {[&] { store.start("K", asker->hear()); }, "done;"},
        {[&] { store.purchase("gen_7", asker->hear()); }, "no such product;"},
        {[&] { store.purchase("gen_1", asker->hear()); }, "done;"},
        {[&] { store.purchase("gen_1", asker->hear()); }, "already owned;"},
        {[&] { store.consume("gen_1", asker->hear()); }, "done;"},
        {[&] { store.consume("gen_1", asker->hear()); }, "not owned;"},
    };
    for (size_t i = 0; i < std::size(cases); i++) {
        cases[i].first();
        EXPECT_EQ(asker->heard, "") << "call " << i << " answered at once";
        Steps::advance(1);
        // The exchange empties the record, so each row starts from "" and the check before the
        // step stays meaningful.
        EXPECT_EQ(std::exchange(asker->heard, ""), cases[i].second) << "call " << i;
    }
}

TEST(OutsideServices, KeepWhatWasPaid) {
    Files::package = "build/package";
    const StorageFolder home;
    const auto asker = make<Asker>();
    make<BillingStandIn>()->purchase("gen_2", asker->hear());
    Steps::advance(1);
    std::string owned;
    make<BillingStandIn>()->loadInventory({asker, [&](const ServiceAnswer& answer) { owned = answer.data.at(0)["itemId"].toText(); }});
    Steps::advance(1);
    EXPECT_EQ(owned, "gen_2");
}

TEST(OutsideServices, ShowRemindersAtTheirTime) {
    const StorageFolder home;
    const auto phone = make<LocalNoticesStandIn>();
    std::string shown;
    phone->onNotice.add({make<Asker>(), [&](const Value& data) { shown += data.toText() + ";"; }});
    // These fall due at 60, 120, 180 and 240 seconds. Scheduling id 3 again replaces its notice
    // and moves it to 90, and id 2 is cancelled, so by 200 only "1" and "again" have shown.
    for (int id = 1; id <= 4; id++) phone->schedule({id, id * 60.0, "Runemeadow", "", "", std::to_string(id)});
    phone->schedule({3, 90, "Runemeadow", "", "", "again"});
    phone->cancel(2);
    Steps::advance(200);
    EXPECT_EQ(shown, "1;again;");
    // Notice 4 is still waiting for 240. Without this call it would show during the next advance,
    // which ends at 400.
    phone->cancelAll();
    Steps::advance(200);
    EXPECT_EQ(shown, "1;again;");
}

TEST(SocialNetwork, CanBeAskedAgainWhenItsLoginNeverAnswers) {
    struct Silent : SocialNetworkStandIn {
        std::vector<OnServiceAnswer> waiting;
        // Keeps the callback and answers nothing, so the test decides when, and whether, a login
        // ends.
        void login(const std::string&, const OnServiceAnswer& then) override { waiting.push_back(then); }
    };
    const StorageFolder home;
    const auto network = make<Silent>();
    SocialNetwork::client = network;
    auto& player = SocialNetworkController::getInstance();
    std::string heard;
    const CallbackWith<bool> hear(&player, [&](bool isConnected) { heard += isConnected ? "yes;" : "no;"; });
    player.connectFacebook(hear, SocialNetworkController::AT_START);
    Steps::advance(4);
    // Four seconds in, the first login still counts as running, so asking again must not open a
    // second one.
    player.connectFacebook(hear, SocialNetworkController::AT_START);
    EXPECT_EQ(network->waiting.size(), 1u) << "its window is still open";
    // Six seconds after the first call the login has been given up: both flags are down, and the
    // next call reaches the network again.
    Steps::advance(2);
    EXPECT_FALSE(player.facebookLoginFlow || SocialNetworkController::facebookRequest) << "the game may pause in the background again";
    player.connectFacebook(hear, SocialNetworkController::AT_START);
    ASSERT_EQ(network->waiting.size(), 2u);
    // Answers the abandoned login as well as the new one. A single "yes;" shows that the stale
    // answer adds nothing and that giving up was not reported as "no;".
    for (const auto& answer : network->waiting) answer({ServiceAnswer::done});
    EXPECT_EQ(heard, "yes;");
}

TEST(SocialNetwork, TellsWhoeverConnectedLast) {
    const StorageFolder home;
    auto& player = SocialNetworkController::getInstance();
    std::string heard;
    const auto hear = [&](const char* who) {
        return CallbackWith<bool>(&player, [&heard, who](bool isConnected) { heard += Text::join(who, isConnected ? " yes;" : " no;"); });
    };
    player.connectFacebook(hear("nobody"), "init");
    EXPECT_EQ(std::exchange(heard, ""), "nobody no;") << "without the network there is no login";

    SocialNetwork::client = make<SocialNetworkStandIn>();
    player.init();
    EXPECT_TRUE(player.getFacebookToken().isNull());
    player.connectFacebook(hear("Ana"), "init");
    // Asked before the first login has answered, so this callback takes the place of Ana's, and
    // she hears nothing.
    player.connectFacebook(hear("Bia"), "init");
    EXPECT_TRUE(player.facebookLoginFlow);
    Steps::advance(1);
    EXPECT_EQ(std::exchange(heard, ""), "Bia yes;");
    EXPECT_FALSE(player.facebookLoginFlow);
    EXPECT_FALSE(player.getFacebookToken().isNull());
    // Already connected, so the answer comes within the call, with no step in between.
    player.connectFacebook(hear("Ana"), "init");
    EXPECT_EQ(heard, "Ana yes;");
}
