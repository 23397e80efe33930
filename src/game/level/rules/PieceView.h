#pragma once
#include "game/level/rules/Cell.h"
#include "game/level/rules/PieceModel.h"
#include "runtime/core/Owner.h"

class LevelInstancePieces;
struct PieceEvent;

// A tile of the board: what it is, where it stands and what happens to it. All rules and counts are here; the tile that the phone shows
// (MobilePieceView) does the same and draws it.
class PieceView : public Owner, public PieceModel {
public:
    explicit PieceView(PieceModel model) : PieceModel(std::move(model)) {}
    virtual void build();
    virtual void destroy();
    bool exists() const { return !hasEnded(); }

    // Its cell. It stays known after the tile has left the board.
    Cell grid() const { return cell; }
    void setGrid(Cell grid);
    LevelInstancePieces* board = nullptr;  // none before it joins and after it has left

    // On its way: the cells where it still has to turn or land, the next one first.
    std::vector<Cell> currentTrajectory;
    bool isOnTrajectory = false;      // between two of them
    bool isHolePieceFalling = false;  // a hat that has begun to fall
    bool goDownHole = false;          // a hat above its exit

    // What is it?
    // Also a bomb, an illusion, a moving blocker. An opened rocket box holds none.
    bool isLetter() const { return !isBox() && !isHat() && !isRock() && !isFireworks; }
    bool isBox() const { return boxLayers > 0; }
    bool isRock() const { return kind == Kind::rock; }
    bool isHat() const { return kind == Kind::hat; }
    bool isBomb() const { return kind == Kind::bomb; }
    bool isIllusion() const { return kind == Kind::illusion; }
    bool isMovingObstacle() const { return kind == Kind::movingObstacle; }
    bool isBreakeableBox() const { return (isBox() && !isRock()) || isMovingObstacle(); }
    bool isSpecial() const { return color != Color::none; }
    bool isBlue() const { return color == Color::blue; }
    bool isGreen() const { return color == Color::green; }
    bool isPink() const { return color == Color::pink; }
    bool canBecomeSpecial() const { return isLetter() && !isMovingObstacle() && !isSpecial(); }
    bool isUnderMoss() const { return mossLayers > 0; }
    int getIlustionLevel() const { return isIllusion() ? illusion : 0; }
    int getMossLevel() const;  // 3 and 2 under moss, 1 on any other obstacle
    bool wasBox = false;       // or a moving blocker, at any time; never read

    // What it is worth when it goes; `base` is PieceScoreUtil's value of its kind.
    int getPoints(int base) const;

    // Touch. Boxes and hats made from letters still take it: lifting the finger over them ends a word.
    bool hasEvent = false;
    void addEvents();
    void removeEvents() { hasEvent = false; }

    // Chosen by the player; gold while the word is right.
    bool selected = false, isGold = false;
    virtual void select();
    virtual void unselect();
    virtual void gold();
    virtual void ungold();

    // It lies where a blast of the chosen word would reach. Coloured tiles pass the mark on.
    bool hasToExplode = false;
    virtual bool markToExplode(bool mark);  // whether it is marked now
    virtual void hideMark() {}              // the mark stays, unseen
    // Marks the tiles that a blast of this tile would hit, as if it had the colour `as`.
    void checkSpecialExplosion(bool mark, Color as = Color::none, bool hideMark = false);

    // Changes.
    virtual void turnToSpecial(Color color, bool shouldCreateScore = false);
    virtual void turnToBomb(int increase = 0);  // shows so many moves more than timerBomb
    virtual void resetBomb();                   // one that shows 1 gets 3 moves
    virtual void turnToIlusion(int level = 1);
    virtual void backToIlusion();  // a word or a blast wears down a super or mega illusion
    virtual void box(int layers = 1);
    virtual void unbox();  // one layer less, or the moving blocker away
    virtual void removeMossOver();
    virtual void turnToMovingObstacle();
    virtual void setAsHoleMatch();  // a hat

    // A coloured tile goes off; the rules strike its neighbours themselves.
    virtual void blast() {}
    // Leaves the board with its points, or loses a layer of moss and stays.
    bool hasExploded = false;
    bool ignoreMossRemove = false;  // the moss on the ground outlasts it
    virtual void explode();
    // Adds its points, once, and clears the moss on the ground under it.
    void createScore(int base);
    void createBoxScore();

protected:
    // After every move illusions change their letter and bombs tick.
    void onMutatePieces(const PieceEvent& event);
    virtual void changeLetter();  // the old letter takes 0.25 s to fade
    virtual void setPieceChar(char next) { letter = next; }
    virtual void updateBombTimer();  // one move less
    virtual void onBombExplode();    // gone after 2 s
    virtual void removeFromVetor();  // destroys it and takes it off the board

private:
    void checkBomb();

    Cell cell = NOWHERE;
    bool hasCreatedScore = false;
    bool isArmed = false;         // 2 s after it became a bomb, so that the move which made it doesn't count
    bool canTick = true;          // once a second
    bool canChangeLetter = true;  // once in 0.2 s
};
