#pragma once
#include <optional>

#include "game/level/board/piece/PieceMoments.h"
#include "game/level/rules/PieceView.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"

// A tile as the phone shows it: its sprite lies on the board, follows the tile from cell to cell, and flies off when it explodes.
class MobilePieceView : public PieceView {
public:
    using PieceView::PieceView;
    ~MobilePieceView() override { sprite->removeFromParent(); }
    void build() override;
    void destroy() override;

    // All tiles of a LevelView are of this kind.
    static MobilePieceView& of(PieceView& piece) { return static_cast<MobilePieceView&>(piece); }

    const Ref<Container> sprite = make<Container>();
    static double size();                                  // of a tile, in pixels
    static Point getPosition(Cell grid);                   // of a sprite on that cell, in the board's layer
    void place(Point position);                            // puts the sprite there at once
    Point getMiddle() const;                               // of the sprite, on the stage
    bool isMoving() const { return isTweening(*sprite); }  // or about to

    // After so many seconds the sprite sets out along currentTrajectory. With `force` it drops to its cell when there is no such way.
    void refreshPosition(double wait, bool force = false);
    // It falls from above the board, and is not seen until it comes out from under the frame over that cell.
    void comeOutAt(Cell entry);
    // A belt moves the tile one cell. When `from` is beyond the board, the tile leaves at one edge and comes in at the opposite one.
    void walk(Cell from, Cell to);
    // It has been given another cell, and glides there in a second.
    void tweenToGridPosition(double (*ease)(double) = Ease::quintIn);
    // A tile on a portal sinks into it and comes out of `entrance`, at the top of the board.
    void tweenExitBellow(Cell entrance);
    // A hat that has come to rest above its exit leaves the board there.
    void manageGoingToHole();

    void explode() override;
    void update();  // its flight, once a frame

    // Without a window nobody sees it, and there is no picture.
    void showPicture();
    // The times from which the picture is animated.
    PieceMoments moments;
    // While the tile passes the board's edge or a portal. In the coordinates of the board's layer.
    struct Passage {
        Rect seen;        // the tile is clipped to it
        Point twin = {};  // the offset of a second copy, for a belt that wraps around
    };
    std::optional<Passage> passage;
    bool isWhite = false;       // a power hovers over it
    bool isMarkHidden = false;  // its mark for a blast isn't shown

    void select() override;
    void gold() override;
    void refuse();             // its word was not accepted
    void appear(double wait);  // a long word leaves this tile behind
    void showChange();         // it has become something else
    bool markToExplode(bool mark) override;
    void hideMark() override { isMarkHidden = true; }
    void turnToSpecial(Color color, bool shouldCreateScore = false) override;
    void turnToBomb(int increase = 0) override;
    void resetBomb() override;
    void turnToIlusion(int level = 1) override;
    void backToIlusion() override;
    void box(int layers = 1) override;
    void unbox() override;
    void removeMossOver() override;
    void blast() override;

    bool wasHelp = false;  // a hint has shown it, and no word has used a hint since

    // Chosen already: by a saucer on its way, by a rocket, by the bonus at the end of the level.
    bool isBeingUpdated = false, isGonnaBeDestroyed = false, isGonnaBeUsed = false;

protected:
    void changeLetter() override;
    void updateBombTimer() override;
    void onBombExplode() override;
    void removeFromVetor() override;

private:
    void startStep(bool force);
    void moveTo(Cell grid, double seconds, double (*ease)(double));
    void onCompleteTrajectoryStep();
    double getTimeToAnimation() const;
    void tweenBellowComplete();
    void liftToFront();
    void sparkle();
    bool liesOnMoss() const;

    bool isMovingToTeleport = false;
    Point velocity, thrown;  // pixels a frame: its own, and what a blast adds
    TimedCall nextSparkle;
};
