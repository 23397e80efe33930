/*
 * A special tile played in a word takes the four tiles beside it and leaves itself and the
 * corners.
 */
#include <gtest/gtest.h>

#include "data/UserDataController.h"
#include "game/level/rules/PiecesSpecial.h"
#include "tests/rules/Board.h"

TEST(Blast, TakesTheNeighboursOfABlueTile) {
    UserDataController::getInstance().model.maxLevel = 30;
    Board board(
        "A B C\n"
        "D E|s1 F\n"
        "G H I");
    EXPECT_TRUE(PiecesSpecial::checkSpecial(board.word("AE"), *board.pieces));
    EXPECT_EQ(board.text(), "A.C\n.E.\nG.I\n");
    // B, D, F and H are gone, at 250 points apiece: 1000.
    EXPECT_EQ(board.level->currentPoints, 4 * 250);
}
