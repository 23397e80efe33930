#pragma once
#include "game/level/board/LevelGridView.h"
#include "game/level/rules/Cell.h"
#include "runtime/display/Container.h"

class LevelView;
class MobilePieceView;
class PieceView;

// The board on the screen: the layer on which its tiles lie, and the finger on them. A word is dragged from tile to tile, or tapped
// together: then a tap on a chosen tile ends it, and one far away drops it.
class MobileLevelGridView : public LevelGridView {
public:
    explicit MobileLevelGridView(LevelView& view) : view(view) {}
    void build();
    void hide(Callback whenGone);  // it slides out with all that is on it
    void destroy();

    const Ref<Container> sprite = make<Container>();  // its place on the stage is that of the board
    const Ref<Container> cover = make<Container>();   // above it, for what may reach beyond its edge; it goes where the board goes

    // The finger draws a word. Lessons allow only some of the tiles.
    void play(const Touch& touch, const std::vector<Cell>& allowed = {});
    // The tile on the cell under the finger, or none.
    PieceView* getPieceUnder(const Touch& touch) const;
    bool isCovered(Cell cell) const;  // by ice or a frog

private:
    void onTouch(const Touch& touch);
    void began(const Ref<MobilePieceView>& piece);
    void moved(const Ref<MobilePieceView>& piece);
    void ended();

    Ref<MobilePieceView> getPieceByPosition(Point point, bool isDragged) const;
    static Cell getCell(Point point);

    LevelView& view;
    int finger = -1;                            // the one that is followed, while it is down
    bool hasBegun = false;                      // a word
    bool isTapping = false;                     // it together
    Ref<MobilePieceView> lastPiece, overPiece;  // where the finger came down; dragged over last
};
