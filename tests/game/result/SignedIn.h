#pragma once
#include "base/analytics/GameAnalyticsController.h"
#include "base/config/RankingGlobal.h"
#include "engine/device/Settings.h"
#include "harness/GameServer.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/value/Json.h"
#include "tests/game/result/Road.h"

// Ana, whom the server knows at level 12, with 1500 gold bars and three lives. She has no stars yet on level 7.
class SignedIn : public testing::Test {
protected:
    using Lines = std::vector<std::string>;

    void play(const std::function<void()>& then) {
        guest.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, "token"); });
        connect();
        guest.play([&] {
            ASSERT_TRUE(RankingGlobal::hasFacebookData);
            Steps::advance(5);
            server.calls.clear();
            GameAnalyticsController::getInstance().enabled = true;
            AnalyticsStandIn::file = guest.folder.path / "events";
            then();
        });
    }

    void connect() {
        Device::network = true;
        Settings::apiHost = "localhost";
        Http::carrier = make<StandInNetwork>(server.rule());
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
    GameServer server;
    Ref<SocialNetwork> network = make<SocialNetworkStandIn>();
};
