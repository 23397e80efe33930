/*
 * Checks which way tiles fall and how a board fills up. getPieceTrajectory() works out the way of
 * a single tile and leaves the board alone, while fall() moves the tiles and adds new ones with
 * the given letters.
 */
#include <gtest/gtest.h>

#include "game/level/rules/PieceTrajectoryHelper.h"
#include "game/level/rules/PieceUtil.h"
#include "harness/Board.h"
#include "runtime/core/Text.h"

TEST(Falling, TakesTheWayOfEachTile) {
    struct {
        // The path names the end of each stretch, not the cells between: in "0,2 1,4" the tile
        // drops beside the box, then slips under it and down to the last row, and (1,3) isn't
        // listed.
        const char *what, *rows, *path;
    } const cases[] = {
        {"straight down in one stretch", "A\nz\nz\nz", "0,3"},
        {"not at all in the last row", "A z", ""},
        {"through a gap onto the first free cell", "A\n^\nx\nz", "0,3"},
        {"not through a gap onto a tile", "A\nx\nB\nz", ""},
        {"under a box beside it, though its own column is free", "A b\nz z\nz z", "1,2"},
        {"to the right, when there are boxes on both sides", "b A b\nz B z", "2,1"},
        {"under a box before a column closed by a rock", "b A bb\nz B z", "0,1"},
        {"down, aside, and down again", "A 0\nz 0\nz b\nz z\nz z", "0,2 1,4"},
        {"under moss too", "A t\nB z", "1,1"},
        {"not onto an exit", "A\nv", ""},
    };
    for (const auto& [what, rows, expected] : cases) {
        Board board(rows);
        const auto tile = board.word("A").front();
        std::string path;
        for (const auto cell : PieceTrajectoryHelper::getPieceTrajectory(*tile))
            path += Text::join(path.empty() ? "" : " ", cell.x, ",", cell.y);
        EXPECT_EQ(path, expected) << what;
        EXPECT_EQ(board.pieces->at(tile->grid()), tile.get());
    }
    Board board("va b\nz z");
    // A letter would slip under the box here.
    EXPECT_EQ(PieceTrajectoryHelper::getPieceTrajectory(*board.at(0, 0)), (std::vector<Cell>{{0, 1}})) << "hats fall straight";
}

TEST(Falling, FillsTheBoard) {
    struct {
        const char *what, *rows, *text;
    } const cases[] = {
        {"from above", "A B\nz C\nz z", "ON\nNB\nAC\n"},
        {"under boxes, from both sides", "z C|b z\nz z z\nz z z", "OCO\nNON\nNNO\n"},
        {"below holes", "x z\nx x\nz z", ".N\n..\nNO\n"},
        {"not out of portals", "v1a z\nz z", ".O\nZN\n"},
    };
    for (const auto& [what, rows, text] : cases) {
        Board board(rows);
        // New tiles take N and O in turn. In the first case the left column gets N, then O above
        // it, and the right one the next N.
        board.fall("NO");
        EXPECT_EQ(board.text(), text) << what;
    }
}
