/*
 * Tests the banner that names the goals when a level starts: how long it keeps the map screen
 * disabled, and the sentence it makes of the goals. Two small helpers build the level and its
 * goals, so no level file is read.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGlobal.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "game/level/display/LevelGoal.h"
#include "game/level/display/LevelGoalUtil.h"
#include "harness/Board.h"
#include "harness/Screen.h"
#include "meta/map/MobileMapScreen.h"

namespace {

LevelModel& levelOf(int number, const std::vector<LevelGoalModel>& goals, int wordSize = 0) {
    // One model serves all calls and is overwritten by each, so a result is valid only until the
    // next call. Being static, it also outlives the banner that refers to it.
    static const auto level = std::make_shared<LevelModel>();
    level->number = number;
    level->vGoals = goals;
    level->wordSize = wordSize;
    return *level;
}

LevelGoalModel goal(const char* type, int amount, char letter = 0) {
    LevelGoalModel made;
    made.type = type;
    made.amount = amount;
    made.letter = letter;
    return made;
}

}

// The play begins when it has gone: by itself after 3.55 s, or half a second after a tap, once it has dropped in.
TEST(Banner, GivesTheBoardFree) {
    screenOf(1080, 1920);
    // The tap at 9 never comes, as the loop ends at 5. At 0.5 the banner hasn't dropped in yet and
    // the tap is ignored; at 1.5 it counts, and the board is free at 1.5 + 0.5 = 2.
    constexpr struct { double tap, free; } CASES[] = {{9, 3.55}, {0.5, 3.55}, {1.5, 2}, {3, 3.55}};
    for (const auto& [tapAt, freeAt] : CASES) {
        make<LevelGoal>(levelOf(57, {goal("boxes", 3)}));
        double time = 0;
        // The loop can only run if making the banner has cleared isEnable, which the case before
        // left set.
        for (; !MobileMapScreen::isEnable && time < 5; time += 0.05) {
            // The time is a sum of many steps of 0.05 and seldom exact, hence the comparison
            // within 0.01.
            if (std::abs(time - tapAt) < 0.01) {
                for (const auto phase : {Touch::began, Touch::ended}) Stage::get().touch(phase, 0, {1, 1});
            }
            Steps::advance(0.05);
        }
        EXPECT_NEAR(time, freeAt, 0.11) << "tapped after " << tapAt;
        EXPECT_TRUE(Stage::get().classic->children().empty());
    }
}

TEST(Banner, SaysWhatToDo) {
    LanguageData::LANGUAGE = "pt";
    LanguageController::setData();
    const auto text = [](int number, const std::vector<LevelGoalModel>& goals, int wordSize = 0) {
        return LevelGoalUtil::getTextByGoalType(levelOf(number, goals, wordSize));
    };
    EXPECT_EQ(text(20, {goal("points", 12000)}), "Faça mais pontos que a coruja");
    EXPECT_EQ(text(21, {goal("holes", 1)}), "Colete a cartola");
    EXPECT_EQ(text(21, {goal("holes", 2)}), "Colete 2 cartolas");
    EXPECT_EQ(text(21, {goal("words", 1)}, 5), "Encontre 1 palavras de 5 letras ou mais");
    EXPECT_EQ(text(21, {goal("chars", 12, 'A')}), "Jogue 12 peças A");
    EXPECT_EQ(text(21, {goal("remove", 12), goal("boxes", 4)}), "Remova todas as peças com musgo e elimine as caixas");
    // The language changes here without the texts being loaded again: the sentences stay
    // Portuguese, and only the joining word follows the new language. The second goal starts in
    // lower case.
    LanguageData::LANGUAGE = "de";
    EXPECT_EQ(text(21, {goal("vogal", 5), goal("words", 1)}), "Combine 5 vogais und encontre uma palavra");
}
