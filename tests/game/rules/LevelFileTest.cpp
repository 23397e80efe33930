/*
 * Follows a level from its text to the model that the game plays. LevelCell::read() turns the code
 * of one cell into ground, belt and piece. LevelDesign::read() and
 * LevelModel::deserializeDetails() take a whole file, even out what hands get wrong, add goals and
 * rain on some high levels, or refuse the file with a traced reason. A refused file leaves the
 * model as it was, and a file that is read again replaces what was there.
 */
#include <gtest/gtest.h>

#include <random>

#include "base/config/LevelGlobal.h"
#include "base/config/LevelGoalType.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/PiecesSpecial.h"
#include "harness/Board.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {

// A cell in words: "E×5, 2 boxes, moss 1".
std::string describe(const LevelCell& cell) {
    using enum LevelCell::Ground;
    // The parts come in a fixed order: belt, ground, piece, then the extras, with resting values
    // left out. The expected texts of the table depend on this order and on the spaces.
    const auto& piece = cell.piece;
    // A belt without a walker gets a dash, so "yzf" becomes "belt - ice ?".
    std::string text = cell.isConveyor ? Text::join("belt ", cell.walker ? cell.walker : '-', cell.hasIce ? " ice " : " ") : "";
    if (cell.ground == nothing) text += "hole";
    if (cell.ground == gap) text += "gap";
    if (cell.ground == exit) text += "exit";
    if (cell.ground == board && !cell.hasPiece) text += "free";
    if (cell.hasPiece) {
        // Indexed by the numbers of the kinds and colours, so the order has to match their enums.
        // Hat, rock and blocker have no space after them, hence "rock?" with the mark for a
        // missing letter.
        constexpr std::string_view KINDS[] = {"", "illusion ", "bomb ", "hat", "rock", "blocker"},
                                   COLORS[] = {"", "blue ", "green ", "pink "};
        text += Text::join(KINDS[int(piece.kind)], COLORS[int(piece.color)], piece.letter ? piece.letter : '?');
    }
    if (piece.aSpecialDirection.size()) text += Text::join(" lines ", piece.aSpecialDirection.size());
    if (piece.multiplier > 1) text += Text::join(" x", piece.multiplier);
    if (piece.illusion) text += Text::join(" grade ", piece.illusion);
    if (piece.isTicking) text += Text::join(" shows ", piece.timerBomb);
    if (piece.boxLayers) text += Text::join(" box ", piece.boxLayers);
    if (piece.isFireworks) text += " rocket";
    if (piece.mossLayers) text += Text::join(" cover ", piece.mossLayers);
    if (cell.hasMoss) text += " moss";
    if (cell.portal) text += Text::join(cell.isEntrance ? " out of " : " into ", cell.portal);
    return text;
}

}

TEST(LevelFile, SpellsCells) {
    struct {
        // A bar joins the parts of a code: "m|b|t" is an illusion in a box under moss. A bomb
        // shows one less than its code says, 9 for "n10".
        const char *code, *meaning;
    } const cases[] = {
        {"0", "?"},
        {"7", "? x7"},
        {"Q", "Q"},
        {"A5", "A x5"},
        {"x", "hole"},
        {"^", "gap"},
        {"v", "exit"},
        {"z", "free"},
        {"r|w", "free moss"},
        {"c", "? box 2"},
        {"f", "? box 1 rocket"},
        {"bb", "rock?"},
        {"k", "illusion ? grade 3"},
        {"q2", "? cover 3 moss"},
        {"s34", "pink ? lines 1"},
        {"s35", "pink ? lines 4"},
        {"n10", "bomb ? shows 9"},
        {"m|n6", "bomb ? grade 1 shows 5"},
        {"va", "hat?"},
        {"r|ç", "blocker? moss"},
        {"v1a", "? out of 1"},
        {"m|v3b", "illusion ? grade 1 into 3"},
        {"v1a|b", "? box 1 out of 1"},
        {"A5|c", "A x5 box 2"},
        {"9|d", "? x9 box 3"},
        {"5|m", "illusion ? x5 grade 1"},
        {"m|b|t", "illusion ? grade 1 box 1 cover 1 moss"},
        {"q|s2", "green ? cover 2 moss"},
        {"yr", "belt r ?"},
        {"yzf", "belt - ice ?"},
        {"yl|n9", "belt l bomb ? shows 8"},
        {"yzk", "belt - ?"},
    };
    for (const auto& [code, meaning] : cases) {
        const auto cell = LevelCell::read(code);
        ASSERT_TRUE(cell) << code;
        EXPECT_EQ(describe(*cell), meaning) << code;
    }
    // Refused are, among others, empty parts as in "b|", parts that exclude each other as in
    // "t|x", a bomb of 0, and the lone first byte of a two-byte UTF-8 letter.
    for (const char* code :
         {"", "?", "12", "AB", "t|w", "t|x", "r|v", "n0", "nx", "v1", "vb1", "s3", "b|", "|", "yq", "y", "yr|yr", "yr|", "\xC3"}) {
        EXPECT_FALSE(LevelCell::read(code)) << code;
    }
}

TEST(LevelFile, IsForgivenWhatHandsDo) {
    // The file has only an English layout, which has to serve for Spanish too.
    LanguageData::LANGUAGE = "es";
    // Lenient because of the comma before the last bracket. Numbers also come as text here, such
    // as "12", and cells as numbers, such as 0 and 5.
    const auto file = Json::read(R"({
        "id": "7", "number": "7", "description": "Combine 18 letras", "challenge_type": "plays", "challenge_value": "12",
        "goals": [{"type": "chars", "amount": "21"}], "stars_points": [9000, 2000, 5250],
        "layout_en": [["x", "x", 0], [5, "v", "x", "r"], ["x", "m", "x"], ["t", "yd", "x"], ["o", "o", "o"], ["B"],]})",
                                 Json::Strictness::lenient);
    LevelModel level;
    level.id = "7";
    ASSERT_TRUE(level.deserializeDetails("7", file));
    EXPECT_EQ(level.challengeCurrentValue, 12);
    // The first star's 9000 drops to what the goal's 21 letters bring at 250 points each, 5250;
    // the other two stay as written.
    EXPECT_EQ(level.vStarPoints, (std::vector{21 * 250, 2000, 5250}));
    // With three columns, the r in fourth place of the second row falls away. The row of o's ends
    // the layout, so the B after it isn't read.
    EXPECT_EQ(level.col, 3);
    EXPECT_EQ(level.row, 4);
    std::string codes;
    for (int y = 0; y < level.row; y++) {
        for (int x = 0; x < level.col; x++) codes += level.getCell({x, y}).code;
    }
    // Row by row this is "^^0", "5vx", "^mx" and "t0x". The x at the top left has the 5 below it
    // and becomes a gap, while those in the last column have nothing live below and stay. The belt
    // "yd" leaves a 0 as its code and is counted in vWalker.
    EXPECT_EQ(codes, "^^05vx^mxt0x") << "holes above live cells are gaps";
    EXPECT_EQ(level.vWalker.size(), 1);
    EXPECT_EQ(level.vObstacleModel.size(), 3) << "the moss beyond the board doesn't count";

    ASSERT_TRUE(level.deserializeDetails("7", file));
    EXPECT_EQ(level.vWalker.size(), 1) << "read again, not added";
    EXPECT_EQ(LevelDesign::read("7", levelFile("0 0\no 0")).row, 2) << "only a whole row of them ends the layout";
}

TEST(LevelFile, MayAskForWhatMakesLittleSense) {
    // The board has two columns, so a machine in column 3 is dropped.
    EXPECT_TRUE(Board("A B", {{"machine", Value::List{Value::Object{{"type", "bomb"}, {"col", 3}}}}}).level->levelMachine.empty());
    // An empty list of goals is accepted and counts as achieved at once, whereas a null in its
    // place is refused in the next test.
    EXPECT_TRUE(Board("A B", {{"goals", Value::List{}}}).level->goalsAchieved());
    EXPECT_EQ(Board("A B", {{"challenge_value", 0}}).level->challengeValue, 0);
    // Returns a copy of the goal, since the Board is gone at the end of the statement.
    const auto goal = [](const Value::Object& goal) { return Board("A B", {{"goals", Value::List{goal}}}).level->vGoals.front(); };
    EXPECT_EQ(goal({{"type", LevelGoalType::PINK_SPECIAL}, {"amount", 2}}).amount, 2);
    EXPECT_EQ(goal({{"type", "chars"}, {"amount", 2}, {"char", "a"}}).letter, 'A');
}

TEST(LevelFile, IsRefusedWithTheReason) {
    const auto goal = [](const char* type, int amount) { return Value::List{Value::Object{{"type", type}, {"amount", amount}}}; };
    struct {
        // Amounts are held against what the board can give. In "r r|bb" the moss under the rock
        // doesn't count, and in "b|m f|m" the illusion in the rocket box doesn't. For holes a hat
        // isn't enough: "va 0" has no exit, and in "va v" no cell lies above the exit.
        const char* rows;
        Value::Object changes;
        const char* reason;
    } const cases[] = {
        {"0 0 0\n0 0\n0 0 0", {}, "row 2, column 3: the row ends here, the last one has 3 cells"},
        {"0 0\n0 huh", {}, "row 2, column 2: \"huh\" is no cell"},
        {"0 0 0 0 0 0 0 0 0 0", {}, "the board has 10 columns and 1 rows"},
        {"", {}, "the layout is empty"},
        {"0 0", {{"layout", nullptr}}, "there is no layout"},
        {"0 0", {{"goals", nullptr}}, "there is no goal"},
        {"0 0", {{"goals", goal("gold", 3)}}, "there is no goal \"gold\""},
        {"0 0", {{"goals", goal("chars", 0)}}, "a goal asks for 0 \"chars\""},
        {"b b", {{"goals", goal("boxes", 3)}}, "a goal asks for 3 \"boxes\", the board has 2"},
        {"r t", {{"goals", goal("remove", 3)}}, "a goal asks for 3 \"remove\", the board has 2"},
        {"r r|bb", {{"goals", goal("remove", 2)}}, "a goal asks for 2 \"remove\", the board has 1"},
        {"b|m f|m", {{"goals", goal("mutator", 2)}}, "a goal asks for 2 \"mutator\", the board has 1"},
        {"va 0", {{"goals", goal("holes", 1)}}, "a goal asks for 1 \"holes\", the board has 0"},
        {"va v", {{"goals", goal("holes", 1)}}, "a goal asks for 1 \"holes\", the board has 0"},
        {"0 0",
         {{"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 1}, {"char", "é"}}}}},
         "a goal asks for a letter that no tile has"},
        {"0 0",
         {{"machine", Value::List{Value::Object{{"type", "letter_specific_7"}, {"col", 1}}}}},
         "the machine \"letter_specific_7\" names no letter"},
        {"0 0", {{"stars_points", Value::List{1, 2}}}, "there are no points for three stars"},
        {"0 0", {{"challenge_value", "many"}}, "there is nothing to play with"},
    };
    LevelModel level;
    // A good file comes first, so that there is a record which the refused ones could spoil.
    ASSERT_TRUE(level.deserializeDetails("30", levelFile("A B C")));
    std::string line;
    // Keeps only the latest line, so the reason has to be the last thing that a refused read
    // traces.
    traceListener = [&](const std::string& text) { line = text; };
    for (const auto& [rows, changes, reason] : cases) {
        EXPECT_FALSE(level.deserializeDetails("30", levelFile(rows, changes)));
        EXPECT_EQ(line, Text::join("[LEVEL] 30: ", reason));
    }
    // The listener refers to the local line and must not outlive it.
    traceListener = nullptr;
    EXPECT_EQ(level.getCell({2, 0}).code, "C") << "the record stays as it was";
}

TEST(LevelFile, AsksForMoreOnHighLevels) {
    struct {
        // With 1100 the goal stays alone, with 1101 "chars 40" joins it. With 1402 the second goal
        // comes from the board, 2 boxes or the 7 illusions of four j and three k; if the goal is
        // the illusions themselves, 5 words join instead. At 148 blue_special turns into "chars
        // 4", at 600 it is kept.
        int number;
        const char *goal, *rows;
        const char* goals;
        // The row with "remove" is the one with 12 moves, and its rain brings boxes where the
        // other two bring bombs.
        int moves, rainAmount;
        const char* rain;
    } const cases[] = {
        {1100, "holes", "b b 0\n0 0 v", "holes 1", 10, 0, ""},
        {1101, "boxes", "b b 0\n0 0 v", "boxes 1, chars 40", 10, 0, ""},
        {1101, "boxes", "b b m|b", "boxes 1, chars 40", 10, 0, ""},
        {1402, "holes", "b b 0\n0 0 v", "holes 1, boxes 2", 10, 1, "4 n4 n5"},
        {1402, "remove", "r j j j j\nk k k 0 0", "remove 1, mutator 7", 12, 2, "2 b"},
        {1402, "mutator", "j j j j", "mutator 1, words 5", 10, 2, "3 n4 n5"},
        {1410, "chars", "b b", "chars 1", 10, 0, ""},
        {148, "blue_special", "0 0", "chars 4", 10, 0, ""},
        {600, "blue_special", "0 0", "blue_special 1", 10, 0, ""},
    };
    for (const auto& row : cases) {
        const std::string id = std::to_string(row.number);
        LevelModel level;
        ASSERT_TRUE(level.deserializeDetails(
            id, levelFile(row.rows, {{"number", id}, {"goals", Value::List{Value::Object{{"type", row.goal}, {"amount", 1}}}}})));
        // Spells the rain as its turn and kinds, "4 n4 n5"; a turn of 0 is left out, so no rain
        // gives an empty text.
        std::string goals, rain = level.rainTurn ? std::to_string(level.rainTurn) : "";
        for (const auto& goal : level.vGoals) goals += Text::join(goals.empty() ? "" : ", ", goal.type, " ", goal.amount);
        for (const auto& kind : level.rainType) rain += " " + kind;
        EXPECT_EQ(goals, row.goals) << id;
        EXPECT_EQ(level.challengeValue, row.moves) << id;
        EXPECT_EQ(level.rainAmount, row.rainAmount) << id;
        EXPECT_EQ(rain, row.rain) << id;
    }

    // With two goals in the file, 1402 adds no third.
    const Value::List two{Value::Object{{"type", "chars"}, {"amount", 9}}, Value::Object{{"type", "words"}, {"amount", 2}}};
    const auto design = LevelDesign::read("1402", levelFile("0 0", {{"number", 1402}, {"goals", two}, {"word_size", 4}}));
    EXPECT_EQ(design.vGoals.size(), 2);
    EXPECT_EQ(design.wordSize, 4) << "the file's own goal of words stays as it is";
}

// Whatever is damaged in a file: it is refused, or there is a board on which tiles fall.
TEST(LevelFile, MayBeDamagedAnywhere) {
    // Mixes portals, belts, bombs, boxes, moss, a hat and an exit with a machine and rain, so that
    // damage can strike many parts of the reader.
    const auto whole = Json::write(
        levelFile("x  0   v1a  f   yr   0 \n"
                  "0  t|b A5|c m   yd|m q3\n"
                  "r  bb  n5   s35 yzf  ç \n"
                  "va r|w v1b  s2  yl   0 \n"
                  "v  0   0    e   0    x ",
                  {{"machine", Value::List{Value::Object{{"type", "bomb"}, {"col", 2}, {"level", 5}, {"multiplier", 1}, {"chance", 20}}}},
                   {"rain_type", Value::List{"b", "n4"}},
                   {"rain_turn", 3}}));
    Random dice;
    // A fixed seed, so a failure comes back in the same round.
    dice.seed(7);
    int accepted = 0;
    for (int i = 0; i < 10000; i++) {
        try {
            // Reading, building and playing share one try: a std::runtime_error from any of them
            // counts as a refusal, while another exception fails the test.
            Board board(Json::read(damage(whole, dice), Json::Strictness::lenient));
            // The pieces of the whole board go in as one word, so coloured tiles blast wherever
            // the damage left them.
            PiecesSpecial::checkSpecial(board.pieces->vPieces(), *board.pieces);
            for (int x = 0; x < board.level->col; x++) {
                // Taking out the last row gives the tiles above room to fall. A cell may hold no
                // piece, hence the check.
                if (auto* const piece = board.at(x, board.level->row - 1)) board.pieces->splice(*piece);
            }
            board.fall("AB");
            accepted++;
        } catch (const std::runtime_error&) {}
    }
    // Without this the test would also pass if each damaged file were refused.
    EXPECT_GT(accepted, 500);
}

TEST(Level, IsWonAndLost) {
    UserDataController::getInstance().model.maxLevel = 30;
    Board board("A B");
    auto& level = *board.level;
    EXPECT_EQ(level.getSectionID(), 3);
    level.addProgressToGoalByType(LevelGoalType::CHARS, 10, 'A');
    EXPECT_TRUE(level.isGameOver());
    EXPECT_EQ(level.getGoalProgressString(), "|10/10|");
    // The goal still stands at 10 of 10, but a versus game doesn't end by it.
    LevelGlobal::isVersus = true;
    EXPECT_FALSE(level.goalsAchieved()) << "against a friend only the moves end it";
    // Moves stop at 0 instead of going below, and running out of them ends the versus game.
    level.setChallengeCurrentValue(-2);
    EXPECT_EQ(level.challengeCurrentValue, 0);
    EXPECT_TRUE(level.isGameOver());
}
