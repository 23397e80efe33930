#pragma once
#include <optional>

#include "game/level/board/LevelGridView.h"
#include "game/level/rules/Cell.h"
#include "runtime/display/Container.h"
#include "runtime/time/Moment.h"

class LevelView;
class MobilePieceView;
class PieceView;

// The board on the screen: the layer on which its tiles lie, and the finger on them. A word is drawn from tile to tile, or tapped together:
// then a tap on a chosen tile ends it, and one far away drops it.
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
    // The tile that is to be seen under the finger, also while it falls; in a gap the one of that cell, or none.
    PieceView* getPieceUnder(const Touch& touch) const;
    bool isCovered(Cell cell) const;  // by ice or a frog

private:
    // From where a finger comes down to where it is lifted.
    struct Stroke {
        int finger;
        Moment began = Moment::now();
        enum {
            seeks,  // it has reached no letter yet
            taps,   // the word stays open for more taps
            draws,  // the word ends where it is lifted
        } state = seeks;
        Ref<MobilePieceView> start = {};  // of a tap that begins a word: whoever goes on from there draws
    };

    void onTouch(const Touch& touch);
    void dropRestingFinger();
    void begin(const Ref<MobilePieceView>& piece, bool isTap);
    void goOn(const Ref<MobilePieceView>& piece);
    void lift(const Stroke& done, const MobilePieceView* piece);

    Ref<MobilePieceView> getPieceByPosition(Point point, bool isDragged) const;
    static Cell getCell(Point point);

    LevelView& view;
    std::optional<Stroke> stroke;  // of one finger at a time
};
