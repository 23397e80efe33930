#pragma once
#include "harness/Events.h"
#include "harness/TestServer.h"
#include "runtime/services/SocialNetwork.h"
#include "tests/meta/mode/Playing.h"

// Somebody who has an account on the server, and a phone of their own.
class EventPlayer {
public:
    EventPlayer(TestServer& server, std::string name, int level) : server(server), name(std::move(name)) {
        server.seed(this->name, {.level = level, .gold = 500});
    }

    // One start of the game, from the moment when the map is there and nothing covers it.
    void play(const std::function<void()>& then) const { play(server, name, folder, then); }
    // The same on any phone.
    static void play(TestServer& server, const std::string& name, const StorageFolder& folder, const std::function<void()>& then) {
        server.connect(name);
        SocialNetwork::client->login("user_friends", {});
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            closeWindows();
            then();
        });
    }

    // Those that open by themselves.
    static void closeWindows() {
        for (int tries = 0; tries < 10 && wait(Popup::isAnyOpen, 3); tries++) closeWindow();
    }
    static void closeWindow() {
        Steps::advance(2);
        findButton("$close") ? press("$close") : Traveller(Robot::middle).goOn();
        Steps::advance(1);
    }

    TestServer& server;
    const std::string name;
    const StorageFolder folder;
};

inline void expectWorkingMap() {
    ASSERT_TRUE(reach(Screen::MAP, 20));
    EventPlayer::closeWindows();
    EXPECT_TRUE(MobileMapScreen::isEnable);
    EXPECT_EQ(LevelMode::current(), LevelMode::map);
}
