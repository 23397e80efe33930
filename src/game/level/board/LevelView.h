#pragma once
#include <set>

#include "game/level/board/MobileLevelGridView.h"
#include "game/level/board/MobileLevelWordView.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/PieceView.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Moment.h"

class PieceFrogController;

// The board of one attempt at a level: the word that the player chooses, what it does to the tiles, how others fall in, and the board's own
// turn after every word.
class LevelView : public Owner {
public:
    static constexpr double EXTRA_X = 13.5;           // from the board's edge to its first tile, in the art's pixels
    static constexpr double TIME_STEP = 1000 / 30.0;  // milliseconds; two of them after a word the first tile falls

    void createLevel(const Ref<LevelModel>& level);
    void hide();  // slides out, then destroys itself
    void destroy();

    Ref<LevelModel> model;
    std::unique_ptr<LevelInstancePieces> levelPieces;
    Ref<MobileLevelGridView> grid;
    Ref<MobileLevelWordView> levelWord;
    Ref<PieceFrogController> frog;  // none on a level without frogs
    int blows = 0;                  // of rockets and powers: on their way, or just struck. What they bring down is still to fall
    std::vector<Moment> machinesFired;
    Moment conveyorsMoved;

    // The word being chosen, by the finger or a power.
    std::vector<Ref<PieceView>> vPiecesSelected;
    void doPieceSelected(PieceView& piece);  // begins one
    void doOver(PieceView& piece);           // goes on to a neighbour, or back to a tile that is chosen
    void onPieceReleased();                  // ends it
    void cancelSelection();

    // Sets off a single tile.
    void explodePiece(PieceView& piece, bool shouldFallPieces = true);

    // Fills the gaps: what stands above falls, new tiles follow. It goes on until the board is full, and looks again a little later.
    void forceFallPieces();

    Point getCenter(Cell cell) const;  // on the stage
    bool hasPiecesMoving() const;
    bool isAnimatingHat() const;  // one is on its way out
    // A hat has come to its exit.
    void manageHolePieceCallback(PieceView& hat);
    // After belts have moved: hats that now stand above an exit leave.
    void manageHolePieces();
    void resetBombs();

    // Lays the tiles out as the classic layer would have them (LevelGlobal::PIECE_SCALE_PCT), or all in its corner.
    void positePieces();
    void positePiecesZero();

    // After a won level: every move left makes a coloured tile, then all of those go off.
    void checkExtra(Callback whenDone);
    // The same, after those that are there already have gone off. Only once.
    void explodeSpecials(Callback whenDone);

private:
    std::string getWord() const;
    bool isValidWord(const std::string& word) const;
    void refreshWord();
    void playWord(const std::string& word);
    void refreshPieces(const std::vector<Ref<PieceView>>& pieces, bool shouldFallPieces);
    void explodePieces(const std::vector<Ref<PieceView>>& pieces);

    Ref<PieceView> addPiece(PieceModel piece, Cell grid, Point position);
    void leaveSpecial(const std::vector<Ref<PieceView>>& word);
    void continueFall(int counter);  // of the tries to fill a gap
    bool calculatePiecesRoutes();
    void createNewPieces(const std::vector<int>& free, bool hasMoved, int counter);
    bool wantsHat(int column) const;
    void manageHolePiece(PieceView& piece);

    void initWalker();

    void turnToSpecial();

    // Since tiles were last taken away. A tile passes each portal once, or a ring of portals would send it round for ever.
    std::set<std::pair<const PieceView*, char>> portalsPassed;
    int fallsToCome = 0;          // after what has gone off just now
    bool canCreateHat = false;    // one after every word
    bool lastUpdateCall = false;  // tiles have moved since the last look at a board at rest
    TimedCall nextFall;           // the next try to fill a gap that stays
    TimedCall walkerWait;
    double walkerTime = 0;  // seconds until the last new tile has landed; 0 when there are none since the conveyors last moved
    int turn = 0;           // words so far
    bool checkedSpecial = false;
};
