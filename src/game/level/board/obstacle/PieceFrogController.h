#pragma once
#include <vector>

#include "game/level/rules/Cell.h"
#include "runtime/core/Owner.h"

class LevelView;
class MobilePieceFrog;

// The frogs of a board. Each keeps the finger off the tile that it sits on, and jumps to another one after every word.
class PieceFrogController : public Owner {
public:
    explicit PieceFrogController(LevelView& view) : view(view) {}
    void build();
    void destroy();

    bool isFrogAt(Cell grid) const;
    // As soon as the board is at rest they jump. Not twice within a second.
    void refreshFrogs(bool jump = true);

private:
    struct Frog {
        Cell currentGrid;
        Ref<MobilePieceFrog> picture;  // none without a window
    };

    void createFrogs();
    std::vector<Cell> getValidPositions() const;
    void jump(Frog& frog);

    LevelView& view;
    std::vector<Frog> vFrogs;
    bool canRefreshEvents = true;
};
