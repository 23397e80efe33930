/*
 * Moves each tile that stands on a conveyor one cell along, then gives the board back to the
 * player. movePieces first collects the moves and starts the slides, and delayed calls then change
 * the cells, lift the lock and look for frogs and hats. It relies on LevelView::initWalker having
 * locked the board. checkMark tells each tile which belt it now stands on.
 */
#include "game/level/board/LevelWalkUtil.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/board/PieceFrogController.h"

void LevelWalkUtil::movePieces(LevelView& view) {
    struct Move {
        Ref<PieceView> piece;
        Cell to;
    };
    std::vector<Move> moves;
    const int col = view.model->col, row = view.model->row;
    for (const auto& [from, direction] : view.model->vWalker) {
        auto* const piece = view.levelPieces->at(from);
        if (!piece) continue;
        const int right = (direction == 'r') - (direction == 'l'), down = (direction == 'd') - (direction == 'u');
        // Belts wrap round the edge: on 7 columns, x = 6 going right gives next 7 and to 0, while
        // x = 0 going left gives -1 and to 6.
        const Cell next{from.x + right, from.y + down}, to{(next.x + col) % col, (next.y + row) % row};
        auto& shown = MobilePieceView::of(*piece);
        // A tile that wraps is first put one cell outside the opposite edge, so it slides in from
        // there and doesn't cross the whole board.
        if (to != next) shown.place(MobilePieceView::getPosition({to.x - right, to.y - down}));
        const auto [x, y] = MobilePieceView::getPosition(to);
        tween(shown.sprite, 1).delay(0.1).to(Prop::x, x).to(Prop::y, y).ease(Ease::linear);
        shown.moments.walks = Moment::now(0.1);
        moves.push_back({refTo(piece), to});
    }
    // All cells change together, after the loop has read them. Changed one by one, a tile could
    // land on a cell whose own tile hadn't been looked up yet.
    delayedCall(0.1, {&view, [moves] {
                          for (const auto& [piece, to] : moves) {
                              // A tile that was taken from the board in the meantime keeps its old
                              // cell.
                              if (piece->board) piece->setGrid(to);
                          }
                      }});
    delayedCall(1, {&view, [&view] {
                        EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
                        view.grid->sprite->touchable = true;
                        checkMark(view);
                    }});
    // The slide ends at 0.1 + 1 seconds, and only then may a hat over an exit start to leave.
    delayedCall(1.1, {&view, [&view] {
                          if (view.frog) view.frog->refreshFrogs(false);
                          view.manageHolePieces();
                      }});
}

void LevelWalkUtil::checkMark(LevelView& view) {
    if (view.model->vWalker.empty()) return;
    // Cleared first, so a tile that was carried off its belt doesn't keep the old direction.
    for (const auto& piece : view.levelPieces->vPieces()) MobilePieceView::of(*piece).walkerDirection = 0;
    for (const auto& [grid, direction] : view.model->vWalker) {
        if (auto* const piece = view.levelPieces->at(grid)) MobilePieceView::of(*piece).walkerDirection = direction;
    }
}
