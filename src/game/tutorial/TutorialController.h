#pragma once
#include <algorithm>
#include <array>

#include "game/tutorial/MobileTutorialLevel.h"

// The lessons that levels begin with. While one runs, the board takes only the touches that it passes on.
class TutorialController : public Owner {
public:
    static TutorialController& getInstance() { return single<TutorialController>(); }

    Ref<MobileTutorialLevel> level;  // running

    void initGame(int number);  // picks the level's lesson, if it has one
    void initPower();           // replaces it by advice for a player who keeps losing the level
    void create();              // shows the current step
    void pieceReleased();       // a word was accepted: the step is done
    void destroy();             // ends the lesson

    static bool hasTutorial(int level) {
        constexpr std::array LEVELS = {1, 2, 4, 6, 9, 10, 11, 14, 21, 29, 97, 201};
        return std::find(LEVELS.begin(), LEVELS.end(), level) != LEVELS.end();
    }
};
