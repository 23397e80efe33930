/*
 * Plays boards in simulated time and compares the sounds they set off, by name and by tenth of a
 * second, with a written list. The sound controller notes what is played; listen() empties that
 * record, runs the clock frame by frame and turns new entries into text. Tests therefore let the
 * board settle and finish their touches before they call it.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "base/player/BoosterNames.h"
#include "engine/sound/SoundController.h"
#include "game/booster/BoosterUtil.h"
#include "harness/Play.h"
#include "runtime/core/Text.h"

namespace {

// The effects of the next seconds, each with the tenths that have passed by then. Those of one step are in the order of their names.
std::string listen(double seconds) {
    auto& played = SoundController::getInstance().playedAt;
    played.clear();
    std::string heard;
    for (int step = 0; step < seconds * 60; step++) {
        Steps::advance(1.0 / 60);
        // The exchange leaves an empty record behind, so a sound is reported for the step in which
        // it came and not again.
        for (const auto& [name, _] : std::exchange(played, {})) {
            EXPECT_TRUE(std::filesystem::exists("assets/sound/effects/" + name + ".ogg")) << name;
            // Six steps make a tenth, and the 3 rounds to the nearest: steps 0 to 2 give 0, steps
            // 3 to 8 give 1.
            heard += Text::join(heard.empty() ? "" : ", ", name, " ", (step + 3) / 6);
        }
    }
    return heard;
}

}

TEST(Hearing, TheScaleFollowsTheFinger) {
    const Play play("B C D E F\nL K I H G");
    Steps::advance(5);
    std::string heard;
    for (const char letter : std::string("BCDEFGHIKLLEB")) {
        // Each round adds at least a blank, so heard is empty for the first letter alone.
        play.touch(heard.empty() ? Touch::began : Touch::moved, letter);
        heard += Text::replace(Text::replace(listen(0.1), "sLetter", ""), " 0", "") + " ";
    }
    // The number follows the length of the word and stays at 8. The second L is silent, which
    // leaves two blanks, and going back to E, the fourth letter, gives 4.
    EXPECT_EQ(heard, "1 2 3 4 5 6 7 8 8 8  4 1 ");
    play.touch(Touch::ended, 'B');
    EXPECT_EQ(listen(1), "sWordError 0");
}

TEST(Hearing, WhatAWordDoesIsHeardWhenItHappens) {
    const std::pair<const char*, const char*> cases[] = {
        {"X Y Z\nC A T", "sPieceMatch 0, sWordCorrect 0"},
        {"X Y Z\nC s1|A T", "sPieceMatch 0, sPieceSpecial1 0, sWordCorrect 0"},
        {"b c Z\nC A T", "sBoxBreak 0, sPieceMatch 0, sWordCorrect 0"},
        {"X Y Z\nC A r|T", "sPieceMatch 0, sWordCorrect 0, sLimo 1"},
        {"X f Z\nC A T", "sBoxBreak 0, sPieceMatch 0, sWordCorrect 0, sRocket 1, sFireworksExplosion 10"},
        {"C A T\nX n2 Z", "sPieceMatch 0, sWordCorrect 0, sFireworksExplosion 10"},
        {"X va Z\nC A T\nX v Z", "sPieceMatch 0, sWordCorrect 0, sHat 6"},
    };
    for (const auto& [rows, heard] : cases) {
        const Play play(rows, {{"stars_points", Value::List{70000, 80000, 90000}},
                               {"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 500}}}}});
        Steps::advance(5);
        for (const char letter : {'C', 'A', 'T'}) play.touch(letter == 'C' ? Touch::began : Touch::moved, letter);
        // The sounds of the letters fall into this tenth, before listen() clears the record.
        Steps::advance(0.1);
        play.touch(Touch::ended, 'T');
        EXPECT_EQ(listen(2), heard) << rows;
    }
}

TEST(Hearing, BoostersShimmerThreeTimes) {
    const Play play("D O G S\nC A T S");
    Steps::advance(5);
    BoosterUtil::execute(BoosterNames::EXTRA_BLUE_PIECES, play.view());
    EXPECT_EQ(listen(2), "sPowerWend 2, sPowerWend 8, sPowerWend 12");
    BoosterUtil::execute(BoosterNames::EXTRA_GREEN_PIECES, play.view());
    // The times count from this second call, not from the first booster.
    EXPECT_EQ(listen(2), "sPowerWend 1, sPowerWend 6, sPowerWend 11");
}
