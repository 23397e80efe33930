/*
 * Plays the endless challenge from its window and checks what a run carries from level to level,
 * what a loss resets, and how levels and saved runs are read. The controller holds the run, with
 * its level, best level, points and coloured tiles, and shows it in the window called detail,
 * which comes back after a level. The last two tests play nothing and ask the models directly.
 */
#include "game/level/board/LevelView.h"
#include "game/level/rules/PieceView.h"
#include "game/word/WordsController.h"
#include "harness/Robot.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "runtime/value/Json.h"
#include "tests/meta/mode/Challenger.h"

using namespace road;

namespace {

VirividChallengeController& endless() { return VirividChallengeController::getInstance(); }

struct EndlessChallenge : Challenger {
    static void startLevel() {
        pressSoon("$play");
        ASSERT_TRUE(reachBoard());
    }
    // Marks the end of a level: the run may be read, and $play pressed again, once the window is
    // back.
    static void waitForWindow() {
        ASSERT_TRUE(wait([] { return endless().detail != nullptr; }, 30));
    }
    // Counts on the board that is in play, so a level must be open.
    static auto count(PieceModel::Color color) {
        return std::ranges::count_if(levels().view->levelPieces->vPieces(), [&](auto& piece) { return piece->color == color; });
    }
};

}

TEST_F(EndlessChallenge, CarriesColouredTilesAlongUntilALoss) {
    guest.play([] {
        openMode("endless");
        startLevel();
        EXPECT_FALSE(levels().holdsLife()) << "the question before quitting would speak of it";
        // Two blue tiles are left on the board when the level is won. The next level must start
        // with exactly these two and no green one.
        for (const int x : {0, 3}) levels().view->levelPieces->at({x, 2})->turnToSpecial(PieceModel::Color::blue);
        win(4000);
        waitForWindow();
        startLevel();
        EXPECT_EQ(levels().currentLevelID, "chars_2");
        EXPECT_EQ(count(PieceModel::Color::blue), 2);
        EXPECT_EQ(count(PieceModel::Color::green), 0);

        levels().setChallengeLeft(99);  // luck has no part in this test
        ASSERT_TRUE(Robot(Robot::strong).playLevel());
        waitForWindow();
        EXPECT_GT(endless().getRun().points, 4000);
        startLevel();
        // Leaves the goal out of reach, so the three moves bought below can't win the level. The
        // run then ends with the next $end.
        loseLevel();
        press("$continue");
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 3);
        playToTheEnd();
        pressSoon("$end");
        waitForWindow();
        // A loss sets level, points and tiles back but keeps the best level, 3. It costs no life;
        // the 500 gold have gone for the one continue.
        const auto& run = endless().getRun();
        EXPECT_EQ(run.currentLevel, 1);
        EXPECT_EQ(run.maxLevel, 3);
        EXPECT_EQ(run.points + run.bluePieces + run.greenPieces, 0);
        EXPECT_EQ(player().hearts.amount, 5);
        EXPECT_EQ(player().coins, 500);

        pressSoon("$close");
        expectMapLevelCounts();
    });
}

TEST_F(EndlessChallenge, WaitsForTheDictionary) {
    guest.play([] {
        openMode("endless");
        auto& words = WordsController::getInstance();
        // Makes the game believe that its dictionary isn't loaded. The tap on $play must then
        // wait: no level opens, and the back key doesn't close the window either.
        words.isComplete = words.verbsInit = false;
        pressSoon("$play");
        Steps::advance(0.5);
        Device::onBackKey.call();
        EXPECT_TRUE(endless().detail);
        EXPECT_FALSE(levels().view);
        // The level opens without a second tap, as soon as the words are there.
        ASSERT_TRUE(reachBoard());
        EXPECT_TRUE(Robot(Robot::strong).playWord()) << "the indicator has gone";
        EXPECT_GT(playedLevel().currentPoints, 0);
    });
}

TEST_F(EndlessChallenge, WhoSignsInFromItsWindowComesToTheMap) {
    guest.play([] {
        openMode("endless");
        pressSoon("facebookConnect");
        ASSERT_TRUE(reach(Screen::MAP));
        EXPECT_FALSE(endless().detail);
        expectMapLevelCounts();
    });
}

// The table has levels on both sides of 10 and 20, because the growth changes along the way: from
// level 11 to 20 the letters rise from 30 to 48, two a level, and from 31 to 41 from 75 to 105,
// three a level on average.
TEST_F(EndlessChallenge, GrowsFromLevelToLevel) {
    constexpr struct {
        int level, moves, letters;
    } CASES[] = {{1, 5, 15}, {2, 5, 16}, {3, 6, 18}, {10, 7, 28}, {11, 8, 30}, {20, 10, 48}, {21, 10, 50}, {31, 13, 75}, {41, 15, 105}};
    for (const auto& each : CASES) {
        const auto level = levels().model.getEndlessLevelModelByID(Text::join("chars_", each.level));
        EXPECT_EQ(level->challengeValue, each.moves) << each.level;
        EXPECT_EQ(level->vGoals.front().amount, each.letters) << each.level;
    }
}

TEST_F(EndlessChallenge, ReadsItsRunsFromAList) {
    // The later entry of a type replaces the earlier one, an unknown type is passed over, and
    // level 0 becomes 1, the lowest there is.
    endless().setData(Json::read(R"([{"type": "endless_chars", "current_level": 9}, {"type": "torn"},
                                     {"type": "endless_chars", "current_level": 0, "max_level": 15, "blue_pieces": 2}])"));
    EXPECT_EQ(endless().getRun().currentLevel, 1);
    EXPECT_EQ(endless().getRun().maxLevel, 15);
    EXPECT_EQ(endless().getRun().bluePieces, 2);
    // A list without endless_chars sets that run back to its beginning: its best level is 1 again
    // and no longer 15.
    endless().setData(Json::read(R"([{"type": "endless_boxes", "max_level": 4}])"));
    EXPECT_EQ(endless().getRun().maxLevel, 1);
    EXPECT_EQ(endless().model.getChallengeByGoalType("boxes")->maxLevel, 4);
}
