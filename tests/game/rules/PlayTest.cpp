/*
 * Searches boards for words and plays whole levels with them. WordSearch walks over the pieces of
 * a Board and hands each word it finds to a callback as a way of tiles. The first test compares
 * those words with the expected ones; the second plays one word after another until the level is
 * over.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/config/LevelGoalType.h"
#include "base/player/UserDataController.h"
#include "harness/Board.h"
#include "harness/WordSearch.h"

TEST(Play, FindsEveryWordThatCanBeDrawn) {
    const WordSearch dictionary({"TEA", "EAT", "TEAS", "SEAT", "ATE", "TEE"});
    Board board(
        "T E x\n"
        "x A b\n"
        "S|r T|b E|q3");
    std::multiset<std::string> words;
    // A multiset counts each way by itself. Could the boxed T and the mossy E be used, EAT, TEA
    // and ATE would each turn up twice. TEE would need the one free E two times, and S doesn't
    // touch E for SEAT.
    dictionary.search(*board.pieces, [&](WordSearch::Way word) { words.insert(WordSearch::spell(word)); });
    EXPECT_EQ(words, (std::multiset<std::string>{"ATE", "EAT", "TEA", "TEAS"})) << "not through boxes and thick moss";
}

TEST(Play, GoesOnUntilTheLevelIsWonOrLost) {
    UserDataController::getInstance().model.maxLevel = 30;
    const WordSearch dictionary({"TEA", "EAT", "ATE", "ATTEST"});
    for (const bool isEasy : {true, false}) {
        Board board(
            "T E A T\n"
            "b E A b\n"
            "T E A T",
            {{"challenge_value", 6},
             {"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", isEasy ? 12 : 100}},
                                   Value::Object{{"type", "boxes"}, {"amount", 2}}}}});
        while (!board.level->isGameOver()) {
            std::vector<Ref<PieceView>> word;
            dictionary.search(*board.pieces, [&](WordSearch::Way way) {
                // Clearing at each find leaves the last word found. References are kept because
                // the pieces are used after the search has returned.
                word.clear();
                for (auto* const piece : way) word.push_back(refTo(piece));
            });
            // Without a word there would be nothing to play and the loop might never end, so the
            // test stops here.
            ASSERT_FALSE(word.empty());
            board.play(word);
            board.fall("TEA");
            EXPECT_EQ(board.pieces->vPieces().size(), 12);
        }
        EXPECT_EQ(board.level->goalsAchieved(), isEasy) << board.level->getGoalProgressString();
        EXPECT_EQ(board.level->challengeCurrentValue > 0, isEasy);
    }
}
