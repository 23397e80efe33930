/*
 * Checks the profile that a guest has on the device alone: what it begins with, what survives a
 * restart or a sudden end, and how lives and the daily reward move with the clock. Restarts are
 * played by running steps through inProcess, so that the singletons begin afresh and just the
 * contents of the StorageFolder carry over. start() from Profile.h sets the clock before it loads
 * the data, because lives and daily reward are worked out from that moment on loading.
 */
#include <sys/mman.h>

#include <atomic>

#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Text.h"
#include "tests/base/player/Profile.h"
#include "tests/support/Process.h"

namespace {

Ref<LevelModel> level(int number) { return LevelController::getInstance().model.getLevelModelByID(std::to_string(number)); }

// The received flag is kept as text, not as a boolean, and the comparisons with getDaily() depend
// on it.
Value daily(int days, const char* received) { return Value::Object{{"days", days}, {"received", received}}; }

}

TEST(Guest, BeginsWithGoldAndLives) {
    const StorageFolder home;
    // Refers to the live model, so the check at the end sees the spent gold and the second init.
    const auto& player = start().model;
    EXPECT_EQ(player.name, "ANDROID Player");
    EXPECT_EQ(player.coins, 1000);
    EXPECT_EQ(player.maxLevel, 1);
    EXPECT_EQ(player.hearts.amount, 5);
    EXPECT_EQ(player.getDaily(), daily(1, "false"));
    EXPECT_EQ(MapController::getInstance().model.currentSectionID, "1");
    EXPECT_EQ(level(2000)->maxStars, 0);
    EXPECT_FALSE(level(2001));
    EXPECT_TRUE(FriendsController::getInstance().model->vFriend.empty());
    EXPECT_TRUE(InventoryController::getInstance().model.vItem.empty());

    UserDataController::getInstance().changeCoinsAmount(-300);
    LocalData::init();
    EXPECT_EQ(player.coins, 700) << "a second time changes nothing";
}

TEST(Guest, FindsEverythingAgain) {
    const StorageFolder home;
    inProcess([] {
        auto& player = start();
        player.changeCoinsAmount(250);
        player.changeHeartsAmount(-2);
        player.model.setMaxLevel(31);
        player.model.setPayingUser(true);
        level(7)->setStars(3);
        level(7)->refreshMaxPoints(4100);
        level(7)->refreshMaxPoints(900);
        level(21)->setFriendsRequirementUnlocked(true);
        InventoryController::getInstance().init(Value::List{Value::Object{{"itemId", "power_hammer"}, {"quantity", 2}}});
    });

    // One minute is too short for a life to return, so the 5 - 2 = 3 lives must come from storage.
    const auto& player = start(NOON + MINUTE).model;
    EXPECT_EQ(player.coins, 1250);
    EXPECT_EQ(player.hearts.amount, 3);
    EXPECT_EQ(player.maxLevel, 31);
    EXPECT_TRUE(player.isPayingUser);
    EXPECT_EQ(MapController::getInstance().model.currentSectionID, "4");
    EXPECT_EQ(level(7)->maxStars, 3);
    EXPECT_EQ(level(7)->maxPoints, 4100);
    EXPECT_TRUE(level(21)->hasFriendsRequirement);
    EXPECT_FALSE(level(41)->hasFriendsRequirement);
    EXPECT_EQ(InventoryController::getInstance().model.getItemById("power_hammer")->quantity, 2);

    // Lower results are offered again after the restart, and the stored values are read directly
    // to show that the loaded records are still the ones compared against.
    level(7)->refreshMaxPoints(1000);
    level(7)->setMaxStars(1);
    EXPECT_EQ(States::getData(Text::join(States::LEVEL_MAX_POINTS, 7)), 4100) << "a worse play takes nothing away";
    EXPECT_EQ(States::getData(Text::join(States::LEVEL_STARS, 7)), 3);
}

// In each step a level is won: gold, stars, a life lost, the next level. Whatever step was shown is there after the plug was pulled.
TEST(Guest, LosesNothingThatWasShown) {
    const StorageFolder home;
    // A shared mapping is needed because the steps run in other processes: an ordinary variable
    // changed there would keep its old value here. Anonymous memory begins at zero, which fits a
    // first round that ends before anything is shown.
    auto& shown = *static_cast<std::atomic<int>*>(mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    // Runs at least 12 rounds, and goes on until 20 levels have been shown, so that a slow machine
    // can't pass without having won any.
    for (int round = 0; round < 12 || shown < 20; round++) {
        inProcess([&] {
            // The delay grows by 3777 microseconds a round, from 60 ms upwards, so the end falls
            // at different points of a step.
            pullThePlugIn(useconds_t(60'000 + 3777 * round));
            auto& player = start();
            // Has no end of its own; the pulled plug stops it. It begins at the saved maxLevel, so
            // the rounds build on each other.
            for (int number = player.model.maxLevel;; number++) {
                player.changeCoinsAmount(1);
                player.changeHeartsAmount(number % 5 - player.model.hearts.amount);
                level(number)->setStars(number % 3 + 1);
                player.model.setMaxLevel(number + 1);
                Steps::advance(1.0 / 60);
                // Must come after the advance: a number noted earlier could name a step that was
                // not saved yet.
                shown = number;
            }
        });
        inProcess([&] {
            const auto& player = start().model;
            // After 7 wins, for example, maxLevel is 8, there are 1007 coins and 7 % 5 = 2 lives,
            // and level 7 has 7 % 3 + 1 = 2 stars. A mixture of two steps breaks one of these
            // sums.
            const int won = player.maxLevel - 1;
            EXPECT_GE(won, shown);
            EXPECT_LE(won, shown + 1) << "one step may be saved and not yet shown";
            EXPECT_EQ(player.coins, 1000 + won);
            EXPECT_EQ(player.hearts.amount, won ? won % 5 : 5);
            for (int number = 1; number <= won; number++) EXPECT_EQ(level(number)->maxStars, number % 3 + 1);
            // Takes over a step that was saved but not shown, so the next round is measured from
            // what storage really holds.
            shown = won;
        });
        ASSERT_FALSE(HasFailure());
    }
}

TEST(Lives, ComeBackWithTime) {
    constexpr double MAY_31 = NOON + 27 * DAY + 11 * HOUR + 50 * MINUTE;  // ten minutes before June
    const struct {
        const char* what;
        double begin;
        int lives;
        double later;
        // seconds is the time already gathered towards the next life, not the time left: 61
        // minutes give two lives at 30 minutes each and leave 60 seconds over.
        int found, seconds;
    } cases[] = {
        {"not yet", NOON, 2, 29 * MINUTE, 2, 1740},
        {"one, and half of the next", NOON, 2, 45 * MINUTE, 3, 900},
        {"several", NOON, 2, 61 * MINUTE, 4, 60},
        {"never more than five", NOON, 2, 3 * HOUR, 5, 0},
        {"a month's end is no gift", MAY_31, 2, 20 * MINUTE, 2, 1200},
        {"nor a loss", MAY_31, 0, 3 * DAY, 5, 0},
        {"a clock set back gives nothing", NOON, 2, -100 * DAY, 2, 0},
    };
    for (const auto& [what, begin, lives, later, found, seconds] : cases) {
        const StorageFolder home;
        inProcess([&] { start(begin).changeHeartsAmount(lives - 5); });
        // The second start has the same moment as the first and must find the same numbers, so
        // time that was already turned into lives is not counted twice.
        for (const char* which : {"first", "second"}) {
            inProcess([&] {
                EXPECT_EQ(start(begin + later).model.hearts.amount, found) << what << ", " << which << " start";
                EXPECT_EQ(HeartUtil::getSeconds(), seconds) << what << ", " << which << " start";
                // Half an hour more brings one further life, up to five. With the clock set back
                // this shows that counting goes on from the new, earlier time.
                Steps::setDate({begin + later + 30 * MINUTE});
                EXPECT_EQ(HeartUtil::getHearts(), std::min(found + 1, 5)) << what << ", " << which << " start";
            });
        }
    }
}

TEST(Lives, LosingOneKeepsTheTimeThatTheNextHasTaken) {
    const StorageFolder home;
    auto& player = start();
    player.changeHeartsAmount(-1);
    Steps::setDate({NOON + 20 * MINUTE});
    player.changeHeartsAmount(-1);
    EXPECT_EQ(HeartUtil::getSeconds(), 1200);
    // 31 minutes after the first loss but 11 after the second: a life is back, which it would not
    // be if the second loss had restarted the count.
    Steps::setDate({NOON + 31 * MINUTE});
    EXPECT_EQ(HeartUtil::getHearts(), 4);

    // Changes beyond the range stop at 5 and 0. Being full ends the running count, so the loss
    // that follows starts a new one at 0 seconds.
    player.changeHeartsAmount(9);
    EXPECT_EQ(player.model.hearts.amount, 5);
    player.changeHeartsAmount(-9);
    EXPECT_EQ(player.model.hearts.amount, 0);
    EXPECT_EQ(HeartUtil::getSeconds(), 0) << "with all lives nothing is on its way";
}

TEST(DailyReward, ClimbsDayByDay) {
    // A reward taken moves on one day after 30 hours, from 3 to 4, and from 5 back to 1; one not
    // taken falls from 3 to 2, but not below 1. After 50 hours it begins again at 1. After 20
    // hours nothing changes, although noon plus 20 hours is already the next date.
    const struct {
        int days;
        const char* received;
        double hours;
        Value found;
    } cases[] = {
        {3, "true", 20, daily(3, "true")},  {3, "true", 30, daily(4, "false")},  {5, "true", 30, daily(1, "false")},
        {3, "true", 50, daily(1, "false")}, {3, "false", 30, daily(2, "false")}, {1, "false", 30, daily(1, "false")},
        {7, "true", 0, daily(3, "false")},
    };
    for (const auto& [days, received, hours, found] : cases) {
        const StorageFolder home;
        inProcess([&] { start().model.setDaily(daily(days, received)); });
        // The later starts happen at the same moment and must not move the days a second time.
        for (int restart = 0; restart < 3; restart++) {
            inProcess([&] {
                EXPECT_EQ(start(NOON + hours * HOUR).model.getDaily(), found)
                    << days << " " << received << " after " << hours << " hours, start " << restart;
            });
        }
    }
}
