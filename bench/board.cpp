/*
 * Has a robot play a hundred levels and sums the processor's time for three things: searching
 * words, playing them until the board is at rest, and ending the level. A level goes on until the
 * controller says that it has ended or no unused word is found. A quiet board is measured apart
 * from that, and the sums are then divided by moves, levels or steps.
 */
#include <ctime>

#include "bench/Bench.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "tests/board/Play.h"
#include "tests/support/WordSearch.h"

// A robot that plays whole levels with its finger: the longest word it finds, as soon as the board is at rest.
static const Bench board("board", [] {
    // With a fixed seed the levels, and so the moves, can be compared between runs.
    Random::rules().seed(1);
    double searching = 0, playing = 0, ending = 0;
    int moves = 0, steps = 0;
    // Not the time in which others have the processor or the disk works.
    const auto measure = [](double& sum, const auto& work) {
        // std::clock counts the processor's time of the whole process. The sums are in
        // microseconds: 0.002 seconds add 2000.
        const auto begin = std::clock();
        work();
        sum += 1e6 * double(std::clock() - begin) / CLOCKS_PER_SEC;
    };
    const WordSearch dictionary("en");
    for (int levels = 0; levels < 100; levels++) {
        Play play(
            "0 0 0 0 0 0 0 0 0\n"
            "0 0 0 0 0 0 0 0 0\n"
            "0 0 b 0 0 0 b 0 0\n"
            "0 0 b 0 0 0 b 0 0\n"
            "0 0 0 m t m 0 0 0\n"
            "0 0 0 m t m 0 0 0\n"
            "r r 0 0 0 0 0 r r\n"
            "r r 0 0 0 0 0 r r\n"
            "0 0 0 0 0 0 0 0 0",
            {{"challenge_value", 22}, {"goals", Value::List{Value::Object{{"type", "points"}, {"amount", 1000000}}}}});
        // One letter for each cell of 9 × 9, dealt out in the order of the pieces.
        const auto letters = LevelPieceUtil::getPieceValues(nullptr, 81);
        for (size_t i = 0; i < play.view().levelPieces->vPieces().size(); i++) play.view().levelPieces->vPieces()[i]->letter = letters[i];
        while (!play.controller.isLevelEnded) {
            std::vector<PieceView*> best;
            measure(searching, [&] {
                dictionary.search(*play.view().levelPieces, [&](std::string_view word, WordSearch::Way way) {
                    // Among words of the same length the first one found stays, since a later one
                    // has to be longer. Used words are passed over, so the robot can't repeat
                    // itself for ever.
                    if (way.size() > best.size() && !play.level().isWordUsed(word)) best.assign(way.begin(), way.end());
                });
            });
            if (best.empty()) break;
            measure(playing, [&] {
                for (auto* const piece : best) {
                    const auto [x, y] = MobilePieceView::getPosition(piece->grid());
                    const auto& layer = *play.view().grid->sprite;
                    // Half a tile further, the finger touches the middle of a piece and not its
                    // corner.
                    const double half = MobilePieceView::size() / 2;
                    const auto phase = piece == best.front() ? Touch::began : Touch::moved;
                    Stage::get().touch(phase, 0, {layer.x + x + half, layer.y + y + half});
                }
                Stage::get().touch(Touch::ended, 0, {});
                // Time passes before the first question, for the touches are delivered within a
                // step. At 60 steps a second, 0.1 seconds are 6 steps.
                do {
                    Steps::advance(0.1);
                    steps += 6;
                } while (play.view().hasPiecesMoving());
            });
            moves++;
        }
        measure(ending, [&] { Steps::advance(10); });
    }
    double resting = 0;
    {
        Play play("0 0 0 0 0 0 0 0 0\n0 0 0 0 0 0 0 0 0\n0 0 0 0 0 0 0 0 0\nm m m n9 n9 0 0 0 0\n0 0 0 0 0 0 0 0 0");
        measure(resting, [&] { Steps::advance(1000); });
    }
    // 1000 seconds of 60 steps each are 60000 steps.
    Bench::report("a step of a board at rest", resting / 60000, "µs");
    Bench::report("finding words", searching / moves, "µs");
    Bench::report(Text::join("a move of ", steps / moves, " steps"), playing / moves, "µs");
    Bench::report("the end of a level", ending / 100, "µs");
    // All three sums count here. At 400 µs for a move it comes to 2500 a second, which uses 0.8 of
    // the budget.
    Bench::report("moves a second on one core", 1e6 * moves / (searching + playing + ending), "", 2000, Bench::atLeast);
});
