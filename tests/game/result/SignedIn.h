#pragma once
#include "base/analytics/GameAnalyticsController.h"
#include "base/config/RankingGlobal.h"
#include "engine/device/Settings.h"
#include "harness/TestServer.h"
#include "runtime/value/Json.h"
#include "standin/SocialNetworkStandIn.h"
#include "tests/support/Road.h"

// Ana, whom the server knows at level 12, with 1500 gold bars and three lives. She has no stars yet on level 7.
class SignedIn : public testing::Test {
protected:
    using Lines = std::vector<std::string>;

    SignedIn() {
        server.seed("Ana", {.gold = 1500, .lives = 3}).reachLevel(12);
        server.faults.replies["instance/generate"] = Value::Object{{"instance_id", "i1"}};
    }

    // So many friends, who have all played every level up to hers. The first has done best, with 1000 points for each friend.
    void setFriends(int count) {
        for (int i = 0; i < count; i++) server.seed(Text::join("Friend ", i + 1), {.level = 12, .points = 1000 * (count - i)});
    }

    void play(const std::function<void()>& then) {
        guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person().token()); });
        connect();
        guest.play([&] {
            ASSERT_TRUE(RankingGlobal::hasFacebookData);
            Steps::advance(5);
            if (findButton("$close")) {  // with friends, the start offers to send them lives
                press("$close");
                Steps::advance(2);
            }
            server.calls.clear();
            GameAnalyticsController::getInstance().enabled = true;
            AnalyticsStandIn::file = guest.folder.path / "events";
            then();
        });
    }

    void connect() {
        server.connect();
        SocialNetwork::client = network;
    }

    // What the calls of a service have had at a place such as "data.user.hearts", as JSON. Of a list, its first entry is looked into.
    Lines sent(std::string_view service, const std::string& place) const {
        Lines found;
        for (const auto& call : server.calls) {
            auto value = call.parameters;
            for (const auto& key : Text::split(place, ".")) value = Value(value.isList() ? value.at(0)[key] : value[key]);
            if (call.service == service && !value.isNull()) found.push_back(Json::write(value));
        }
        return found;
    }

    const Guest guest{7};
    TestServer server;
    Ref<SocialNetwork> network = make<SocialNetworkStandIn>();
};
