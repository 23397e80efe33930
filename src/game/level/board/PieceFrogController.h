#pragma once
#include "game/level/rules/Cell.h"
#include "runtime/display/MovieClip.h"

class LevelView;

// The frogs of a board. Each keeps the finger off the tile that it sits on, and jumps to another one after every word.
class PieceFrogController : public Owner {
public:
    explicit PieceFrogController(LevelView& view) : view(view) {}
    void build();
    void destroy();

    bool isFrogAt(Cell grid) const;
    // As soon as the board is at rest they come to the top of it, and jump. Not twice within a second.
    void refreshFrogs(bool jump = true);
    void backToGrid();  // so that they leave with the board

private:
    struct Frog {
        Cell currentGrid;
        Ref<MovieClip> picture;
        Ref<Tweenable> path;  // of its jump
    };

    void createFrogs();
    std::vector<Cell> getValidPositions() const;
    Point getPosition(const Frog& frog) const;
    void jump(Frog& frog);

    LevelView& view;
    std::vector<Frog> vFrogs;
    bool canRefreshEvents = true;
};
