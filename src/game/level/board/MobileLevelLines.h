#pragma once

struct Brush;
class LevelView;

// What ties the chosen tiles into a word: two layers of the board (BoardLayer), which follow the choice by themselves.
struct MobileLevelLines {
    static void paintBand(const LevelView& view, const Brush& brush);   // below the tiles
    static void paintLines(const LevelView& view, const Brush& brush);  // above them: a light around each, and arrows between them
};
