#pragma once
#include <filesystem>

#include "tools/levels/Painter.h"
#include "tools/levels/Writer.h"

// Finds boards, moves and points for stars, so that levels are as easy or hard as the wave wants them: robots play, and it counts.
class Tuner {
public:
    Tuner(const Road& road, const Writer& writer, std::filesystem::path folder)
        : road(road), writer(writer), painter(road), folder(std::move(folder)) {}

    struct Effort {
        int plays = 12;       // in each language, for a first look at a board
        int rounds = 4;       // new boards for levels that nothing fits
        bool isFresh = true;  // draws all boards anew; otherwise goes on from the files
    };
    // Writes the files of these levels, and tells what it could not make good.
    void tune(const std::vector<int>& levels, const Effort& effort);

    // One line a level: what it is, and how it is played.
    void report(const std::vector<int>& levels, int plays);

    // The first board that a fresh start would try.
    Value sketch(int level) const;

    std::filesystem::path pathOf(int level) const;

private:
    struct Draft {
        int level = 0, variant = 0;
        double size = 9;  // moves that it was drawn for
        Value file;
        int moves = 0;       // at the first try
        double error = 1e9;  // how far from what it should be
    };
    Draft begin(int level) const;
    bool draw(Draft& draft) const;
    void judge(std::vector<Draft*>& drafts, int plays, uint64_t seed) const;
    void write(const Draft& draft) const;

    const Road& road;
    const Writer& writer;
    const Painter painter;
    const std::filesystem::path folder;
};
