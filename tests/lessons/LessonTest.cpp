/*
 * Plays the lessons as a player does, by touches on the stage, and compares the words that the
 * level has recorded with those each language should teach. For each language a game starts in a
 * new storage folder, and its levels are opened one after another. In a level the test waits until
 * the lesson shows a way, draws it, and repeats this until the lesson is over or leaves the board
 * free.
 */
#include <gtest/gtest.h>

#include "data/Screen.h"
#include "data/States.h"
#include "data/UserDataController.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/tutorial/TutorialController.h"
#include "language/LanguageData.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Game.h"

namespace {

// A reference to the controller's own field, so each call sees the present lesson, or null when
// there is none.
Ref<MobileTutorialLevel>& lesson() { return TutorialController::getInstance().level; }
const std::vector<std::string>& words() { return LevelController::getInstance().currLevelModel->usedWords; }

void draw(const std::vector<Point>& way) {
    // The way needs at least one point, and its first point may not come again, since a point
    // equal to it is sent as began.
    for (const auto& point : way) Stage::get().touch(point == way.front() ? Touch::began : Touch::moved, 0, point);
    Stage::get().touch(Touch::ended, 0, way.back());
    Steps::advance(0.1);
}

// Until the lesson wants something, or is over.
void waitForLesson() {
    // Gives up after 100 steps of 0.1; the way is then still empty, which the caller asserts
    // against.
    for (int i = 0; i < 100 && lesson() && lesson()->way.empty() && !lesson()->isBoardFree; i++) Steps::advance(0.1);
}

void open(int number) {
    auto& levels = LevelController::getInstance();
    if (levels.currLevelModel && levels.currLevelModel->number == number) return;  // the game begins with the first
    // The old level goes first, and the furthest level is set before the new one loads.
    levels.destroy();
    UserDataController::getInstance().model.setMaxLevel(number);
    levels.loadLevel(std::to_string(number));
    GameController::getInstance().initGame();
}

// In a game that has just been installed by somebody who speaks the language.
void playIn(const std::string& language, const std::function<void()>& play) {
    SCOPED_TRACE(language);
    const StorageFolder folder;
    // Set before the game starts, so that it finds this language on the device.
    Device::languages = {language};
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::GAME));
        play();
    });
}

}

TEST(Lessons, TeachTheirWordsInEveryLanguage) {
    using Words = std::vector<std::string>;
    const std::map<std::string, std::map<int, Words>> lessons = {
        {"de",
         {{1, {"ICH", "DAS", "EIN"}},
          {2, {"KIND", "UND"}},
          {4, {"JUNGE", "DER"}},
          {6, {"SEE"}},
          {10, {"TOR"}},
          {11, {"TAG"}},
          {21, {"RAD"}}}},
        {"en",
         {{1, {"SUN", "RED", "HOT"}},
          {2, {"TREE", "BYE"}},
          {4, {"WHITE", "TEA"}},
          {6, {"SEA"}},
          {10, {"OWL"}},
          {11, {"DAY"}},
          {21, {"SIT"}}}},
        {"es",
         {{1, {"MAR", "UNO", "MAL"}},
          {2, {"MONO", "ECO"}},
          {4, {"SIETE", "MES"}},
          {6, {"MAR"}},
          {10, {"SOL"}},
          {11, {"DIA"}},
          {21, {"PAZ"}}}},
        {"fr",
         {{1, {"DIX", "UNE", "LES"}},
          {2, {"ROBE", "FIE"}},
          {4, {"POMME", "LES"}},
          {6, {"MER"}},
          {10, {"SEL"}},
          {11, {"JEU"}},
          {21, {"BON"}}}},
        {"pt",
         {{1, {"LAR", "COR", "BOM"}},
          {2, {"RUZU", "MEU"}},
          {4, {"LETRA", "PAI"}},
          {6, {"MAR"}},
          {10, {"SOL"}},
          {11, {"DIA"}},
          {21, {"PAZ"}}}},
    };
    for (const auto& [language, levels] : lessons) {
        playIn(language, [&levels = levels] {
            for (const auto& [level, taught] : levels) {
                SCOPED_TRACE(level);
                open(level);
                for (waitForLesson(); lesson() && !lesson()->isBoardFree; waitForLesson()) {
                    ASSERT_FALSE(lesson()->way.empty());
                    const auto before = words().size();
                    draw(lesson()->way);
                    // A way must add exactly one word: English level 1 goes from 0 to 3 in three
                    // rounds, SUN, RED and HOT.
                    ASSERT_EQ(words().size(), before + 1);
                }
                EXPECT_EQ(words(), taught);
            }
        });
    }
}
