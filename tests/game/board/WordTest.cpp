/*
 * Plays words on small boards written as text and compares what is left, also as text, or which
 * words were counted. The Board tests look at the outcome of a word: what falls, which colour
 * stays behind and which words are refused. The Finger tests send single touches, from one or two
 * fingers, and look at the chosen letters. Touches and falling take effect over time, so the tests
 * advance the clock before they look.
 */
#include <gtest/gtest.h>

#include "base/config/LevelMode.h"
#include "base/player/UserDataController.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/PlayerUtil.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "harness/Play.h"
#include "harness/Screen.h"
#include "harness/Thumb.h"
#include "runtime/core/Text.h"

using Color = PieceModel::Color;

// In the text that is left, * is a tile that has newly come in, a dot is a gap and # is the rock.
// Under the rock, D slides from the left column into the middle, so both cells of its own column
// are filled anew, while G falls straight down. With the portal, Z leaves the bottom right for the
// top left, and G sinks two rows into its place.
TEST(Board, FillsUpAfterAWord) {
    struct {
        const char *what, *rows, *word, *left;
    } const cases[] = {
        {"tiles above fall, new ones follow", "D O G\nC A T\nX Y Z", "CAT", "***\nDOG\nXYZ\n"},
        {"down a column", "C D E\nA F G\nT H I", "CAT", "*DE\n*FG\n*HI\n"},
        {"through a gap", "D O G\nx x x\nC A T", "CAT", "***\n...\nDOG\n"},
        {"from the side, under a rock", "D bb G\nC A T", "CAT", "*#*\n*DG\n"},
        {"under a box that the word cracks", "D O|c G\nC A T", "CAT", "*o*\n*DG\n"},
        {"under moss that the word doesn't reach", "D O|q G\nC A T", "CAT", "*O*\n*DG\n"},
        {"a moving blocker beside the word goes, too", "D ç G\nC A T", "CAT", "***\nD*G\n"},
        {"a hole in the board stays", "D O G\nC A T\nX x Z", "CAT", "***\nDOG\nX.Z\n"},
        {"a portal takes what stands on it to the top of another column", "v1a|D O G\nC A T\nX Y v1b|Z", "CAT", "Z**\nDO*\nXYG\n"},
    };
    for (const auto& [what, rows, word, left] : cases) {
        const Play play(rows);
        play.play(word);
        EXPECT_EQ(play.text(), left) << what;
        EXPECT_FALSE(play.view().hasPiecesMoving()) << what;
        // One accepted word costs one: the value stands at 8 as long as no word has been taken.
        EXPECT_EQ(play.level().challengeCurrentValue, 7) << what;
        for (const auto& piece : play.view().levelPieces->vPieces()) {
            // The text shows only the model, so the sprites are checked as well: each must have
            // arrived exactly at its cell.
            const auto& sprite = *MobilePieceView::of(*piece).sprite;
            EXPECT_EQ((Point{sprite.x, sprite.y}), MobilePieceView::getPosition(piece->grid())) << what;
        }
    }
}

// The colour depends on the length of the word and on maxLevel: five letters give green at 30 but
// blue at 2. In the first four cases a new tile takes the cell of the last letter, so the tile
// above it stays up: S doesn't fall after CART. In the last two the old tile remains and is
// coloured itself.
TEST(Board, KeepsColourWhereALongWordEnded) {
    auto& player = UserDataController::getInstance().model;
    struct {
        int maxLevel;
        const char *rows, *word, *left;
        Color color;
    } const cases[] = {
        {30, "D O G S\nC A R T", "CART", "***S\nDOG*\n", Color::blue},
        {30, "D O G S I\nH E A R T", "HEART", "****I\nDOGS*\n", Color::green},
        {2, "D O G S I\nH E A R T", "HEART", "****I\nDOGS*\n", Color::blue},
        {721, "D O G X I Y\nH E A R T S", "HEARTS", "*****Y\nDOGXI*\n", Color::pink},
        {30, "D O G S\nC A R T|t", "CART", "***S\nDOGT\n", Color::blue},
        {30, "D O G S\nC A R T|j", "CART", "***S\nDOG?\n", Color::blue},
    };
    for (const auto& [maxLevel, rows, word, left, color] : cases) {
        // Set before the board is made, so that the level is built and played with the same
        // progress.
        player.maxLevel = maxLevel;
        const Play play(rows);
        // The word lies in the lower row from column 0, so the index of its last letter is also
        // its column: 4 for HEART.
        const auto* const last = word + std::strlen(word) - 1;
        play.at(int(last - word), 1)->letter = *last;  // also of an illusion
        play.drag(word);
        play.view().forceFallPieces();  // something else on the board goes at the same time
        Steps::advance(6);
        EXPECT_EQ(play.text(), left) << word;
        EXPECT_EQ(play.at(int(last - word), 1)->color, color) << word << " at " << maxLevel;
    }
}

TEST(Board, KeepsThePinkTileThatTheSeasonPromises) {
    const Play play("D O G X I Y\nH E A R T t|S");
    // The mode changes after the board is built but before the word is drawn, so it is in force
    // when the colour is chosen.
    LevelMode::enter(LevelMode::season);
    play.drag("HEARTS");
    EXPECT_EQ(play.at(5, 1)->color, Color::pink);
}

TEST(Board, TakesOnlyNewWordsOfTheDictionary) {
    // CAT is there twice, so that it can be spelled again from the second row after the first one
    // has gone.
    const Play play(
        "C A T X\n"
        "C A T D\n"
        "Y Z G O");
    play.play("TXD", 2);
    play.play("TX", 2);
    EXPECT_EQ(play.level().wrongWordsAmount, 1) << "two letters are no word";
    EXPECT_EQ(play.level().challengeCurrentValue, 8);
    play.play("CAT");
    EXPECT_EQ(play.text(), "***X\nCATD\nYZGO\n");
    play.play("CAT");
    EXPECT_EQ(play.text(), "***X\nCATD\nYZGO\n") << "found before";
    play.play("DOG");
    // From 8 to 6 for CAT and DOG: neither the refused words nor the repeated CAT cost anything.
    EXPECT_EQ(play.level().challengeCurrentValue, 6);
    EXPECT_EQ(play.level().usedWords, (std::vector<std::string>{"CAT", "DOG"}));
}

TEST(Finger, DragsBackAndForth) {
    const Play play(
        "C A T\n"
        "X O D\n"
        "Y Z G");
    const auto chosen = [&] {
        std::string letters;
        // Gold letters keep their capitals and others become small, so one string shows both the
        // choice and whether it counts as a word.
        for (const auto& piece : play.view().vPiecesSelected) letters += char(piece->letter | (piece->isGold ? 0 : 0x20));
        return letters;
    };
    play.touch(Touch::began, 'C');
    // G is two rows from C and is ignored. Going back to a chosen letter drops those after it, as
    // from "coa" to "c". CAT is gold, and loses that when D is added.
    for (const auto& [letter, word] :
         {std::pair('G', "c"), {'O', "co"}, {'A', "coa"}, {'C', "c"}, {'A', "ca"}, {'T', "CAT"}, {'D', "catd"}}) {
        play.touch(Touch::moved, letter);
        Steps::advance(0.01);
        EXPECT_EQ(chosen(), word);
    }
    // Going back to T drops the D, so that lifting there plays CAT.
    play.touch(Touch::moved, 'T');
    play.touch(Touch::ended, 'T');
    Steps::advance(6);
    EXPECT_EQ(play.text(), "***\nXOD\nYZG\n");
}

// In a board of "b C A T" over "X Y Z Q".
TEST(Finger, BeginsWithTheFirstLetterThatItReaches) {
    // BOX is the b, LETTER the C beside it and FAR the Q at the other end of the lower row.
    constexpr Cell BOX{0, 0}, FAR{3, 1}, LETTER{1, 0};
    struct {
        const char* what;
        Cell tapped, from;
        double aside;  // of a cell, to the right
    } const cases[] = {
        {"from a box", NOWHERE, BOX, 0},
        {"from a gap", NOWHERE, BOX, 0.5},
        {"after a tap on a box", BOX, LETTER, 0},
        {"from a gap, after a tap on a box", BOX, BOX, 0.5},
        {"after a stray tap", FAR, LETTER, 0},
        {"from a gap, after a stray tap", FAR, BOX, 0.5},
        {"from the letter that a tap has chosen", LETTER, LETTER, 0},
    };
    for (const auto& [what, tapped, from, aside] : cases) {
        const Play play("b C A T\nX Y Z Q");
        if (tapped != NOWHERE) tap(play.view().getCenter(tapped));
        const Point corner = play.view().getCenter(from);
        // Half a cell to the right of the box is the middle between it and the C, on neither
        // centre.
        Stage::get().touch(Touch::began, 0, {corner.x + aside * LevelMaker::SCALE, corner.y});
        for (const char letter : {'C', 'A', 'T'}) play.touch(Touch::moved, letter);
        play.touch(Touch::ended, 'T');
        Steps::advance(0.1);
        EXPECT_EQ(play.level().usedWords.size(), 1) << what;
    }
}

TEST(Finger, PlaysWhileAThumbRestsOnTheBoard) {
    // The thumb rests on the box or on Q, neither of which belongs to the word.
    for (const Cell thumb : {Cell{0, 1}, {3, 1}}) {
        const Play play(
            "C A T X\n"
            "b Y Z Q");
        Stage::get().touch(Touch::began, 1, play.view().getCenter(thumb));
        play.touch(Touch::began, 'C');
        for (const char letter : {'C', 'A', 'T'}) {
            play.touch(Touch::moved, letter);
            Stage::get().touch(Touch::moved, 1, play.view().getCenter(thumb));  // it trembles
        }
        play.touch(Touch::ended, 'T');
        Steps::advance(0.1);
        EXPECT_EQ(play.level().usedWords.size(), 1) << thumb.x;
    }
}

TEST(Finger, PlaysWhileTheThumbRestsThatHasEndedAWord) {
    const Play play(
        "C A T\n"
        "D O G");
    for (const char letter : {'D', 'O', 'G'}) play.tap(letter);
    // The second finger presses the G, already chosen, which ends DOG. It isn't lifted before CAT
    // is drawn, so a resting finger must not block the next word.
    Stage::get().touch(Touch::began, 1, play.view().getCenter({2, 1}));
    Steps::advance(0.05);
    play.drag("CAT");
    EXPECT_EQ(play.level().usedWords, (std::vector<std::string>{"DOG", "CAT"}));
}

// The hand that holds the phone touches the board by accident, long before the other one draws.
TEST(Finger, PlaysBesideAThumbThatHasComeToRestOnALetter) {
    for (const Cell rest : {Cell{3, 0}, {0, 1}, {3, 1}}) {
        const Play play(
            "C A T X\n"
            "W Y Z Q");
        const auto thumb = make<Thumb>(play.view().getCenter(rest));
        // The thumb has been down for 0.6 seconds when the other finger starts, so it can't pass
        // for a part of the stroke.
        Steps::advance(0.6);
        play.drag("CAT");
        EXPECT_EQ(play.level().usedWords, std::vector<std::string>{"CAT"}) << rest.x;
        EXPECT_TRUE(play.view().vPiecesSelected.empty());
        thumb->lift();
    }
}

TEST(Finger, TapsInTurnWithTheOtherHand) {
    const Play play(
        "C A T\n"
        "W Y Z");
    const auto lift = [&](int finger, Cell cell) { Stage::get().touch(Touch::ended, finger, play.view().getCenter(cell)); };
    play.tap('C');
    // The taps overlap: this finger holds A while the other one presses T, and lifts first. All
    // three letters must still be chosen, in the order of pressing.
    Stage::get().touch(Touch::began, 1, play.view().getCenter({1, 0}));
    Steps::advance(0.3);
    play.touch(Touch::began, 'T');
    lift(1, {1, 0});
    Steps::advance(1);
    lift(0, {2, 0});
    EXPECT_EQ(play.view().vPiecesSelected.size(), 3);

    // The thumb lies on Z, next to the T, where its letter could have been added to the word.
    const auto thumb = make<Thumb>(play.view().getCenter({2, 1}));
    Steps::advance(0.6);
    play.tap('T');
    EXPECT_EQ(play.level().usedWords, std::vector<std::string>{"CAT"}) << "only the thumb's own letter is dropped";
    thumb->lift();
}

TEST(Finger, TapsAWordTogether) {
    const Play play(
        "C A T\n"
        "X O D\n"
        "Y Z G");
    for (const char letter : {'C', 'A', 'Y'}) play.tap(letter);
    EXPECT_TRUE(play.view().vPiecesSelected.empty()) << "too far away: never mind";
    for (const char letter : {'C', 'A', 'T'}) play.tap(letter);
    EXPECT_EQ(play.view().vPiecesSelected.size(), 3);
    // Pressing a letter of the finished word plays it at once, before the finger is lifted, and it
    // needn't be the last letter.
    play.touch(Touch::began, 'A');
    Steps::advance(0.01);
    EXPECT_EQ(play.level().usedWords.size(), 1);
    play.touch(Touch::moved, 'O');
    Steps::advance(0.01);
    EXPECT_TRUE(play.view().vPiecesSelected.empty()) << "the tap is over, though the finger trembles";
    play.touch(Touch::ended, 'O');
    Steps::advance(6);
    EXPECT_EQ(play.text(), "***\nXOD\nYZG\n");
    play.tap('D');
    play.tap('D');
    EXPECT_TRUE(play.view().vPiecesSelected.empty()) << "one letter is no word";
}

TEST(Finger, EndsAWordWhereverItIsLifted) {
    // Each of these lies right below the T, where the finger slips before it lifts. None of them
    // may spoil or lengthen the word.
    for (const auto* const under : {"b", "bb", "ç", "x", "yzf|Q", "q2"}) {
        const Play play(Text::join("C A T\nX Y ", under).c_str());
        play.touch(Touch::began, 'C');
        for (const char letter : {'A', 'T'}) play.touch(Touch::moved, letter);
        for (const auto phase : {Touch::moved, Touch::ended}) Stage::get().touch(phase, 0, play.view().getCenter({2, 1}));
        Steps::advance(0.1);
        EXPECT_EQ(play.level().usedWords.size(), 1) << under;
    }
}

// As a hand does it: in small steps, and never quite straight.
TEST(Finger, SlipsBetweenTwoTilesOnASlant) {
    const Play play(
        "Q R S\n"
        "T U V\n"
        "W X Y");
    const Point from = play.view().getCenter({1, 1});
    for (const Cell corner : {Cell{0, 0}, {2, 0}, {0, 2}, {2, 2}}) {
        for (const double aside : {-7, 0, 7}) {
            const Point to = play.view().getCenter(corner);
            Stage::get().touch(Touch::began, 0, from);
            for (double way = 0; way <= 1; way += 0.02) {
                // The bow is 0 at both ends and full in the middle, where 4 * 0.5 * 0.5 is 1, so
                // the path bends up to 7 scaled units sideways towards a neighbour.
                const double bow = 4 * way * (1 - way) * aside * LevelMaker::SCALE_PCT;
                Stage::get().touch(Touch::moved, 0, {std::lerp(from.x, to.x, way) + bow, std::lerp(from.y, to.y, way)});
            }
            Steps::advance(0.01);
            std::string letters;
            for (const auto& piece : play.view().vPiecesSelected) letters += piece->letter;
            // Just the middle letter and the corner: a neighbour brushed on the way would show up
            // between them. As two letters make no word, the board stays the same for all twelve
            // strokes.
            EXPECT_EQ(letters, std::string({'U', play.at(corner.x, corner.y)->letter})) << aside << " aside";
            Stage::get().touch(Touch::ended, 0, to);
            Steps::advance(0.01);
        }
    }
}

// The second round expects the same text as the first, so neither touches nor time may carry over
// from the level before. The press is noted at 0 in column 1, the lift at 500 in column 2, after
// half a second; the move between them leaves no entry.
TEST(Finger, IsRecordedForOneLevel) {
    for (int level = 0; level < 2; level++) {
        const Play play("C A5 s2|T\nX Y Z");
        play.touch(Touch::began, 'A');
        Steps::advance(0.5);
        play.touch(Touch::moved, 'T');
        play.touch(Touch::ended, 'T');
        Steps::advance(0.01);
        EXPECT_EQ(PlayerUtil::getSaveData(7), "007|0,1,0,d,A50|500,2,0,u,T12");
    }
}
