#pragma once
#include <algorithm>
#include <array>

#include "game/tutorial/MobileTutorialLevel.h"

// The lessons that levels begin with. While one runs, the board takes only the touches that it passes on.
class TutorialController : public Owner {
public:
    static TutorialController& getInstance() { return single<TutorialController>(); }

    Ref<MobileTutorialLevel> level;  // running

    // In the order of a play: the level is chosen; its board is built, perhaps for a player who keeps losing; the play begins; a word is
    // found, still on the board; the board goes.
    void initGame(int number);
    void initPower();
    void create();
    void pieceReleased();
    void destroy();

    static bool hasTutorial(int level) {
        constexpr std::array LEVELS = {1, 2, 4, 6, 9, 10, 11, 14, 21, 29, 97, 201};
        return std::find(LEVELS.begin(), LEVELS.end(), level) != LEVELS.end();
    }
};
