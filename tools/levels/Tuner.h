#pragma once
#include <optional>

#include "tools/levels/BoardPainter.h"
#include "tools/levels/Trial.h"
#include "tools/levels/Writer.h"

// Finds boards, moves and points for stars, so that levels are as easy or hard as the wave wants them: it puts one board after the other on
// trial, until one is good.
class Tuner {
public:
    Tuner(const Road& road, const Writer& writer, std::filesystem::path folder);

    // Writes the file of each level as soon as it is settled, and tells what it could not make good. A fresh start draws all boards anew;
    // otherwise those of the files have the first trial. Boards that were written by hand always stay.
    void tune(const std::vector<int>& levels, bool isFresh);

    // The first board that a fresh start would try.
    Value sketch(int level);

private:
    struct Search {
        int level = 0, tries = 0, rounds = 0;
        int variant = 0;
        double size = 9;               // moves that the next board is painted for
        int ease = 0;                  // of a drawn board, see Sketch::ease
        int lean = 0;                  // steps by which the first of two goals is made harder; below 0, the second
        bool areGoalsSwapped = false;  // on the board that is on trial
        bool isLast = false;
        Trial::Freedom freedom;
        std::optional<Trial> trial;
        std::vector<Trial> shelved;  // boards that were not good enough
    };
    Search begin(int level) const;
    Value draw(Search& search);
    void tryAnother(Search& search);
    static bool takeBestFromShelf(Search& search);
    bool isSettled(Search& search);

    const Road& road;
    const Writer& writer;
    const BoardPainter painter;
    const std::filesystem::path folder;

    struct Look {
        std::string outline;
        LevelFile::Picture picture;
    };
    static Look lookOf(const Value& file) { return {LevelFile::outlineOf(file), LevelFile::pictureOf(file)}; }
    bool isKnown(int level, const Look& look) const;  // from a board so near on the road that players remember it
    std::map<int, Look> looks;                        // of all levels
};
