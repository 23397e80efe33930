#pragma once
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/PieceView.h"
#include "harness/Board.h"
#include "runtime/time/Steps.h"

// A level under a player's finger, on a stage without a window. Its rows are cell codes, as in Board; tiles that name no letter are a Z.
//
//     Play play("D O G\n"
//               "C A T");
//     play.drag("CAT");
//     EXPECT_EQ(play.text(), "***\nDOG\n");
struct Play {
    // By a player at highest level 30, unless the test has set another.
    explicit Play(const char* rows, const Value::Object& changes = {});
    ~Play();

    // All that there are, unless a package with dictionaries has been set. The last is rare.
    static constexpr std::string_view WORDS[] = {"CAT",  "DOG",   "CART",   "HEART",   "HEARTS",   "AAA",
                                                 "AAAA", "AAAAA", "AAAAAA", "AAAAAAA", "AAAAAAAA", "QAT"};

    LevelController& controller = LevelController::getInstance();
    LevelModel& level() const { return *controller.currLevelModel; }
    LevelView& view() const { return *controller.view; }
    PieceView* at(int x, int y) const { return view().levelPieces->at({x, y}); }

    // The finger draws over the tiles of these letters, without a pause. Each is the first of its letter, from the top; only if there
    // is none any more, one that has come in.
    void drag(std::string_view letters) const;
    void touch(Touch::Phase phase, char letter) const;
    void tap(char letter) const;
    // The same, and waits until everything has come to rest.
    void play(std::string_view word, double seconds = 6) const;

    // Letters by rows, small ones in boxes. "*" has come in since the start, "@" is a hat, "#" a rock, "?" an illusion, "." nothing.
    std::string text() const;

private:
    Point find(char letter) const;
    bool isOld(const PieceView& piece) const;

    std::vector<Ref<PieceView>> first;
};
