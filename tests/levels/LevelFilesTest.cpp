/*
 * Checks the tools that judge and change level files: the levels under assets must pass, and small
 * made-up ones must be refused for the expected reason. The Checker throws a LevelError, which the
 * helpers turn into its text, or into "fine" when nothing is thrown. The last two tests concern
 * the number of moves written into a file and the target of a level.
 */
#include <gtest/gtest.h>

#include "runtime/core/Text.h"
#include "runtime/value/Json.h"
#include "tests/support/Folder.h"
#include "tools/levels/Checker.h"
#include "tools/levels/LevelFile.h"
#include "tools/levels/Wave.h"

TEST(LevelFiles, AllCanBePlayed) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("assets/json/levels")) {
        EXPECT_NO_THROW(Checker::checkFile(entry.path())) << entry.path();
        count++;
    }
    // The loop alone wouldn't notice a missing level; an extra file is noticed here too.
    EXPECT_EQ(count, 2000);
}

TEST(LevelFiles, DamagedOnesAreRefusedWithTheCellAndTheReason) {
    const StorageFolder home;
    // The goal carries on after "type":, the rows come without the outer brackets of the layout,
    // and more holds whole fields that end with a comma. Each call writes over the same file.
    const auto reasonFor = [&](const std::string& goal, const std::string& rows, const std::string& more = "") {
        const auto path = home.path / "level_305.json";
        Files::write(path,
                     Text::join(R"({"id":"305","number":305,"description":"A test","challenge_type":"plays","challenge_value":10,)",
                                R"("goals":[{"type":)", goal, R"(}],"stars_points":[250,500,750],)", more, R"("layout":[)", rows, "]}"));
        try {
            Checker::checkFile(path);
        } catch (const LevelError& error) {
            return std::string(error.what());
        }
        return std::string("fine");
    };
    const std::string letters = R"("chars","amount":30)", row = "[0,0,0,0,0]", four = Text::join(row, ",", row, ",", row, ",", row);
    // Four rows of five zeros pass, so a reason below comes from what the case adds.
    EXPECT_EQ(reasonFor(letters, four), "fine");

    // A row added behind four is row 5; one added in front is row 1 and moves the rest down. With
    // boxes at columns 2 to 4 of row 1, the cell in row 2, column 3 has boxes straight above and
    // on both slants, so nothing falls in.
    const struct {
        std::string goal, rows, reason, more = "";
    } cases[] = {
        {letters, "[0,0,0,0,0],[0,0,\"?\"", ""},  // cut off
        {letters, four + R"(,[0,0,"hat",0,0])", "row 5, column 3: \"hat\" is no cell"},
        {letters, four + ",[0,0,0,0,0,0]", "row 1, column 6: the row ends here, the last one has 6 cells"},
        {letters, four + R"(,[0,"K",0,0,0])", "row 5, column 2: some languages hardly use K"},
        {letters, R"([0,0,"yr",0,0],)" + four, "row 1, column 3: the belt leads to row 1, column 4, where there is none"},
        {letters, R"([0,0,"v1a",0,0],)" + four, "row 1, column 3: portal 1 has 1 mouths and 0 sinks"},
        {letters, R"([0,"b","b","b",0],)" + four, "row 2, column 3: no tile can fall into this cell"},
        {letters, four, "there are 20 free letters, too few for 9 frogs and a player", R"("frogs":9,)"},
        {R"("boxes","amount":2)", four + R"(,[0,"b",0,0,0])", "a goal asks for 2 \"boxes\", the board has 1"},
        {R"("holes","amount":1)", R"([0,0,"va",0,0],)" + four + R"(,[0,"v",0,0,0])", "row 1, column 3: the hat finds no way out"},
        {R"("holes","amount":1)", R"([0,0,"va",0,0],)" + four + R"(,[0,0,"v",0,0])",
         "row 2, column 3: below a hat any letter may lie, also one that fits no word"},
        {letters, four + R"(,[0,"k",0,0,0])", "row 5, column 2: mega illusions before level 501"},
        {letters, four, "bomb machine before level 641", R"("machine":[{"type":"bomb","col":2,"level":9,"chance":10}],)"},
        {letters, four, "the saucers have nothing to bring", R"("rain_amount":1,"rain_turn":2,"rain_type":["s"],)"},
        {R"("blue_special","amount":3)", four, "here the game counts letters in place of coloured tiles"},
        {R"("points","amount":9000)", four, "points are the goal of every tenth level, and of no other"},
    };
    for (const auto& [goal, rows, reason, more] : cases) {
        const auto told = reasonFor(goal, rows, more);
        // For the file that is cut off the reason is empty, so the file name at the beginning is
        // all that is asked of it.
        EXPECT_TRUE(told.starts_with("level_305.json: ") && told.ends_with(reason)) << told << "\n" << reason;
    }
}

namespace {

// Here goals are whole objects, row is the fifth row under four of zeros, and value is the number
// of moves.
Value fileOf(int level, const std::string& goals, const std::string& row, int value = 10) {
    return Json::read(Text::join(R"({"id":")", level, R"(","number":)", level, R"(,"description":"A test","challenge_type":"plays",)",
                                 R"("challenge_value":)", value, R"(,"stars_points":[250,500,750],"goals":[)", goals,
                                 R"(],"layout":[[0,0,0,0,0],[0,0,0,0,0],[0,0,0,0,0],[0,0,0,0,0],)", row, "]}"));
}

const std::string LETTERS = R"({"type":"chars","amount":30})", BOXES = R"({"type":"boxes","amount":1})",
                  MOSS = R"({"type":"remove","amount":1})";

}

TEST(LevelFiles, NoLevelSurprisesThoseWhoComeToIt) {
    const auto reasonFor = [](const Value& file) -> std::string {
        try {
            Checker::check(LevelFile::numberOf(file), file);
        } catch (const LevelError& error) {
            return error.what();
        }
        return "fine";
    };
    const std::string both = R"([0,"b","r",0,0])";
    // The same board passes on level 503 and fails on 504, a level of the daily challenge. With 16
    // moves level 503 leaves 14 at the first try, as the game takes two. On level 1503 the same
    // goals pass with 11 moves and fail with 12.
    const std::pair<Value, std::string> cases[] = {
        {fileOf(503, LETTERS, R"([0,"f",0,0,0])"), "fine"},
        {fileOf(504, LETTERS, R"([0,"f",0,0,0])"), "row 5, column 2: rockets on a level of the daily challenge, long before level 181"},
        {fileOf(503, LETTERS, both, 16), "14 moves at the first try are a wall for weak players"},
        {fileOf(503, LETTERS, both, 7), "the game takes two of 7 moves, and never gives them back"},
        {fileOf(1503, LETTERS + "," + BOXES, both, 11), "fine"},
        {fileOf(1503, LETTERS + "," + BOXES, both, 12), "the saucers bring bombs, and the level is too long for that"},
        {fileOf(1503, LETTERS + "," + LETTERS, "[0,0,0,0,0]"), "the saucers bring more bombs than anybody can clear"},
        {fileOf(1503, BOXES + "," + MOSS, both), "fine"},
        {fileOf(1506, BOXES + "," + MOSS, both), "the goals and the board call the owl's saucers to an easy place"},
    };
    for (const auto& [file, reason] : cases) EXPECT_EQ(reasonFor(file), reason);
}

TEST(LevelFiles, SayMoreMovesWhereTheGameKeepsSomeBack) {
    const std::string plain = "[0,0,0,0,0]", hard = R"([0,"k","r","k",0])";
    // Level 22 with terms of 9 moves needs 11 in the file, and lastMoves gives 13; with 4 moves
    // nothing is added, nor on level 21.
    const struct {
        Value file;
        int moves, written, last;
    } cases[] = {
        {fileOf(21, LETTERS, plain), 9, 9, 9},
        {fileOf(22, LETTERS, plain), 9, 11, 13},
        {fileOf(22, LETTERS, plain), 4, 4, 4},
        {fileOf(22, R"({"type":"words","amount":5})", plain), 9, 9, 9},
        {fileOf(22, MOSS, hard), 9, 9, 9},
        {fileOf(1203, LETTERS + "," + MOSS, hard), 9, 10, 13},  // the game adds one for the illusions
    };
    for (const auto& [file, moves, written, last] : cases) {
        const Terms terms{moves, LevelFile::termsOf(file).amounts};
        const auto changed = LevelFile::withTerms(file, terms);
        EXPECT_EQ(changed["challenge_value"].toInt(), written);
        // Reading takes off what writing added: 11 in the file is 9 again.
        EXPECT_EQ(LevelFile::termsOf(changed), terms);
        EXPECT_EQ(LevelFile::lastMoves(changed, terms), last);
    }
}

TEST(LevelFiles, TheWaveGoesUpAndDown) {
    // A target of 0.97 is 97 percent, give or take half a percent. Among these levels it falls
    // from 97 at 21 to 81 at 28 and is back at 88 at 30; from 301 it falls to 46 at 308 and is at
    // 62 at 310.
    const std::pair<int, int> cases[] = {{21, 97}, {23, 89}, {28, 81}, {30, 88}, {301, 90}, {303, 58}, {308, 46}, {310, 62}};
    for (const auto& [level, percent] : cases) EXPECT_NEAR(100 * Wave::targetOf(level), percent, 0.5) << level;
}
