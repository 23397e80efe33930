#include <gtest/gtest.h>

#include "runtime/core/Text.h"
#include "runtime/value/Json.h"
#include "tests/support/Folder.h"
#include "tools/levels/Checker.h"

TEST(LevelFiles, AllCanBePlayed) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("assets/json/levels")) {
        EXPECT_NO_THROW(Checker::checkFile(entry.path())) << entry.path();
        count++;
    }
    EXPECT_EQ(count, 2000);
}

TEST(LevelFiles, DamagedOnesAreRefusedWithTheCellAndTheReason) {
    const StorageFolder home;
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
    EXPECT_EQ(reasonFor(letters, four), "fine");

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
        {R"("points","amount":9000)", four, "points are the goal of every tenth level, and of no other"},
    };
    for (const auto& [goal, rows, reason, more] : cases) {
        const auto told = reasonFor(goal, rows, more);
        EXPECT_TRUE(told.starts_with("level_305.json: ") && told.ends_with(reason)) << told << "\n" << reason;
    }
}
