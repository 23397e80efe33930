/*
 * Plays 200 boards of one layout and adds up separately the time for building a board, for
 * searching it and for playing the word found. Each round of the inner loop searches all words,
 * keeps the longest, plays it and lets new letters fall, until the level is over or no word is
 * left. The sums are divided by levels or by moves at the end.
 */
#include "base/player/UserDataController.h"
#include "bench/Bench.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/level/rules/PieceScoreUtil.h"
#include "harness/Board.h"
#include "harness/WordSearch.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

// What the rules cost a robot that always plays the longest word.
static const Bench rules("rules", [] {
    Random::rules().seed(1);
    UserDataController::getInstance().model.maxLevel = 300;

    double reading = 0, searching = 0, playing = 0;
    const auto measure = [](double& sum, const auto& work) { sum += Bench::milliseconds(1, work) * 1000; };
    const auto file = levelFile(
        "0 0 0 0 0 0 0 0 0\n"
        "0 0 0 0 0 0 0 0 0\n"
        "0 0 b 0 0 0 b 0 0\n"
        "0 0 b 0 0 0 b 0 0\n"
        "0 0 0 m t m 0 0 0\n"
        "0 0 0 m t m 0 0 0\n"
        "r r 0 0 0 0 0 r r\n"
        "r r 0 0 0 0 0 r r\n"
        "0 0 0 0 0 0 0 0 0",
        {{"challenge_value", 20}, {"goals", Value::List{Value::Object{{"type", "points"}, {"amount", 1000000}}}}});
    // Fetched before the loops, so that getting the dictionary ready is not charged to the first
    // search.
    const auto& dictionary = WordSearch::of("en");

    int levels = 0, moves = 0, words = 0;
    for (; levels < 200; levels++) {
        std::unique_ptr<Board> board;
        measure(reading, [&] { board = std::make_unique<Board>(file); });
        // One letter for each cell of the 9 by 9 board; a board with fewer pieces leaves the rest
        // unused.
        const auto letters = LevelPieceUtil::getPieceValues(nullptr, 81);
        for (size_t i = 0; i < board->pieces->vPieces().size(); i++) board->pieces->vPieces()[i]->letter = letters[i];
        while (!board->level->isGameOver()) {
            std::vector<Ref<PieceView>> best;
            measure(searching, [&] {
                dictionary.search(*board->pieces, [&](WordSearch::Way way) {
                    words++;
                    // Only a longer word replaces the best, so the first of equal length stays:
                    // after one of 5 letters, another of 5 is passed over.
                    if (way.size() <= best.size()) return;
                    best.clear();
                    for (auto* const piece : way) best.push_back(refTo(piece));
                });
            });
            if (best.empty()) break;
            measure(playing, [&] {
                // Called for its time alone, and before play, which takes the pieces off the
                // board.
                PieceScoreUtil::getPoints(best, *board->pieces);
                board->play(best);
                board->fall(LevelPieceUtil::getPieceValues(board->pieces.get(), int(best.size())));
            });
            moves++;
        }
    }
    Bench::report("reading a level and building its board", reading / levels, "µs");
    // A division of whole numbers: 1999 words in 100 moves are reported as 19.
    Bench::report(Text::join("finding ", words / moves, " words on a board"), searching / moves, "µs");
    Bench::report("playing the longest", playing / moves, "µs");
});
