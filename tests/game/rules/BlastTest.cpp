/*
 * Builds small boards from text, lets a word act on them and compares the board's text and points
 * with what is expected. checkSpecial() sets off the blasts of coloured tiles, checkBoxes() cracks
 * what lies beside a word, and getPoints() tells the worth of a word in advance. What a blast does
 * depends on maxLevel in the shared player model, so the tests of blasts set it first. In the
 * texts a dot is a cell without a tile, and Z a tile that shows no letter.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGoalType.h"
#include "base/player/UserDataController.h"
#include "game/level/rules/PieceScoreUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "harness/Board.h"
#include "runtime/core/Text.h"

using Color = PieceModel::Color;

TEST(Blast, ReachesAsFarAsItsColour) {
    auto& player = UserDataController::getInstance().model;
    struct {
        const char* what;
        int maxLevel;
        const char *code, *rows, *left;
        // A plain tile pays 250, so the four neighbours that blue takes give 1000. Pink in all
        // directions takes 11 tiles of the 4 by 4 board, which makes 2750. A box that loses a
        // layer pays 500 whether it opens or not, while a tile under moss pays nothing.
        int points;
    } const cases[] = {
        {"blue", 30, "s1", "A B C\nD W F\nG H I", "A.C\n.W.\nG.I\n", 1000},
        {"blue in a corner", 30, "s1", "W B\nC D", "W.\n.D\n", 500},
        {"green", 30, "s2", "A B C J\nD W F K\nG H I L", "...J\n.W.K\n...L\n", 2000},
        {"pink along its row", 721, "s31", "A B C\nD W F\nG H I", "ABC\n.W.\nGHI\n", 500},
        {"pink in all directions", 721, "s35", "A B C D\nE F W G\nH I J K\nL M N O", "A...\n..W.\nH...\n.M.O\n", 2750},
        {"a colour that isn't open yet", 720, "s31", "A B C\nD W F\nG H I", "ABC\nDWF\nGHI\n", 0},
        {"row and column at the very end", 9999, "s1", "A B C\nD W F\nG H I", "A.C\n.W.\nG.I\n", 1000},
        {"sets off another one at once", 30, "s1", "A B C\nD W F|s1\nG H I", "A..\n.W.\nG..\n", 1500},
        {"hats and rocks stay", 30, "s1", "A va C\nD W bb\nG H I", "AZC\n.WZ\nG.I\n", 500},
        {"boxes lose a layer each", 30, "s2", "B|b C|c D\nd W f\n0 0 0", "BC.\nZWZ\n...\n", 4 * 500 + 4 * 250},
        {"moss loses a layer, its tile stays", 30, "s1", "A B|t C\nD|q W F\nG H I", "ABC\nDW.\nG.I\n", 500},
        {"illusions wear down", 30, "s1", "A j C\nk W m\nG H I", "AZC\nZW.\nG.I\n", 750},
        {"moss on the ground goes", 30, "s1", "A B|r C\nD W F\nG H I", "A.C\n.W.\nG.I\n", 1250},
    };
    for (const auto& row : cases) {
        player.maxLevel = row.maxLevel;
        std::string rows = row.rows;
        // Gives the blast code to the W, which each row must therefore contain: without one,
        // find() yields npos and replace() throws.
        Board board(rows.replace(rows.find('W'), 1, Text::join("W|", row.code)).c_str());
        // True also for the colour that isn't open yet, so the result doesn't tell whether tiles
        // went.
        EXPECT_TRUE(PiecesSpecial::checkSpecial(board.word("W"), *board.pieces));
        EXPECT_EQ(board.text(), row.left) << row.what;
        EXPECT_EQ(board.level->currentPoints, row.points) << row.what;
    }
}

TEST(Blast, SparesTheWordAlsoWhenItGoesOn) {
    UserDataController::getInstance().model.maxLevel = 30;
    Board board(
        "A     B|s1 C\n"
        "D|s1  E    F");
    // D reaches A and E, both in the word, so nothing goes.
    EXPECT_TRUE(PiecesSpecial::checkSpecial(board.word("DEA"), *board.pieces));
    EXPECT_EQ(board.text(), "ABC\nDEF\n");
    EXPECT_TRUE(PiecesSpecial::checkSpecial(board.word("CBA"), *board.pieces)) << "B takes E, D isn't reached";
    EXPECT_EQ(board.text(), "ABC\nD.F\n");
}

TEST(Blast, LeavesTheTileThatAWordHasEarned) {
    struct {
        int maxLevel, length;
        Color color;
    } const cases[] = {
        {1, 4, Color::none},  {2, 3, Color::none},    {2, 4, Color::blue},    {3, 5, Color::blue},   {4, 5, Color::green},
        {4, 7, Color::green}, {720, 6, Color::green}, {721, 5, Color::green}, {721, 6, Color::pink}, {721, 9, Color::pink},
    };
    // Length and level decide together. Five letters earn blue at level 3 and green at 4; six earn
    // green at 720 and pink at 721.
    for (const auto& [maxLevel, length, color] : cases) {
        UserDataController::getInstance().model.maxLevel = maxLevel;
        EXPECT_EQ(PiecesSpecial::getFrame(length), color) << length << " letters at " << maxLevel;
    }
    using enum BlastLine;
    // Six letters give one line, the one on which the two cells lie. Seven give two that cross,
    // straight or slanted like the step between the cells, and eight give four.
    EXPECT_EQ(PiecesSpecial::getDirections(6, {2, 2}, {1, 1}), std::vector{d1});
    EXPECT_EQ(PiecesSpecial::getDirections(6, {2, 2}, {3, 1}), std::vector{d2});
    EXPECT_EQ(PiecesSpecial::getDirections(7, {2, 2}, {2, 1}), (std::vector{h, v}));
    EXPECT_EQ(PiecesSpecial::getDirections(7, {2, 2}, {1, 1}), (std::vector{d1, d2}));
    EXPECT_EQ(PiecesSpecial::getDirections(8, {2, 2}, {1, 2}).size(), 4);
}

TEST(Word, CracksTheBoxesBesideIt) {
    Board board(
        "b A c\n"
        "b B c\n"
        "ç C bb",
        {{"goals", Value::List{Value::Object{{"type", "boxes"}, {"amount", 4}}}}});
    // The four boxes and the ç pay 500 each, the rock nothing. Only the two b had a single layer,
    // so the goal counts 2 of 4; a c still has one of its two.
    PiecesSpecial::checkBoxes(board.word("ABC"), *board.pieces);
    EXPECT_EQ(board.level->currentPoints, 5 * 500);
    EXPECT_EQ(board.level->getGoalProgressString(), "|2/4|");
    EXPECT_EQ(board.at(2, 0)->boxLayers, 1);
    EXPECT_TRUE(board.at(0, 0)->isLetter() && board.at(0, 0)->hasEvent) << "a letter to play with";

    Board corner("A B\nC d");
    // The d lies below B and beside C, so one call takes two of its three layers.
    PiecesSpecial::checkBoxes(corner.word("BC"), *corner.pieces);
    EXPECT_EQ(corner.at(1, 1)->boxLayers, 1) << "once for each tile beside it";
}

TEST(Word, IsWorthWhatIsAnnounced) {
    UserDataController::getInstance().model.maxLevel = 30;
    struct {
        const char *what, *rows;
        // Three plain letters make 750. An m pays 500 and a j nothing, hence 1000 and 500. In the
        // last row B takes D, and D takes E and the tiles on both sides: four more, so 750 + 1000.
        int points;
    } const cases[] = {
        {"plain", "A B C", 750},
        {"three times", "A3 B C", 1250},
        {"bomb", "A B C|n5", 1500},
        {"illusion", "A B C|m", 1000},
        {"super illusion", "A B C|j", 500},
        {"moss on the ground", "A B C|r", 1000},
        {"under moss", "A B C|t", 500},
        {"a box beside two of them counts once", "A B C\nx b b", 1750},
        {"a blast reaches further", "A B|s1 C\n0 D 0\nx E x", 1000},
        {"and further, from one to the next", "A B|s1 C\n0 D|s1 0\nx E x", 1750},
    };
    for (const auto& [what, rows, points] : cases) {
        Board board(rows);
        const auto word = board.word("ABC");
        for (const auto& piece : word) piece->select();
        for (const auto& piece : word) piece->gold();
        EXPECT_EQ(PieceScoreUtil::getPoints(word, *board.pieces), points) << what;
        for (const auto& piece : word) piece->ungold();
        // Looks at the whole board, because a blast also reaches tiles outside the word, and a
        // mark left on one of them would outlive the count.
        for (const auto& piece : board.pieces->vPieces()) EXPECT_FALSE(piece->hasToExplode) << what;
    }
}
