/*
 * Checks how levels are found, read and remembered: which file an id leads to, what a damaged file
 * does, and which model counts as the current one on the map, in a side mode and in the endless
 * challenge. Some tests fill a LevelsModel of their own, others use the one inside
 * LevelController. The controllers and LevelGlobal outlive a test, so each value a check depends
 * on is set shortly before it.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGlobal.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelUtil.h"
#include "harness/Board.h"
#include "harness/Folder.h"
#include "meta/map/MapController.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

TEST(Levels, HaveFilesAlsoBeyondTheLast) {
    struct {
        // Short ids are padded to three digits. Above 2000 the expected files come from earlier
        // numbers, in blocks of 400 ids: 2001 and 2400 lead to 701 and 1100 (1300 less), 2401 and
        // 2800 to 301 and 700 (2100 less).
        const char *id, *name;
    } const cases[] = {{"7", "007"},     {"1003", "1003"}, {"2000", "2000"}, {"2001", "701"},
                       {"2400", "1100"}, {"2401", "301"},  {"2800", "700"}};
    for (const auto& [id, name] : cases) EXPECT_EQ(LevelUtil::getLevelFile(id), "json/levels/level_" + std::string(name) + ".json");
}

TEST(Levels, DoNotOpenFromABrokenFile) {
    const StorageFolder folder;
    // Cut in half, this text ends in the middle of its JSON, so parsing fails. The second case is
    // sound JSON with two cells above three, which fails later, when the layout is read.
    const auto whole = Json::write(levelFile("A B C"));
    const struct {
        const char* id;
        std::string text;
        const char* reason;  // none when it opens
    } cases[] = {
        {"7", whole.substr(0, whole.size() / 2), "[JSON] json/levels/level_007.json: "},
        {"8", Json::write(levelFile("A B\nC D E")), "[LEVEL] 8: row 1, column 3: "},
        {"9", whole, nullptr},
    };
    std::string line;
    // The listener refers to a local variable and keeps the latest message alone; it must be taken
    // off before the test returns, or a later trace would write to a dead string.
    traceListener = [&](const std::string& text) { line = text; };
    for (const auto& [id, text, reason] : cases) {
        Files::write(folder.path / LevelUtil::getLevelFile(id), text);
        EXPECT_EQ(LevelController::getInstance().loadLevel(id) != nullptr, !reason) << id;
        // A missing reason has to be tested first, since starts_with can't take a null pointer and
        // the line may still hold the message of the case before.
        EXPECT_TRUE(!reason || line.starts_with(reason)) << line;
    }
    traceListener = nullptr;
}

TEST(Levels, KeepWhatThePlayerHasReached) {
    LevelsModel levels;
    // The stars come in before the section does. The section names none for level 7, so its 2 must
    // survive, while level 8 takes its 1 from there.
    levels.alocateLevelModelByID("7")->deserializeUserInitData(Value::Object{{"level_id", "7"}, {"stars", "2"}});
    const Value section =
        Value::List{Value::Object{{"id", "7"}, {"number", "7"}}, Value::Object{{"id", "8"}, {"number", "8"}, {"stars", 1}}};
    levels.deserialize(section);
    const auto seven = levels.getLevelModelByID("7");
    EXPECT_EQ(seven->maxStars, 2);
    EXPECT_EQ(levels.getLevelModelByID("8")->maxStars, 1);
    EXPECT_EQ(levels.getIDByNumber(8), "8");
    // This pointer is held through everything that follows: neither null details nor a second
    // reading of the section may reset the stars or the plays of the model.
    seven->setStars(3);
    levels.addDetails("7", levelFile("A B C"));
    levels.addDetails("7", nullptr);
    levels.deserialize(section);
    EXPECT_EQ(seven->maxStars, 3);
    EXPECT_EQ(seven->challengeCurrentValue, 10);
    EXPECT_EQ(levels.getLevelModelByID("9"), nullptr);
}

TEST(Levels, OfSideModesStandBesideThoseOfTheMap) {
    auto& controller = LevelController::getInstance();
    auto& levels = controller.model;
    controller.currentLevelID = "150";
    const auto onMap = levels.alocateLevelModelByID("150"), ofTheDay = std::make_shared<LevelModel>();
    // With the flag off, a model already known under the id wins and the new one is turned away.
    // With it on, the same call takes the new model, and the flag then decides which of the two is
    // current.
    EXPECT_EQ(levels.addLevelManualy("150", ofTheDay), onMap);
    LevelGlobal::isNewDailyChallenge = true;
    EXPECT_EQ(levels.addLevelManualy("150", ofTheDay), ofTheDay);
    EXPECT_EQ(levels.getCurrentLevelModel(), ofTheDay);
    LevelGlobal::isNewDailyChallenge = false;
    EXPECT_EQ(levels.getCurrentLevelModel(), onMap) << "with the stars that were reached there";
}

TEST(Levels, GoOnForEverInTheEndlessChallenge) {
    LevelsModel levels;
    auto& challenge = VirividChallengeController::getInstance().getRun();
    struct {
        const char* id;
        int blue, green, col, row, moves, letters;
    } const cases[] = {{"chars_1", 0, 0, 6, 6, 5, 15}, {"chars_11", 3, 2, 7, 6, 8, 30}, {"chars_45", 50, 50, 8, 8, 16, 118}};
    for (const auto& row : cases) {
        challenge.bluePieces = row.blue;
        challenge.greenPieces = row.green;
        const auto level = levels.getEndlessLevelModelByID(row.id);
        EXPECT_EQ(level->col, row.col);
        EXPECT_EQ(level->row, row.row);
        EXPECT_EQ(level->challengeValue, row.moves);
        EXPECT_EQ(level->vGoals.front().amount, row.letters);
        int coloured = 0;
        for (const auto& line : level->vvLayout)
            coloured += int(std::count_if(line.begin(), line.end(), [](auto& cell) { return cell.code != "0"; }));
        // Blue and green pieces of the run become cells with a code other than "0", but no more
        // than the board can hold: 3 + 2 gives 5 of 42 cells, 50 + 50 is cut to 64 on 8 by 8.
        EXPECT_EQ(coloured, std::min(row.blue + row.green, row.col * row.row));
        EXPECT_EQ(levels.getCurrentLevelModel(), level);
    }
}

TEST(Levels, LeadIntoTheNextSection) {
    auto& player = UserDataController::getInstance().model;
    auto& section = MapController::getInstance().model.currentSectionID;
    player.maxLevel = 40;
    section = "4";
    const auto last = LevelController::getInstance().model.alocateLevelModelByID("40");
    // The same call is made twice: without a star on level 40 it changes nothing, with one it
    // raises the highest level to 41 and moves the map to section 5.
    LevelUtil::reAdjustForNewSection(40, 4);
    EXPECT_EQ(player.maxLevel, 40) << "not won yet";
    last->setMaxStars(1);
    LevelUtil::reAdjustForNewSection(40, 4);
    EXPECT_EQ(player.maxLevel, 41);
    EXPECT_EQ(section, "5");
    LevelUtil::adjustForSecionLimit(4);
    EXPECT_EQ(section, "4");
}
