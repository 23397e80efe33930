/*
 * Paints the links between the chosen tiles from their present positions on each call; apart from
 * the textures, fetched once, it keeps nothing. Both layers walk the word through forEachStep(),
 * which sets a turned brush on each joint, and the upper one paints its halos before that.
 */
#include "game/level/board/MobileLevelLines.h"

#include "game/level/board/BoardLayer.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/Motion.h"
#include "game/level/board/piece/MobilePieceView.h"

namespace {

using namespace Motion;

Point middleOf(const MobilePieceView& piece) { return BoardLayer::middleAt({piece.sprite->x, piece.sprite->y}); }
uint32_t getLight(const PieceView& piece) { return piece.isGold ? 0xFFC81E : 0xFFFFFF; }

// Calls back with every tile of the word but the first, and a brush that points at it from halfway.
template <class Paint>
void forEachStep(const LevelView& view, const Brush& brush, Paint paint) {
    const auto& word = view.vPiecesSelected;
    for (size_t i = 1; i < word.size(); i++) {
        // A tile that has left the board breaks the chain here: its neighbours are not joined
        // across the gap.
        if (!word[i - 1]->board || !word[i]->board) continue;
        const auto& piece = MobilePieceView::of(*word[i]);
        const Point from = middleOf(MobilePieceView::of(*word[i - 1])), to = middleOf(piece);
        // The angle is 0 for a step to the right and, as y grows downwards, a quarter turn for one
        // straight down.
        paint(piece, brush.at({(from.x + to.x) / 2, (from.y + to.y) / 2}, 1, 1, std::atan2(to.y - from.y, to.x - from.x)));
    }
}

}

void MobileLevelLines::paintBand(const LevelView& view, const Brush& brush) {
    static const auto band = PieceTextures::get("Band.png");
    forEachStep(view, brush, [](const MobilePieceView& piece, const Brush& step) {
        // Centred on the joint, in the light of the later tile: a step onto a gold tile is gold.
        step.stretch(band, {-16, -13, 32, 26}, getLight(piece));
    });
}

void MobileLevelLines::paintLines(const LevelView& view, const Brush& brush) {
    static const auto halo = PieceTextures::get("Halo.png"), arrow = PieceTextures::get("LinkerArrow.png");
    const auto& word = view.vPiecesSelected;
    for (size_t i = 0; i < word.size(); i++) {
        if (!word[i]->board) continue;
        const auto& piece = MobilePieceView::of(*word[i]);
        // It closes in on the tile; along a right word, light runs from the first letter to the last.
        const double near = piece.moments.pressed.progress(0.14), size = 1.3 - 0.3 * Ease::quadOut(near);
        // The halo starts unseen at 1.3 times its size and is complete after 0.14 seconds; at half
        // that time it stands at 1.075 and half faded in.
        const Brush around = brush.at(middleOf(piece), size, size).faded(near);
        around.picture(halo, {}, getLight(piece));
        if (piece.isGold) around.shining().faded(0.45 * wave(0.9, 0.12 * double(i))).picture(halo);
    }
    forEachStep(view, brush, [](const MobilePieceView& piece, const Brush& step) {
        step.scaled(Ease::springOut(piece.moments.pressed.progress(0.3))).stretch(arrow, {-8, -8, 16, 16});
    });
}
