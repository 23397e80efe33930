/*
 * Checks the game's level files with the level tools, and checks the tools themselves on small
 * levels and plays made up here. A level goes through Checker, which throws a LevelError with the
 * reason if it refuses it, so a test expects either no exception or a certain message. Further
 * tests compare outlines, goals and moves across many levels, or hand a Record of plays to the
 * rules and look at which of them break. The paths are relative, so the tests must run from the
 * folder that holds assets.
 */
#include <gtest/gtest.h>

#include <ranges>
#include <set>

#include "harness/Folder.h"
#include "runtime/core/Text.h"
#include "runtime/value/Json.h"
#include "tools/levels/Checker.h"
#include "tools/levels/LevelFile.h"
#include "tools/levels/Rules.h"
#include "tools/levels/Season.h"
#include "tools/levels/Wave.h"

TEST(LevelFiles, AllCanBePlayed) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("assets/json/levels")) {
        // The number begins after the six characters of "level_": the stem "level_305" gives '3'
        // and is checked. The folder "events" has just six characters, so substr(6) is empty, its
        // [0] is the null character, and it is skipped. A stem shorter than six would make substr
        // throw.
        if (!std::isdigit(entry.path().stem().string().substr(6)[0])) continue;  // of a side mode
        EXPECT_NO_THROW(Checker::checkFile(entry.path())) << entry.path();
        count++;
    }
    EXPECT_EQ(count, 2000);
    // The iterator above does not enter subfolders, so the events are checked by number.
    for (int level = Season::FIRST; level <= Season::LAST; level++)
        EXPECT_NO_THROW(Checker::checkFile(LevelFile::pathOf("assets/json/levels/events", level))) << Season::idOf(level);
}

// Joins the rows and looks at each cell's code. A picture without cells is plain too, as all_of
// holds for an empty range.
static bool isPlain(const LevelFile::Picture& picture) {
    return std::ranges::all_of(picture | std::views::join, [](auto& code) { return code == "." || code == "x"; });
}

TEST(LevelFiles, NothingComesBackTooSoon) {
    constexpr int NEAR = 60, NEAR_FACE = 200, MOST_ALIKE = 3, OWLS_RIGHT_EAR = 693;
    std::map<int, LevelFile::Picture> pictures;
    std::map<std::string, int> faces;  // the last level that had them
    std::multiset<std::string> before;
    int alike = 0;
    for (int level = 22; level <= 2000; level++) {
        const auto file = Checker::checkFile(LevelFile::pathOf("assets/json/levels", level));
        if (level % 10 == 0) {
            // operator[] puts 0 for an outline not met before, which is why 0 passes. After that
            // the distance counts: an outline of level 30 may return at 230, but not at 220. The
            // reference then stores this level in the map.
            auto& seen = faces[LevelFile::outlineOf(file)];
            EXPECT_TRUE(seen == 0 || level - seen >= NEAR_FACE) << level << " looks like " << seen;
            seen = level;
        } else if (const auto picture = LevelFile::pictureOf(file); !isPlain(picture)) {
            for (const auto& [other, seen] : pictures) {
                // Level 100 is compared with 41, which is 59 away, but no longer with 40. The
                // cheap test on the distance stands first, so that areAlike runs for near levels
                // only.
                const bool isNear = level - other < NEAR && level != OWLS_RIGHT_EAR;
                EXPECT_FALSE(isNear && LevelFile::areAlike(picture, seen)) << level << " looks like " << other;
            }
            pictures[level] = picture;
        }

        std::multiset<std::string> goals;
        for (const auto& goal : file["goals"].list()) goals.insert(goal["type"].toText() + goal["char"].toText());
        // exchange hands back the goals of the level before and stores these for the next. The
        // count includes the present level, so a fourth level in a row with the same goals gives 4
        // and fails. Runs with a single goal may be longer. Amounts are not compared, and the
        // order of the goals does not matter.
        alike = goals == std::exchange(before, goals) ? alike + 1 : 1;
        if (goals.size() > 1) {
            EXPECT_LE(alike, MOST_ALIKE) << "goals up to " << level;
        }
    }
}

TEST(LevelFiles, DamagedOnesAreRefusedWithTheCellAndTheReason) {
    const StorageFolder home;
    // Writes a level 305 and returns what the checker says of it. The goal is put in right after
    // "type":, so it must begin with the quoted type and bring its own amount; more stands before
    // "layout" and must end with a comma. Exceptions other than LevelError leave the lambda and
    // fail the test.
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

    // Rows and columns in the messages count from 1, and a row put before the four shifts them
    // down. The four rows alone have 4 * 5 = 20 free letters, the number that the frogs' message
    // names.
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
        {R"("holes","amount":1)", R"([0,"va",0,"v1a",0],[0,"S|v1b",0,0,0],)" + four + R"(,[0,0,0,"v",0])",
         "row 2, column 2: the hat may fall past the portal, and be lost"},
        {letters, four + R"(,[0,"k",0,0,0])", "row 5, column 2: mega illusions before level 501"},
        {letters, four, "bomb machine before level 641", R"("machine":[{"type":"bomb","col":2,"level":9,"chance":10}],)"},
        {letters, R"([0,0,"x",0,0],[0,0,"x",0,0],[0,0,"x",0,0],[0,0,"x",0,0])", "the machine over column 3 has nothing below it",
         R"("machine":[{"type":"blue_special","col":3,"level":1,"chance":20}],)"},
        {letters, R"(["v1a",0,0,0,0],)" + four + R"(,[0,0,0,0,"v1b"])", "the tiles of column 1 come out of a portal, below its machine",
         R"("machine":[{"type":"normal","col":1,"level":1,"multiplier":3,"chance":20}],)"},
        {letters, four, "the saucers have nothing to bring", R"("rain_amount":1,"rain_turn":2,"rain_type":["s"],)"},
        {R"("blue_special","amount":3)", four, "here the game counts letters in place of coloured tiles"},
        {R"("points","amount":9000)", four, "points are the goal of every tenth level, and of no other"},
    };
    for (const auto& [goal, rows, reason, more] : cases) {
        const auto told = reasonFor(goal, rows, more);
        // Only the beginning and the end of the message are compared, so the words between them
        // may change.
        EXPECT_TRUE(told.starts_with("level_305.json: ") && told.ends_with(reason)) << told << "\n" << reason;
    }
}

namespace {

// Builds a level in memory from four free rows and the given fifth one. The goals are whole JSON
// objects, joined with commas if there are several, and value is the number of moves written to
// the file.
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
    // Many rows are twins that differ in one thing, so that the reason must come from it: level
    // 503 or 504, 11 moves or 12, 1503 or 1506. The 14 moves in one message are the 16 of the file
    // less the two that the game takes.
    const std::pair<Value, std::string> cases[] = {
        {fileOf(503, LETTERS, R"([0,"f",0,0,0])"), "fine"},
        {fileOf(504, LETTERS, R"([0,"f",0,0,0])"), "row 5, column 2: rockets on a level of the daily challenge, long before level 181"},
        {fileOf(210, R"({"type":"points","amount":9000})", R"([0,0,"q",0,0])"),
         "row 5, column 3: double covers on a level of the daily challenge, long before level 111"},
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
    // moves is what the terms ask for, written is what the file must then say, and last is what
    // lastMoves makes of it. At level 22 with letters, 9 moves are written as 11, and termsOf must
    // still read 9 from that.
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
        EXPECT_EQ(LevelFile::termsOf(changed), terms);
        EXPECT_EQ(LevelFile::lastMoves(changed, terms), last);
    }
}

TEST(LevelRules, ABombMustBeAbleToEndTheLevel) {
    const Record record{fileOf(310, LETTERS, R"([0,0,"n9",0,0])"), {}, {}, {}};
    // A negative slack means that the rule is broken. The bomb "n9" needs 9 moves, so 8 are too
    // few. The saucer's bomb comes after 3 words and shows 5, and 3 + 5 = 8, so there too 9 is the
    // first number that will do.
    const auto& fuse = Rule::named("fuse");
    EXPECT_LT(fuse.slack(*fuse.measure(record, {8, {30}})), 0) << "it shows 8, and goes off when all is over";
    EXPECT_GE(fuse.slack(*fuse.measure(record, {9, {30}})), 0);
    auto saucers = fileOf(664, LETTERS, "[0,0,0,0,0]");
    saucers.set("rain_amount", 1);
    saucers.set("rain_turn", 3);
    saucers.set("rain_type", Value::List{"s1", "n5"});
    EXPECT_LT(fuse.slack(*fuse.measure({saucers, {}, {}, {}}, {8, {30}})), 0) << "it comes after the third word, and shows 5";
    EXPECT_GE(fuse.slack(*fuse.measure({saucers, {}, {}, {}}, {9, {30}})), 0);
    for (const auto& file : {record.file, saucers}) {
        // withFuses must move the edge to exactly 12 for the bomb on the board and for the one
        // from the saucers: 11 moves still break the rule, 12 keep it.
        const Record adjusted{LevelFile::withFuses(file, 12), {}, {}, {}};
        EXPECT_LT(fuse.slack(*fuse.measure(adjusted, {11, {30}})), 0);
        EXPECT_GE(fuse.slack(*fuse.measure(adjusted, {12, {30}})), 0);
    }
}

TEST(LevelFiles, HelpAgainstBadLettersIsNoPresent) {
    const auto file = fileOf(607, R"({"type":"blue_special","amount":3})", "[0,0,0,0,0]");
    const auto helped = LevelFile::withHelp(file, 1, 3);
    EXPECT_EQ(LevelFile::helpOf(helped, 1), 3);
    EXPECT_EQ(LevelFile::helpOf(helped, 0), 0);
    EXPECT_EQ(Json::write(LevelFile::layoutOf(helped, 1)).find("s1"), std::string::npos) << "blue tiles are what the level asks for";
    // Taking the help back must restore the layout exactly; the two are compared as written JSON.
    const auto less = LevelFile::withHelp(helped, 1, 0);
    EXPECT_EQ(Json::write(LevelFile::layoutOf(less, 1)), Json::write(LevelFile::layoutOf(file, 1)));
}

TEST(LevelFiles, SeriesKeepTheirPromises) {
    const auto read = [](int level) { return Checker::checkFile(LevelFile::pathOf("assets/json/levels", level)); };
    for (const int first : {491, 1731}) {
        // Each step takes one move away: level 491 has 13, and level 498 has 6.
        for (int step = 0; step < 8; step++) EXPECT_EQ(LevelFile::termsOf(read(first + step)).moves, 13 - step) << first + step;
    }
    for (const int level : {276, 1142, 1144, 1146, 1148, 1152, 1154, 1158}) {
        auto before = Text::split(LevelFile::outlineOf(read(level - 1)), "\n"),
             after = Text::split(LevelFile::outlineOf(read(level)), "\n");
        // Empty pieces of the split must go first. One at the end would come to the front when the
        // rows are reversed, and no pair would match.
        std::erase(before, ""), std::erase(after, "");
        EXPECT_TRUE(std::ranges::equal(before, after | std::views::reverse)) << level << " is the one before, upside down";
    }
    for (int level = 1361; level <= 1380; level++) {
        const auto design = LevelDesign::read(std::to_string(level), read(level));
        EXPECT_EQ(std::pair(design.col, design.row), std::pair(8, 9)) << level;
    }
}

TEST(LevelFiles, TheWaveGoesUpAndDown) {
    const std::pair<int, int> cases[] = {{21, 98}, {23, 92}, {28, 92}, {30, 92}, {301, 90}, {303, 58}, {308, 46}, {310, 82}};
    // The target is a fraction, so 0.98 counts as 98, and half a point either way is allowed.
    for (const auto& [level, percent] : cases) EXPECT_NEAR(100 * Wave::targetOf(level), percent, 0.5) << level;
}

TEST(LevelRules, EachTrapInPlayBreaksItsRuleAndNoOther) {
    // Levels 93 and 307 want 66 % of wins. In a good record a hundred plays of each language need 4 to 11 moves, and so 64 % win in 8.
    const Terms terms{8, {1, 1}};
    struct Seat {
        Robot::Skill robot;
        size_t language;
        int number;
    };
    // Sets 0 for the moves before the given one and 1 from it on, which is the full amount, as the
    // terms ask for 1 of each goal. Entry i stands for move i + 1, so move 4 first shows at index
    // 3.
    const auto meet = [](Playthrough& play, size_t goal, int move) {
        for (int i = 0; i < Playthrough::LONGEST; i++) play.progress[goal][size_t(i)] = i + 1 >= move;
    };
    const auto win = [&](Playthrough& play, int move) { meet(play, 0, move), meet(play, 1, move); };
    const auto needs = [&](const Playthrough& play) { return play.needs(terms); };
    // Plays from number 12 on win only at move 12, too late for 8 moves. Of the first twelve, nine
    // still win in time, so 9 in 100 remain.
    const auto fewWin = [&](Playthrough& play, Seat seat) {
        if (seat.number >= 12) win(play, 12);
    };
    const auto fewGermansWin = [&](Playthrough& play, Seat seat) {
        if (seat.robot == Robot::weak && seat.language == 4) fewWin(play, seat);
    };
    // Each case changes good plays so that one named rule breaks; an empty name means that none
    // may. The same change can stand twice with different outcomes, as fewGermansWin does at level
    // 307 and at level 93.
    const struct {
        std::string broken;
        std::function<void(Playthrough&, Seat)> change;
        int level = 307;
    } cases[] = {
        {"", [](Playthrough&, Seat) {}},
        {"wave",
         [&](Playthrough& play, Seat seat) {
             // Two moves fewer let 88 of 100 plays win in 8 instead of 64.
             if (seat.robot == Robot::middle) win(play, std::max(needs(play) - 2, 4));
         }},
        {"weak",
         [&](Playthrough& play, Seat seat) {
             if (seat.robot == Robot::weak) fewWin(play, seat);
         }},
        {"wall",
         [&](Playthrough& play, Seat seat) {
             // Here not one play of this language wins in 8 moves, whereas fewWin leaves nine in a
             // hundred.
             if (seat.robot == Robot::weak && seat.language == 4) win(play, 12);
         }},
        {"", fewGermansWin},
        {"newcomer", fewGermansWin, 93},
        {"bombs",
         [](Playthrough& play, Seat seat) {
             if (seat.robot == Robot::weak && seat.number < 14) play.hasBurst = true, play.moves = 5;
         }},
        {"language",
         [&](Playthrough& play, Seat seat) {
             // Three moves more leave the plays that needed 4 or 5, which is 26 in 100.
             if (seat.robot == Robot::middle && seat.language == 4) win(play, needs(play) + 3);
         }},
        {"gift",
         [&](Playthrough& play, Seat seat) {
             if (seat.robot == Robot::middle && seat.language == 4) win(play, std::min(needs(play), 8));
         }},
        {"stuck",
         [](Playthrough& play, Seat seat) {
             if (seat.robot == Robot::weak && seat.number == 0) play.isStuck = true, play.moves = 3;
         }},
        {"holes", [](Playthrough& play, Seat seat) { play.hasHole = seat.robot == Robot::strong && seat.number == 0; }},
        {"", [](Playthrough& play, Seat) { play.shutIn = 5; }},
        {"shut", [](Playthrough& play, Seat seat) { play.shutIn = seat.number < 9 ? 6 : 0; }},
        {"sight", [](Playthrough& play, Seat) { play.firstSight = 1.3f; }},
        {"drought",
         [](Playthrough& play, Seat seat) {
             if (seat.number < 6) play.leastSight = 0.3f;
         }},
        {"hats",
         [&](Playthrough& play, Seat seat) {
             if (seat.robot == Robot::strong && seat.number < 15) win(play, 19);
         }},
        {"near",
         [&](Playthrough& play, Seat seat) {
             // Moves the losers from 9, 10 and 11 to 12. The share of wins stays at 64 in 100, but
             // nobody misses by fewer than 4 moves.
             if (seat.robot == Robot::middle && needs(play) > 8) win(play, 12);
         }},
        {"balance",
         [&](Playthrough& play, Seat seat) {
             if (seat.number >= 12) meet(play, 1, 1);
         }},
        {"sudden",
         [&](Playthrough& play, Seat seat) {
             // Thirteen plays in a hundred need 4 moves. Winning at 2 instead leaves the share of
             // wins as it was.
             if (seat.robot == Robot::middle && needs(play) == 4) win(play, 2);
         }},
        {"star",
         [](Playthrough& play, Seat seat) {
             if (seat.number == 0) play.stars = 0;
         }},
        {"quick",
         [&](Playthrough& play, Seat) {
             if (needs(play) == 4) play.stars = 1;
         }},
    };
    for (const auto& [broken, change, level] : cases) {
        Record record{fileOf(level, BOXES + "," + MOSS, R"([0,"b","r",0,0])"), {}, {}, {}};
        for (const auto robot : {Robot::weak, Robot::middle, Robot::strong}) {
            for (size_t language = 0; language < 5; language++) {
                for (int number = 0; number < 100; number++) {
                    Playthrough play{.terms = {Playthrough::LONGEST, terms.amounts},
                                     .moves = Playthrough::LONGEST,
                                     .paidMoves = terms.moves,
                                     .stars = 3,
                                     .firstSight = 2,
                                     .leastSight = 1};
                    // Comes before change, because many of the cases work from needs(play), which
                    // is 4 to 11 at this point.
                    win(play, 4 + number % 8);
                    change(play, {robot, language, number});
                    record.of(robot).plays[language].push_back(play);
                }
            }
        }
        std::string found;
        for (const auto& rule : Rule::all()) {
            // A rule that gives no figure for this record is passed over. The names are strung
            // together, so a second broken rule spoils the comparison just as a wrong one does.
            if (const auto figure = rule.measure(record, terms); figure && rule.isBroken(*figure)) found += rule.name;
        }
        EXPECT_EQ(found, broken);
    }
}
