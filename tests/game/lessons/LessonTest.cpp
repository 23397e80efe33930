/*
 * Plays the tutorial lessons in a running game with simulated touches and checks which words,
 * powers and texts they lead to. The usual path is to start the game in one language, open a
 * level, wait until the lesson shows a way or frees the board, and draw that way. Lesson, level
 * and player data live in singletons, so the helpers read them afresh at each call. The tests move
 * game time on with Steps::advance, hence the advances between a touch and its check.
 */
#include <gtest/gtest.h>

#include "base/language/LanguageData.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/screen/Screen.h"
#include "engine/storage/States.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/rules/PieceView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "game/tutorial/TutorialPowerText.h"
#include "harness/Finger.h"
#include "meta/ui/MobileLanguageComboBox.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Game.h"
#include "tests/support/Road.h"

namespace {

// A reference to the controller's own pointer, so a caller sees the lesson as it is now. It is
// null when no lesson runs; check it before following it.
Ref<MobileTutorialLevel>& lesson() { return TutorialController::getInstance().level; }
const std::vector<std::string>& words() { return LevelController::getInstance().currLevelModel->usedWords; }

// One finger goes down at the first point, moves over the others and lifts at the last. The way
// must not be empty, since front() and back() need an element. A single point makes a tap.
void draw(const std::vector<Point>& way) {
    for (const auto& point : way) Stage::get().touch(point == way.front() ? Touch::began : Touch::moved, 0, point);
    Stage::get().touch(Touch::ended, 0, way.back());
    Steps::advance(0.1);
}

// Until the lesson wants something, or is over.
void waitForLesson() {
    // Gives up silently after 100 steps of 0.1, so callers must still check that there is a way to
    // draw.
    for (int i = 0; i < 100 && lesson() && lesson()->way.empty() && !lesson()->isBoardFree; i++) Steps::advance(0.1);
}

void open(int number) {
    auto& levels = LevelController::getInstance();
    if (levels.currLevelModel && levels.currLevelModel->number == number) return;  // the game begins with the first
    levels.destroy();
    // Comes before the load, so that the level is loaded and started for a player who has come
    // just this far.
    UserDataController::getInstance().model.setMaxLevel(number);
    levels.loadLevel(std::to_string(number));
    GameController::getInstance().initGame();
}

// In a game that has just been installed by somebody who speaks the language.
void playIn(const std::string& language, const std::function<void()>& play) {
    SCOPED_TRACE(language);
    const StorageFolder folder;
    Device::languages = {language};
    act(folder, [&] {
        // A failed ASSERT returns from this lambda only: play is skipped, but a loop over the
        // languages goes on.
        ASSERT_TRUE(reach(Screen::GAME));
        play();
    });
}

}

TEST(Lessons, TeachTheirWordsInEveryLanguage) {
    using Words = std::vector<std::string>;
    // The words are listed in the order in which the lesson teaches them. The inner map sorts by
    // level, so one game climbs from 1 to 2 to 4 and so on.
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
                // Waits before the first word and again after each one, until the lesson is gone
                // or lets go of the board. If the wait gave up, the assertion below stops the test
                // before draw gets an empty way.
                for (waitForLesson(); lesson() && !lesson()->isBoardFree; waitForLesson()) {
                    ASSERT_FALSE(lesson()->way.empty());
                    // The size is copied before the draw, for words() refers to the living list. A
                    // word that is refused ends the test here instead of being drawn again and
                    // again.
                    const auto before = words().size();
                    draw(lesson()->way);
                    ASSERT_EQ(words().size(), before + 1);
                }
                EXPECT_EQ(words(), taught);
            }
        });
    }
}

TEST(Lessons, TeachInALanguageThatWasChosenWhileTheirLevelOpened) {
    Guest(11).play([] {
        road::open("11");
        // The language changes between opening the level and pressing play, and the lesson must
        // follow: level 11 teaches DIA in Spanish, but DAY in English.
        MobileLanguageComboBox::setLanguage("es");
        press("$play");
        ASSERT_TRUE(wait([] { return lesson() && !lesson()->way.empty(); }));
        draw(lesson()->way);
        EXPECT_EQ(words(), std::vector<std::string>{"DIA"}) << "a word of another language would never be taken";
    });
}

TEST(Lessons, LeaveBoardAndCountersFreeAtTheEndOfTheFirst) {
    for (const auto& [width, height] : {std::pair(1536, 2048), {1080, 1920}, {480, 800}}) {
        SCOPED_TRACE(width);
        // The size must be set before playIn starts the game. The shapes run from 0.75 (1536 /
        // 2048) to 0.5625 (1080 / 1920).
        Device::screenWidth = width;
        Device::screenHeight = height;
        playIn("en", [] {
            for (waitForLesson(); !lesson()->isBoardFree; waitForLesson()) draw(std::vector(lesson()->way));
            Steps::advance(1);
            const auto& levels = LevelController::getInstance();
            const Rect bubble = GpuGlobal::FRONT->children().back()->bounds(), counters = levels.data->sprite->bounds();
            // One unit of overlap is allowed on either side: if the counters end at 200, a bubble
            // at 199 passes and one at 198 does not.
            EXPECT_GE(bubble.y + 1, counters.y + counters.height);
            EXPECT_LE(bubble.y + bubble.height - 1, levels.view->grid->sprite->y);
            EXPECT_GT(bubble.width, 0.7 * Stage::get().area.width) << "and can be read";
        });
    }
}

TEST(Lessons, GiveAPowerToTryInEveryLanguage) {
    for (const auto* const language : {"de", "en", "es", "fr", "pt"}) {
        playIn(language, [] {
            auto& powers = PowersController::getInstance();
            for (const auto& [level, power] :
                 {std::pair{9, PowerNames::SHUFFLE}, {14, PowerNames::HAMMER}, {29, PowerNames::SPECIAL_PIECE}}) {
                SCOPED_TRACE(level);
                open(level);
                waitForLesson();
                ASSERT_TRUE(lesson());
                EXPECT_EQ(lesson()->power, power);
                auto& item = *InventoryController::getInstance().model.getItemById(power);
                item.setQuantity(level == 14 ? 0 : 3);  // with one or without, and without gold
                UserDataController::getInstance().model.coins = 0;
                const auto& pieces = LevelController::getInstance().view->levelPieces->vPieces();
                // Notes the cell and the box layers of each piece, so a moved piece, a thinner box
                // and a piece that came or went all count as a change.
                const auto board = [&] {
                    std::map<Ref<PieceView>, std::tuple<int, int, int>> all;
                    for (const auto& piece : pieces) all[piece] = {piece->grid().x, piece->grid().y, piece->boxLayers};
                    return all;
                };
                const auto before = board();
                draw({{540, 900}});
                ASSERT_TRUE(lesson()) << "only the button ends it";
                powers.refreshAmounts();  // the server has told of the player's items
                draw(lesson()->way);
                EXPECT_FALSE(lesson());
                Steps::advance(1);
                powers.confirm();
                Steps::advance(3);
                EXPECT_TRUE(board() != before);
                EXPECT_TRUE(!powers.isAiming() && powers.taught.empty());
                // The try costs nothing: at level 14 it works with none in stock and no coins, and
                // at the others the stock of 3 stays whole.
                EXPECT_EQ(item.quantity, level == 14 ? 0 : 3);
                EXPECT_EQ(UserDataController::getInstance().model.coins, 0);
            }
        });
    }
}

TEST(Lessons, EndWhenTheirNextWordIsGone) {
    playIn("en", [] {
        open(2);
        waitForLesson();
        UserDataController::getInstance().model.setMaxLevel(60);
        // As a booster may leave it: it blasts the letters of the second word.
        LevelController::getInstance().view->levelPieces->at({4, 4})->turnToSpecial(PieceModel::Color::green);
        draw(lesson()->way);
        Steps::advance(2);
        EXPECT_FALSE(lesson());
    });
}

TEST(Lessons, HelpAfterEverySecondLoss) {
    for (const std::string language : {"en", "de"}) {
        playIn(language, [&] {
            auto& levels = LevelController::getInstance();
            open(15);
            Steps::advance(5);
            for (int losses = 1; losses <= 4; losses++) {
                SCOPED_TRACE(losses);
                levels.destroy();
                // The level starts again without loadLevel, so the same model carries its loss
                // into the next try.
                levels.currLevelModel->wasLost = true;
                GameController::getInstance().initGame();
                Steps::advance(0.1);
                ASSERT_EQ(bool(lesson()), language == "en" && losses % 2 == 0);
                const auto hint = lesson();
                const auto& shuffle = [] {
                    return PowersController::getInstance().view->getPowerItemViewByName(PowerNames::SHUFFLE)->container;
                };
                Steps::advance(3.8);  // the banner has just gone
                if (!hint) continue;
                ASSERT_EQ(shuffle()->parent(), &*GpuGlobal::FRONT) << "the powers stand in the light";
                draw({shuffle()->toGlobal({50, 50})});
                ASSERT_TRUE(lesson()) << "too early";
                waitForLesson();
                // Leaves the last lesson unanswered, so that the destroy below has a running one
                // to end.
                if (losses == 4) break;
                draw(lesson()->way);
                EXPECT_FALSE(lesson());
                EXPECT_EQ(shuffle()->parent(), &*GpuGlobal::CONTAINER);
                EXPECT_EQ(InventoryController::getInstance().getAvailable(PowerNames::SHUFFLE), 3);
            }
            levels.destroy();
            EXPECT_FALSE(lesson()) << "it goes with its level";
        });
    }
}

TEST(Lessons, HelpOnlyWithPowersThatThePlayerHas) {
    LanguageData::LANGUAGE = "en";
    const struct {
        const char* goal;
        int maxLevel;
        std::set<std::string> beginnings;
    } cases[] = {
        {"boxes", 20, {"Find words u"}},         {"boxes", 21, {"Use the HAMM"}},
        {"chars", 28, {"Try to find "}},         {"chars", 29, {"Use the WAND"}},
        {"words", 20, {"Find words b"}},         {"words", 200, {"Use SHUFFLE "}},
        {"blue_special", 200, {"Find words w"}}, {"green_special", 200, {"Use the WAND"}},
        {"pink_special", 200, {"Try to find "}}, {"holes", 21, {"Use the HAMM", "Use SHUFFLE "}},
    };
    for (const auto& [goal, maxLevel, beginnings] : cases) {
        std::set<std::string> said;
        // A goal can have several texts, so 40 calls gather the beginnings that occur. Twelve
        // characters are enough to tell them apart, as "Use SHUFFLE " from "Use the HAMM".
        for (int i = 0; i < 40; i++) said.insert(TutorialPowerText::getText(goal, maxLevel).substr(0, 12));
        EXPECT_EQ(said, beginnings) << goal << " " << maxLevel;
    }
}

TEST(Lessons, TakeOnlyTheirTilesAndWaitForTheQuestionWhetherToLeave) {
    playIn("en", [] {
        const auto& view = *LevelController::getInstance().view;
        waitForLesson();
        Steps::advance(1);
        draw({view.getCenter({1, 5}), view.getCenter({2, 5}), view.getCenter({3, 5})});  // WON
        EXPECT_TRUE(words().empty());
        // A copy, since the lesson's own way changes once the word is taken.
        const auto sun = lesson()->way;
        // Three letters take four taps: one for each tile, and a second one on the last tile to
        // finish the word.
        for (const auto& point : {sun[0], sun[1], sun[2], sun[2]}) draw({point});
        EXPECT_EQ(words().size(), 1u) << "taps do as well";

        // The question opens while the lesson waits for its second word. After the cancel it must
        // show a way again and take that word.
        make<LevelQuitView>(true);
        Steps::advance(3);
        press("$cancel");
        waitForLesson();
        draw(lesson()->way);
        EXPECT_EQ(words().size(), 2u);
    });
}
