/*
 * Asks for hints, or waits for them to come by themselves, and reads back which word the board
 * shows in gold. A hint uses the same list of selected pieces as a word under the finger, so many
 * tests check that the two don't get mixed up: a touch has to end the hint without playing it by
 * accident. The automatic hint depends on the test group, which is joined before the time that
 * counts is run. The record test plays a level twice and compares the data sent for both.
 */
#include <gtest/gtest.h>

#include "base/player/PowerNames.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/power/HelpPower.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "harness/Play.h"
#include "harness/TestGroup.h"
#include "tests/game/result/SignedIn.h"

using namespace road;

namespace {

PowersController& powers() { return PowersController::getInstance(); }

// The letters that are chosen and golden.
std::string shown() {
    // Pieces are read in the order of selection, so the result is the word as it would be played.
    // A selected piece that isn't golden is left out, which lets a word begun by the finger read
    // as empty.
    std::string word;
    for (const auto& piece : levels().view->vPiecesSelected) {
        if (piece->isGold) word += piece->letter;
    }
    return word;
}

void fillWithCats() {
    // The column picks the letter and starts over after four, so columns 0 to 4 read C, A, T, Q,
    // C. A row of three or more therefore holds CAT, whatever stood there before.
    for (const auto& piece : levels().view->levelPieces->vPieces()) piece->letter = "CATQ"[piece->grid().x % 4];
}

// The hint needs no target, hence the null piece. After 0.6 seconds it has been drawn, whereas at
// 0.15 it's still running. The power must report success even if no word is found.
std::string askForHint() {
    EXPECT_TRUE(powers().executePower(nullptr, PowerNames::GET_HELP));
    Steps::advance(0.6);
    return shown();
}

}

TEST(Hint, ShowsTheLongestWordThatCanBePlayed) {
    struct {
        const char *what, *rows, *word;
    } const cases[] = {
        {"five letters before three", "C A T Z Z\nH E A R T", "HEART"},
        {"three when there are no more", "Z Z Z Z\nD O G Z", "DOG"},
        {"one that begins on moss", "C A T\nZ Z Z\nD|r O G", "DOG"},
        {"or beside it", "C A T\n0 0 0\n0 0 0\nr 0 0\nD O G", "DOG"},
        {"none through a box", "C A|b T", ""},
        {"none under deep moss", "C A|q2 T", ""},
        {"none under ice", "yr|C yrf|A yr|T", ""},
        {"none that few people know", "Q A T", ""},
        {"none at all", "0 0 0\n0 0 0", ""},
    };
    for (const auto& [what, rows, word] : cases) {
        const Play play(rows);
        EXPECT_EQ(askForHint(), word) << what;
        // The first character of an empty string is 0, so this expects an active hint exactly when
        // the case names a word.
        EXPECT_EQ(HelpPower::isActive, *word != 0) << what;
        // Ends the level while the hint may still be shown, since its state is static and could
        // otherwise reach the next case.
        levels().destroy();
        EXPECT_FALSE(HelpPower::isOnBoard()) << "it ends with its level";
    }
}

TEST(Hint, ShowsNoWordUnderAFrog) {
    const Play play("C A T", {{"frogs", 1}});
    // Gives the frog time to arrive. With three tiles and a three-letter word, wherever it sits it
    // blocks the only word.
    Steps::advance(3);
    ASSERT_TRUE(play.view().frog);
    EXPECT_EQ(askForHint(), "");
}

TEST(Hint, CostsNothingAndPlaysNothing) {
    const Play play("C A T\nD O G");
    // CAT counts as played already, so the hint has to pick DOG although both are equally long.
    play.level().addUsedWord("CAT");
    const int owned = powers().model.getPowerByName(PowerNames::GET_HELP)->amount(), moves = play.level().challengeCurrentValue;
    // At 0.15 seconds the hint is still running and no letter is golden yet. After a full second
    // it has finished and DOG is shown. A touch has to end it in both states.
    for (const double seconds : {0.15, 1.0}) {  // while it is drawn, and after
        powers().executePower(nullptr, PowerNames::GET_HELP);
        Steps::advance(seconds);
        EXPECT_EQ(HelpPower::isRunning, seconds < 0.2);
        EXPECT_EQ(shown(), seconds < 0.2 ? "" : "DOG");
        // Drags from one word into the other, so that nothing valid is spelled and the touch
        // merely sends the hint away.
        play.drag("GT");
        Steps::advance(1);
        EXPECT_TRUE(play.view().vPiecesSelected.empty());
        EXPECT_FALSE(HelpPower::isOnBoard());
    }
    EXPECT_EQ(play.level().challengeCurrentValue, moves);
    EXPECT_EQ(powers().model.getPowerByName(PowerNames::GET_HELP)->amount(), owned);

    askForHint();
    // No separate tap is needed to clear the hint: DOG is taken from the lower row and CAT falls
    // into its place.
    play.play("DOG");
    EXPECT_EQ(play.text(), "***\nCAT\n") << "the touch that ends it begins the word";
}

TEST(Hint, IsNotPlayedByAFingerThatWasDownBefore) {
    const Play play("b b b\nC A T");
    // The finger goes down on the row of boxes before the hint is asked for, and is still down
    // when it appears.
    Stage::get().touch(Touch::began, 0, play.view().getCenter({0, 0}));
    Stage::get().touch(Touch::moved, 0, play.view().getCenter({1, 0}));
    Steps::advance(0.1);
    ASSERT_EQ(askForHint(), "CAT");
    // Sliding onto a golden letter must neither end the hint nor add to it. Lifting the finger
    // ends it, and no word may be counted.
    play.touch(Touch::moved, 'A');
    Steps::advance(0.1);
    EXPECT_EQ(shown(), "CAT");
    play.touch(Touch::ended, 'A');
    Steps::advance(1);
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(play.level().usedWords.empty());
}

TEST(Hint, GivesWayToAnotherPower) {
    const Play play("C A T");
    ASSERT_EQ(askForHint(), "CAT");
    // The mark sits on the piece's view, and choosing another power has to clear it along with the
    // hint.
    EXPECT_TRUE(MobilePieceView::of(*play.at(0, 0)).wasHelp);
    powers().selectPower(PowerNames::HAMMER);
    EXPECT_FALSE(HelpPower::isOnBoard());
    EXPECT_FALSE(MobilePieceView::of(*play.at(0, 0)).wasHelp);
}

TEST(AutomaticHint, ComesAndGoesAsTheGroupSays) {
    // Whether it is shown 4, 6, 9, 11 and 14 seconds after the banner.
    const std::pair<const char*, const char*> cases[] = {{"", "-----"},  {"A", "-----"}, {"B", "-xxxx"}, {"C", "---xx"},
                                                         {"D", "-x---"}, {"E", "---x-"}, {"Q", "-xxxx"}};
    for (const auto& [group, expected] : cases) {
        joinGroup(PieceHelperUtil::TEST, group);
        const Play play("C A T");
        std::string seen;
        // These are pauses between looks, not moments: 4, then 4 + 2 = 6, then 9, 11 and 14. Group
        // B's hint thus comes between 4 and 6 seconds and stays, while D's has gone again by 9.
        for (const double seconds : {4, 2, 3, 2, 3}) {
            Steps::advance(seconds);
            // Half a word counts as not shown, so a look taken while the hint is being drawn gives
            // a dash.
            seen += shown() == "CAT" ? 'x' : '-';
        }
        EXPECT_EQ(seen, expected) << group;
        levels().destroy();
    }
}

TEST(AutomaticHint, WaitsForAPlayerWhoIsIdle) {
    joinGroup(PieceHelperUtil::TEST, "B");
    const Play play("C A T\n0 0 0");
    Steps::advance(3);
    // The first tap begins a word, which holds the hint back for as long as it lasts. The second
    // lets go of it, and four seconds later it's still too early.
    play.tap('Z');
    Steps::advance(10);
    EXPECT_EQ(shown(), "") << "a word has been begun";
    play.tap('Z');
    Steps::advance(4);
    EXPECT_EQ(shown(), "");

    powers().selectPower(PowerNames::HAMMER);
    Steps::advance(6);
    EXPECT_EQ(shown(), "") << "a power is being aimed";
    powers().cancelPowers();
    // Shorter than the four seconds that weren't enough before, so cancelling a power doesn't
    // start the wait from zero.
    Steps::advance(1.5);
    EXPECT_EQ(shown(), "CAT");
}

TEST(AutomaticHint, StaysOutOfALesson) {
    Guest(6).play([] {
        joinGroup(PieceHelperUtil::TEST, "B");
        open("6");
        press("$play");
        // Group B would show its hint within six seconds, so twenty without one mean that the
        // lesson holds it back.
        EXPECT_FALSE(wait(HelpPower::isOnBoard, 20));
    });
}

using HintRecord = SignedIn;

// The suite takes its name from the alias, so these tests are listed under HintRecord while using
// the SignedIn fixture.
TEST_F(HintRecord, TellsHowHintsWereUsed) {
    play([&] {
        joinGroup(PieceHelperUtil::TEST, "B");
        startWithVowels();
        fillWithCats();
        ASSERT_TRUE(wait([] { return HelpPower::isActive; }, 7));
        // A copy, because the first touch ends the hint and empties the live list while the loop
        // still needs the pieces.
        const auto word = levels().view->vPiecesSelected;
        // The first piece gets the touch down and the others get moves, which makes one drag
        // through the hinted word.
        for (const auto& piece : word)
            Stage::get().touch(piece == word.front() ? Touch::began : Touch::moved, 0, levels().view->getCenter(piece->grid()));
        Stage::get().touch(Touch::ended, 0, levels().view->getCenter(word.back()->grid()));
        Steps::advance(3);
        quit();
        waitForResult();
        tryAgain();
        win(1000);
        waitForResult();
        // Each pair holds the lost play first and the won one second. The hint appeared and was
        // used in the first, while the second was won without it, so both fields fall back to 0
        // instead of adding up.
        for (const auto& [field, values] : std::map<std::string, Lines>{{"level_id", {"7", "7"}},
                                                                        {"victory", {"0", "1"}},
                                                                        {"appeared", {"1", "0"}},
                                                                        {"used", {"1", "0"}},
                                                                        {"plays", {"1", "1"}},
                                                                        {"amount_useful", {"3", "3"}},
                                                                        {"amount", {"0", "0"}}})
            EXPECT_EQ(sent("object/save_abhint", "data." + field), values) << field;
    });
}

TEST(AutomaticHint, ComesAgainAfterAContinue) {
    Guest(7).play([] {
        joinGroup(PieceHelperUtil::TEST, "B");
        startWithVowels();
        lose();
        EXPECT_FALSE(wait(HelpPower::isOnBoard, 8));
        // Makes sure there's a word to find after the continue, so that a missing hint can only
        // mean that it wasn't started again.
        fillWithCats();
        press("$continue");
        EXPECT_TRUE(wait(HelpPower::isOnBoard, 8));
    });
}
