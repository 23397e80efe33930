#include <gtest/gtest.h>

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "game/tutorial/TutorialController.h"
#include "harness/Events.h"
#include "harness/Traveller.h"
#include "harness/Windows.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestType.h"
#include "runtime/display/Button.h"
#include "tests/meta/mode/Challenger.h"
#include "tests/meta/social/Players.h"
#include "tests/meta/store/Customer.h"

namespace {

// Has got hold of the phone.
class Toddler {
public:
    explicit Toddler(uint64_t seed) { dice.seed(seed); }

    void fiddle() {
        const int what = dice.below(20);
        if (what < 10) {
            slap({onButton()});
        } else if (what < 12) {
            slap({onButton(), onButton()});
        } else if (what < 14) {
            slap({anywhere()});
        } else if (what < 17) {
            note("smear");
            slide(anywhere(), anywhere());
        } else if (what < 19) {
            note("back");
            Device::onBackKey.call();
        } else {
            note("away");
            Device::onDeactivate.call();
            Steps::advance(pause());
            Device::onActivate.call();
        }
        Steps::advance(pause());
    }

    Random dice;

private:
    static void note(const std::string& what) { trace("[TODDLER] ", int(Steps::now()), " ms: ", what); }
    double pause() { return std::array{0.02, 0.02, 0.1, 0.3, 0.6, 2.0}[size_t(dice.below(6))]; }
    Point anywhere() { return {dice.number() * Stage::get().area.width, dice.number() * Stage::get().area.height}; }

    Point onButton() {
        auto buttons = allLiveButtons();
        for (auto* const button : allButtons()) buttons.push_back(button);
        const auto isCovered = [](const DisplayObject* button) {
            const auto* object = Stage::get().objectAt(middleOf(*button));
            while (object && object != button) object = object->parent();
            return !object;
        };
        std::erase_if(buttons, isCovered);
        if (buttons.empty()) return anywhere();
        const auto& button = *buttons[size_t(dice.below(int(buttons.size())))];
        const auto* const drawn = dynamic_cast<const Button*>(&button);
        note("button " + button.name + (drawn ? drawn->up->name : ""));
        return middleOf(button);
    }

    // With so many fingers at once.
    void slap(const std::vector<Point>& points) {
        note("slap");
        for (const auto phase : {Touch::began, Touch::ended}) {
            for (size_t finger = 0; finger < points.size(); finger++) Stage::get().touch(phase, int(finger), points[finger]);
            Steps::advance(0.02);
        }
    }
};

class Toddlers : public testing::TestWithParam<int> {};

}

// Whatever it does, and whenever, the owner of the phone can play on.
TEST_P(Toddlers, BreakNothing) {
    const StorageFolder folder;
    Device::network = false;
    act(folder, [] {
        ASSERT_TRUE(reach(Screen::GAME));
        States::setData(States::USER_DATA_MAX_LEVEL, GetParam());
    });
    for (int start = 0; start < 4; start++) {
        act(folder, [&] {
            const auto& player = UserDataController::getInstance().model;
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + GetParam() * 10 + start));
            Traveller owner(Robot::strong);
            for (int round = 0; round < 8; round++) {
                for (int i = toddler.dice.below(5); i >= 0; i--) owner.goOn();
                for (int i = toddler.dice.below(16); i >= 0; i--) {
                    toddler.fiddle();
                    if (Device::exits) return;
                }
                Steps::advance(3);
                if (Device::exits) return;
                ASSERT_GE(player.coins, 0);
                ASSERT_TRUE(player.hearts.amount >= 0 && player.hearts.amount <= player.hearts.maxAmount);
            }
            owner.travelTo(player.maxLevel + 1);
        });
    }
}

INSTANTIATE_TEST_SUITE_P(From, Toddlers, testing::Values(1, 8, 13, 28, 100), testing::PrintToStringParamName());

TEST(ToddlerWithQuests, BreaksNothing) {
    const Guest guest(14);
    TestServer server;
    server.connect();
    for (int start = 0; start < 3; start++) {
        guest.play([&] {
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + start));
            auto& quests = QuestController::getInstance();
            for (int round = 0; round < 6; round++) {
                for (const auto type : {QuestType::CHARS, QuestType::BOX, QuestType::VOGAL}) quests.stageActiveQuest(type, 60);
                quests.commitActiveQuests();
                for (int i = 0; i < 12 && !Device::exits; i++) toddler.fiddle();
                if (Device::exits) return;
            }
            Steps::advance(3);
            if (!Device::exits) Traveller(Robot::strong).travelTo(road::player().maxLevel + 1);
        });
    }
}

// Its owner is poor, and the store is never far. Every order that was paid comes to an end.
TEST(ToddlerInTheStore, BreaksNothing) {
    const Customer customer(22);
    for (int start = 0; start < 3; start++) {
        customer.play([&] {
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + start));
            Traveller owner(Robot::strong);
            for (int round = 0; round < 6; round++) {
                setGold(0);
                SystemSheet::answer = toddler.dice.below(2) ? SystemSheet::ok : SystemSheet::cancel;
                BillingStandIn::faults.delay = toddler.dice.below(2) * 700;
                if (round % 2 == 1) owner.goOn();
                if (isFree() && !TutorialController::getInstance().level) store().loadAndShow();
                for (int i = 0; i < 14 && !Device::exits; i++) toddler.fiddle();
                Steps::advance(3);
                if (Device::exits) return;
            }
            Steps::advance(5);
            if (Device::exits) return;
            EXPECT_TRUE(BillingStandIn::getOrders().empty());
            owner.travelTo(road::player().maxLevel + 1);
        });
    }
}

using ToddlerWithFriends = TwoPlayers;

TEST_F(ToddlerWithFriends, BreaksNothing) {
    server.addMadeUpPeople();
    for (int start = 0; start < 3; start++) {
        for (const auto* const gift : {"25", "4", "5", "6", "5", "6"}) send("Bruno", "Ana", gift);
        play("Ana", [&] {
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + start));
            for (int round = 0; round < 6; round++) {
                for (int i = 0; i < 12 && !Device::exits; i++) toddler.fiddle();
                if (Device::exits) return;
                if (MobileMapScreen::isEnable && invite().hasFriendsToShow()) invite().loadAndShowInvite({.forceShow = true});
            }
            Steps::advance(3);
            if (!Device::exits) Traveller(Robot::strong).travelTo(road::player().maxLevel + 1);
        });
    }
}

class ToddlerInAMode : public Challenger, public testing::WithParamInterface<const char*> {};

TEST_P(ToddlerInAMode, BreaksNothing) {
    for (int start = 0; start < 3; start++) {
        guest.play([&] {
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + start));
            Traveller owner(Robot::strong);
            DailyChallengeUtil::currentLevel = 1 + start;
            openMode(GetParam());
            for (int round = 0; round < 8; round++) {
                for (int i = 0; i < 8 && !Device::exits; i++) toddler.fiddle();
                Steps::advance(3);
                if (Device::exits) return;
                owner.goOn();
            }
            owner.travelTo(road::player().maxLevel + 1);
            EXPECT_TRUE(LevelMode::is(LevelMode::map));
        });
    }
}

INSTANTIATE_TEST_SUITE_P(Of, ToddlerInAMode, testing::Values("daily", "word", "endless"), [](auto& mode) { return mode.param; });

class ToddlerInEvents : public testing::TestWithParam<NamedMode> {};

TEST_P(ToddlerInEvents, BreaksNothing) {
    for (int start = 0; start < 3; start++) {
        const StorageFolder folder;
        TestServer server;
        server.connect();
        GetParam().prepare(server);
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            GetParam().open();
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000 + start));
            for (int round = 0; round < 6; round++) {
                for (int i = 0; i < 10 && !Device::exits; i++) toddler.fiddle();
                Steps::advance(2);
                if (Device::exits) return;
            }
            Traveller(Robot::strong).travelTo(road::player().maxLevel + 1);
        });
    }
}

INSTANTIATE_TEST_SUITE_P(Of, ToddlerInEvents, testing::Values(Events::versusMode(), Events::seasonMode(), Events::chestMode()),
                         [](const auto& info) { return info.param.name; });

// The windows that the phone never opens by itself: whatever was done in them, the map comes free again.
TEST_F(ToddlerWithFriends, BreaksNoOffer) {
    useSmallScreen();
    for (const std::string name : {"wheel", "power-promotion", "gold-promotion", "daily-deal", "gift-packages", "gift-received"}) {
        SCOPED_TRACE(name);
        play("Ana", [&] {
            closeWindows();
            std::ranges::find(allWindows(), name, &NamedWindow::name)->open();
            Steps::advance(1);
            Toddler toddler(uint64_t(GTEST_FLAG_GET(random_seed) * 100'000) + name.size());
            for (int i = 0; i < 40 && Popup::isAnyOpen() && !Device::exits; i++) toddler.fiddle();
            if (Device::exits || road::screen() != Screen::MAP) return;
            for (int i = 0; i < 10 && Popup::isAnyOpen(); i++) {
                Steps::advance(6);
                if (findButton("$collect")) press("$collect");
                if (Popup::isAnyOpen()) Device::onBackKey.call();
                Steps::advance(2);
            }
            EXPECT_GE(road::player().coins, 0);
            EXPECT_TRUE(MobileMapScreen::isEnable);
        });
    }
}
