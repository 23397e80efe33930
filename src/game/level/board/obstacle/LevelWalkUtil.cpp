/*
 * Carries tiles on conveyor cells one step along, round the edge if need be. movePieces starts the
 * walks and collects the targets, then sets the new cells together, has the holes managed, and
 * leaves unlocking and the frogs to timers.
 */
#include "game/level/board/obstacle/LevelWalkUtil.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"

// Comparisons count as 0 or 1: 'l' gives {-1, 0}, 'd' gives {0, 1}, and any other character no
// step.
static Cell getStep(char direction) { return {(direction == 'r') - (direction == 'l'), (direction == 'd') - (direction == 'u')}; }

char LevelWalkUtil::getNextDirection(const LevelModel& level, const LevelWalkerModel& walker) {
    const auto [right, down] = getStep(walker.direction);
    return level.getCell({walker.grid.x + right, walker.grid.y + down}).walker;
}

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
        const auto [right, down] = getStep(direction);
        // Adding the size before the remainder keeps it from being negative: with 8 columns, a
        // step left from 0 gives (-1 + 8) % 8 = 7.
        const Cell next{from.x + right, from.y + down}, to{(next.x + col) % col, (next.y + row) % row};
        // The walk starts one step before the target, not at the old cell. A tile that wraps to
        // column 7 going left thus comes in from 8 instead of crossing the board.
        MobilePieceView::of(*piece).walk({to.x - right, to.y - down}, to);
        moves.push_back({refTo(piece), to});
    }
    // In the same step, or one that begins to fall meanwhile would be called back.
    for (const auto& [piece, to] : moves) piece->setGrid(to);
    view.conveyorsMoved = Moment::now(0.1);
    view.manageHolePieces();
    delayedCall(1, {&view, [&view] {
                        EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
                        view.grid->sprite->touchable = true;
                    }});
    // With false no frog jumps; once the board rests, this only starts the second in which further
    // requests are dropped.
    delayedCall(1.1, {&view, [&view] {
                          if (view.frog) view.frog->refreshFrogs(false);
                      }});
}
