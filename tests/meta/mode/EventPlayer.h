#pragma once
#include "base/config/LevelMode.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "harness/Events.h"
#include "harness/TestServer.h"
#include "harness/Traveller.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/Popup.h"
#include "runtime/services/SocialNetwork.h"
#include "tests/support/Player.h"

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

inline UserDataModel& profile() { return UserDataController::getInstance().model; }
inline LevelModel& playedLevel() { return *LevelController::getInstance().currLevelModel; }

// As soon as it is there and has come to rest.
inline void pressSoon(std::string_view button, double seconds = 15) {
    ASSERT_TRUE(wait([&] { return findButton(button) != nullptr; }, seconds)) << "no button " << button;
    Steps::advance(1);
    press(button);
}

inline bool reachBoard() {
    const auto& levels = LevelController::getInstance();
    return wait([&] { return levels.view && !levels.isLevelEnded && MobileMapScreen::isEnable; });
}

// Until the last move. What the level asks for can be set beforehand, so that the end is certain.
inline void playToTheEnd(Robot::Skill skill = Robot::strong) {
    ASSERT_TRUE(reachBoard());
    Traveller traveller(skill);
    while (!LevelController::getInstance().isLevelEnded) {
        traveller.goOn();
        wait([] { return LevelController::getInstance().isLevelEnded; }, playedLevel().isGameOver() ? 5 : 0);
    }
}

inline void winLevel() {
    ASSERT_TRUE(reachBoard());
    LevelController::getInstance().setChallengeLeft(60);
    Robot robot(Robot::strong);
    while (!playedLevel().goalsAchieved()) ASSERT_TRUE(robot.playWord());
    LevelController::getInstance().setChallengeLeft(0);  // no long bonus
}

inline void expectWorkingMap() {
    ASSERT_TRUE(reach(Screen::MAP, 20));
    EventPlayer::closeWindows();
    EXPECT_TRUE(MobileMapScreen::isEnable);
    EXPECT_EQ(LevelMode::current(), LevelMode::map);
}

inline void expectMapLevelCounts() {
    const int level = profile().maxLevel;
    Traveller(Robot::strong).travelTo(level + 1);
    EXPECT_GT(LevelController::getInstance().model.getLevelModelByID(std::to_string(level))->maxStars, 0);
}
