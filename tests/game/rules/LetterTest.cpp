/*
 * Checks which letters getPieceValues() hands out for new tiles, given a board or nullptr and a
 * count. Without words to draw on it keeps a share of vowels; otherwise it takes the letters from
 * the words of the level or of the day. The result hangs on shared state such as the language
 * weights, the number and losts of the current level and the daily flag, so these are set before
 * the calls.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGlobal.h"
#include "base/player/UserDataController.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/word/WordsController.h"
#include "harness/Board.h"
#include "meta/mode/word/WordDayController.h"

namespace {
int vowels(const std::string& letters) { return int(std::count_if(letters.begin(), letters.end(), PieceCharUtil::isVogal)); }
}

TEST(Letters, KeepTheShareOfVowels) {
    LevelPieceUtil::setWeight("en");
    struct {
        const char *what, *rows;
        // About a third of the letters, old and new, are to be vowels. In the second case 30
        // letters and 5 new ones make 35, which calls for 12; the board has 8, so 4 come. The last
        // case calls for 5 of 15, but only 3 tiles are new.
        int count, vowels;
    } const cases[] = {
        {"on an empty board", "z z", 9, 3},
        {"four more are needed", "A E I O U A E I B\nB B B B B B B B B\nB B B B B B B B B\nB B B x x x x x x", 5, 4},
        {"boxes, hats and rocks don't count", "A b va bb\nb b b v", 5, 1},
        {"there are enough", "A E I O", 5, 0},
        {"there are none", "B C D F\nB C D F\nB C D F", 3, 3},
    };
    for (const auto& row : cases) {
        Board board(row.rows);
        const auto letters = LevelPieceUtil::getPieceValues(board.pieces.get(), row.count);
        EXPECT_EQ(letters.size(), row.count);
        EXPECT_EQ(vowels(letters), row.vowels) << row.what;
    }
}

TEST(Letters, ComeAsWholeWords) {
    auto& controller = LevelController::getInstance();
    auto& words = WordsController::getInstance().model.dVWords;
    controller.currentLevelID = "30";
    const auto level = controller.model.alocateLevelModelByID("30");
    level->number = 30;
    UserDataController::getInstance().model.maxLevel = 100;
    LevelPieceUtil::setWeight("pt");

    EXPECT_EQ(LevelPieceUtil::getPieceValues(nullptr, 49).size(), 49) << "also without any words";
    EXPECT_TRUE(words.empty()) << "or nobody would ever fill them";
    words['A'] = {"ABRIR"};
    words['K'] = {"KIOSK"};
    level->losts = 4;
    EXPECT_EQ(LevelPieceUtil::getPieceValues(nullptr, 12).substr(0, 10), "ABRIRABRIR") << "in a row for whoever is stuck";
    words['A'] = {"AWAKE"};
    // Under the Portuguese weights AWAKE loses its W and K, which leaves AAE.
    EXPECT_EQ(LevelPieceUtil::getPieceValues(nullptr, 10).substr(0, 6), "AAEAAE") << "without letters that the language doesn't know";

    level->losts = 0;
    words['A'] = {"ABCDE"};
    const auto mixed = LevelPieceUtil::getPieceValues(nullptr, 50);
    // 50 letters are ten times ABCDE, hence ten D, but two copies of the word never stand in a
    // row.
    EXPECT_EQ(std::count(mixed.begin(), mixed.end(), 'D'), 10);
    EXPECT_EQ(mixed.find("ABCDEABCDE"), mixed.npos);
    level->number = 1;
    const auto first = LevelPieceUtil::getPieceValues(nullptr, 50);
    // Letters from ABCDE would bring 20 vowels, so 25 shows that the word wasn't used.
    EXPECT_EQ(vowels(first), 25) << "the first level has none";
}

TEST(Letters, BelongToTheWordsOfTheDay) {
    LevelGlobal::isDailyChallenge = true;
    auto& day = WordDayController::getInstance();
    EXPECT_EQ(LevelPieceUtil::getPieceValues(nullptr, 9).size(), 9) << "before they are there";
    day.setData(Value::Object{{"words", Value::List{"AMOR", "ANDA", "MOLA"}}});
    day.model->addWord("AMOR");
    // AMOR is found already, so the letters come from ANDA and MOLA, and no R is among them.
    EXPECT_EQ(LevelPieceUtil::getPieceValues(nullptr, 99).find_first_not_of("ANDMOL"), std::string::npos);
}
