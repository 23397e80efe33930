/*
 * Follows the game through being left, resting in the background, coming back and ending. The Life
 * tests switch the network off and start the game on one storage folder, mostly through play(),
 * which leads to the map. There leave() and comeBack() give the device's signals and let time
 * pass, and the tests look at clocks, lives, notices and links. The static state of Device, Steps
 * and TransactionData is shared with the game, so the order of signals and changes matters.
 */
#include <gtest/gtest.h>

#include "base/player/HeartUtil.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/device/Settings.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelQuitView.h"
#include "harness/Finger.h"
#include "harness/Screen.h"
#include "harness/TestServer.h"
#include "meta/heart/HeartTimer.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/reward/RewardEvent.h"
#include "meta/store/transaction/TransactionData.h"
#include "runtime/device/Device.h"
#include "runtime/device/SingleInstance.h"
#include "runtime/display/Quad.h"
#include "runtime/services/LocalNotices.h"
#include "tests/support/Game.h"
#include "tests/support/Process.h"

namespace {

constexpr double MINUTE = 60;

// What the bus tells, in short.
struct Listener : Owner {
    std::string heard;
    void build() {
        EventBroadcaster::addEventListener(UserInterfaceEvent::UPDATE_VALUE, this, &Listener::onValue);
        EventBroadcaster::addEventListener(RewardEvent::CREATE, this, &Listener::onReward);
    }
    void onValue(const UserInterfaceEvent& event) { heard += Text::join(event.valueType, " ", event.value, "; "); }
    void onReward(const RewardEvent& event) { heard += Text::join("reward ", event.rewardType, " ", event.amount, "; "); }
};

// The signal comes first, so all the seconds count as time in the background. The game stays there
// until comeBack() is called.
void leave(double seconds) {
    Device::onDeactivate.call();
    Steps::advance(seconds);
}

void comeBack() {
    Device::onActivate.call();
    // These two seconds belong to the time that the tests reckon with.
    Steps::advance(2);
}

void go(std::string_view screen) {
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, screen));
    Steps::advance(1);
}

class Life : public testing::Test {
protected:
    Life() { Device::network = false; }

    // Begins on the map.
    void play(const std::function<void()>& act) {
        ::act(folder, [&] {
            ASSERT_TRUE(reach(Screen::GAME));
            go(Screen::MAP);
            // With this life the tests count from five: a change of -4 leaves one.
            UserDataController::getInstance().changeHeartsAmount(1, false, true);  // from the level that a new player begins with
            act();
        });
    }

    const StorageFolder folder;
};

}

TEST_F(Life, EndsWhenTheGameIsLeftWhileItStarts) {
    act(folder, [] {
        leave(1);
        comeBack();
        EXPECT_TRUE(Device::exits);
    });
}

TEST_F(Life, WaitsHalfAnHourOnTheMapAndForEverInALevel) {
    // The half hour is tried from both sides, at 29 and 31 minutes. In a level, even five hours do
    // not end the game.
    struct {
        std::string_view screen;
        double minutes;
        bool exits;
    } const cases[] = {{Screen::MAP, 29, false}, {Screen::MAP, 31, true}, {Screen::GAME, 300, false}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.minutes);
        play([&] {
            go(expected.screen);
            leave(1);
            comeBack();  // whoever comes back begins a new half hour
            leave(expected.minutes * MINUTE);
            EXPECT_EQ(Device::exits, expected.exits);
        });
    }
}

TEST_F(Life, LeavesAnIndicatorToWhoHasRaisedIt) {
    act(folder, [] {
        ASSERT_TRUE(reach(Screen::GAME));
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
        // Nobody asks for the indicator to be hidden, so it must still be on the stage after three
        // seconds.
        Steps::advance(3);
        EXPECT_FALSE(Stage::get().classic->children().empty());
    });
}

TEST_F(Life, StandsStillInTheBackground) {
    play([] {
        const auto thing = make<Quad>(Rect{0, 0, 1, 1}, 0);
        tween(thing, 10).to(Prop::x, 100).ease(Ease::linear);
        Steps::advance(5);
        leave(60);
        EXPECT_NEAR(thing->x, 50, 1);
        EXPECT_FALSE(SoundManager::getInstance().isMusicOn());
        EXPECT_FALSE(Device::keepsAwake);
        comeBack();
        // Five seconds of ten brought it to 50, the minute away added nothing, and the two seconds
        // in comeBack() add 20.
        EXPECT_NEAR(thing->x, 70, 1);
        EXPECT_TRUE(SoundManager::getInstance().isMusicOn());
        EXPECT_TRUE(Device::keepsAwake);
    });
}

TEST_F(Life, GoesOnUnderTheWindowsOfOtherServices) {
    play([] {
        const auto thing = make<Quad>(Rect{0, 0, 1, 1}, 0);
        tween(thing, 10).to(Prop::x, 100);
        TransactionData::purchasing = true;
        // Longer than the half hour that ends a game on the map. While a purchase is open, the
        // time runs on and does not count as absence.
        leave(40 * MINUTE);
        EXPECT_EQ(thing->x, 100);
        EXPECT_FALSE(Device::exits);
    });
}

TEST_F(Life, RestsWhenTheWindowOfAnotherServiceEndsInTheBackground) {
    play([] {
        TransactionData::purchasing = true;
        leave(5);
        EXPECT_TRUE(Device::keepsAwake && !Steps::paused);
        TransactionData::purchasing = false;
        // No new signal comes from the device here, so the game must notice by itself that the
        // purchase is over, and then go to rest.
        Steps::advance(1);
        EXPECT_TRUE(!Device::keepsAwake && Steps::paused);
        comeBack();
        EXPECT_TRUE(Device::keepsAwake && !Steps::paused);

        // The player leaves from under that window, too.
        TransactionData::purchasing = true;
        leave(0.3);
        // Left a second time without a return in between. The single return below must still be
        // enough to wake the game.
        leave(0.3);
        TransactionData::purchasing = false;
        comeBack();
        Steps::advance(2);
        EXPECT_TRUE(Device::keepsAwake && !Steps::paused);
    });
}

TEST_F(Life, GoesOnUnderAWindowThatOpenedMeanwhile) {
    play([] {
        const auto thing = make<Quad>(Rect{0, 0, 1, 1}, 0);
        leave(1);
        // The game is already resting when the purchase begins. The return must end that rest all
        // the same, or the forty minutes below would stand still or end the game.
        TransactionData::purchasing = true;
        comeBack();
        tween(thing, 10).to(Prop::x, 100);
        Steps::advance(40 * MINUTE);
        EXPECT_EQ(thing->x, 100);
        EXPECT_FALSE(Device::exits);
    });
}

TEST_F(Life, CountsTheLivesThatCameBack) {
    play([] {
        auto& player = UserDataController::getInstance();
        player.changeHeartsAmount(-4);
        Steps::advance(1);
        // Made after the change of lives, so that its message is not heard.
        const auto listener = make<Listener>();
        leave(15 * MINUTE);
        comeBack();
        EXPECT_EQ(listener->heard, "");
        leave(16 * MINUTE);
        comeBack();
        // A life takes thirty minutes: the first 15 bring none, and 16 more complete it. The
        // message tells the gain of 1, not the new total of 2.
        EXPECT_EQ(listener->heard, "heart 1; ");
        EXPECT_EQ(player.model.hearts.amount, 2);
    });
}

TEST_F(Life, GoesByTheClockAfterTheComputerHasSlept) {
    play([] {
        auto& player = UserDataController::getInstance();
        player.changeHeartsAmount(-5, true, true);
        Steps::advance(1);
        // Moves only the date, in milliseconds, without running the steps between. From zero
        // lives, 89 minutes give two, and the minute that follows completes the third.
        Steps::jumpDate(89 * MINUTE * 1000);
        Steps::advance(1);
        EXPECT_EQ(player.model.hearts.amount, 2);
        Steps::advance(MINUTE + 2);
        EXPECT_EQ(player.model.hearts.amount, 3);
    });
}

// A life is due after two seconds, and the countdown, which began half a second late, counts whole ones.
TEST_F(Life, KeepsOneThatIsDueWhenTheLivesChangeAtThatMoment) {
    play([] {
        auto& player = UserDataController::getInstance();
        for (int step = 0; step < 120; step++) {
            for (const bool isShown : {true, false}) {
                player.changeHeartsAmount(2 - player.model.hearts.amount);
                // Stored as if all but two seconds of the recharge time had already passed.
                HeartUtil::store(2, HeartUtil::getRechargeTime() - 2);
                Steps::advance(0.5);
                HeartTimer::getInstance().restart();
                Steps::advance(0.9 + step / 60.0);
                player.changeHeartsAmount(-1, true, isShown);
                // Reads the lives through HeartUtil and not the model, since a game that is killed
                // now would have nothing else to go by.
                EXPECT_EQ(HeartUtil::getHearts(), step < 36 ? 1 : 2) << step << " after a kill";
                Steps::advance(2.5);
                // By now the life has arrived in the early steps too, so both branches meet at 2,
                // and a life counted twice would show as 3.
                EXPECT_EQ(player.model.hearts.amount, 2) << step << " " << isShown;
            }
        }
    });
}

TEST_F(Life, RemindsWhoeverStaysAway) {
    struct Phone : LocalNotices {
        // Keyed by id: a notice scheduled again replaces the earlier one, and cancelling takes it
        // out.
        std::map<int, double> waiting;
        void schedule(const Notice& notice) override {
            EXPECT_FALSE(notice.title.empty() || notice.body.empty());
            waiting[notice.id] = notice.seconds;
        }
        void cancel(int id) override { waiting.erase(id); }
        void cancelAll() override { waiting.clear(); }
    };
    play([] {
        const auto phone = make<Phone>();
        LocalNotices::client = phone;
        UserDataController::getInstance().changeHeartsAmount(-3);
        for (int i = 0; i < 2; i++) {
            leave(1);
            // Checked before the lookups, because looking up a missing id would add it to the map.
            EXPECT_EQ(phone->waiting.size(), 12u);
            // Three missing lives at half an hour each, 5400 seconds. The second round expects the
            // same, though a few seconds have passed.
            EXPECT_EQ(phone->waiting[101], 3 * 30 * MINUTE);
            EXPECT_EQ(phone->waiting[112], 28 * 24 * 60 * MINUTE);
            comeBack();
            EXPECT_TRUE(phone->waiting.empty());
        }
        // Twelve entries for each of the two absences: coming back cancels the notices, but their
        // tracking remains.
        EXPECT_EQ(SharedObjectPersist::getInstance().getData("notification_tracking_storage").size(), 24u);
    });
}

TEST_F(Life, AsksBeforeTheGameIsLeft) {
    play([] {
        // Hides the helper of the same name within this test, which is why the helper is called
        // with :: below.
        const auto press = [] {
            Device::onBackKey.call();
            Steps::advance(1);
        };
        // The back key opens the question and closes it again, and the map is blocked just as
        // long. The third press opens it once more, to be confirmed.
        press();
        EXPECT_TRUE(LevelQuitView::isOpen);
        EXPECT_FALSE(MobileMapScreen::isEnable);
        press();
        EXPECT_FALSE(LevelQuitView::isOpen);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        press();
        ::press("$ok");
        EXPECT_TRUE(Device::exits);
    });
}

TEST_F(Life, RedeemsLinksOnTheMap) {
    TestServer server;
    Settings::apiHost = "localhost";
    Http::carrier = make<StandInNetwork>(server.rule());
    // The space in the first code arrives decoded. An empty object or a list as a reply brings no
    // reward, though the code was sent. A link with another action, or with none, sends no code.
    struct {
        const char* link;
        Value reply;
        std::string heard, code;
    } const cases[] = {
        {"runemeadow://redeem?id=SPRING%2017", Value::Object{{"reward", Value::Object{{"type", "1"}, {"amount", "100"}}}}, "reward 1 100; ",
         "SPRING 17"},
        {"runemeadow://redeem?id=OLD", Value::Object{}, "", "OLD"},
        {"runemeadow://redeem?id=ODD", Value::List{1}, "", "ODD"},
        {"runemeadow://dance?id=X", {}, "", ""},
        {"runemeadow", {}, "", ""},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.link);
        server.faults.replies["mobile/redeem_code"] = expected.reply;
        act(folder, [&] {
            const auto listener = make<Listener>();
            // Called before there is any screen, so the link has to be kept until the map appears.
            Device::onLink.call(expected.link);  // the one that started the game
            ASSERT_TRUE(reach(Screen::GAME));
            Steps::advance(5);
            EXPECT_EQ(listener->heard, "");  // never in a level
            const auto before = server.calls.size();
            go(Screen::MAP);
            EXPECT_EQ(listener->heard, expected.heard);
            std::string code;
            // Only calls made since the map was opened count. The codes are strung together, so
            // one sent twice would read "OLDOLD".
            for (size_t i = before; i < server.calls.size(); i++) code += server.calls[i].parameters["code"].toText();
            EXPECT_EQ(code, expected.code);
        });
    }
}

TEST(SingleInstance, HearsTheLinksOfLaterStarts) {
    const StorageFolder folder;
    // An instance that is killed cannot tidy up. What it leaves in the folder must not make the
    // next one believe that it is not alone.
    inProcess([&] {
        const auto killed = make<SingleInstance>(folder.path);
        pullThePlug();
    });
    const auto first = make<SingleInstance>(folder.path);
    EXPECT_TRUE(first->isAlone());
    std::string heard;
    Device::onLink.add({first, [&](const std::string& link) { heard += link + ";"; }});
    for (const char* link : {"game://a", "game://b"}) {
        const auto later = make<SingleInstance>(folder.path);
        EXPECT_FALSE(later->isAlone());
        later->passOn(link);
    }
    // Both links were passed on before these steps, and they must arrive complete and in order.
    Steps::advance(0.1);
    EXPECT_EQ(heard, "game://a;game://b;");
}
