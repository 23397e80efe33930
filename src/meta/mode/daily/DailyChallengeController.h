#pragma once
#include "base/player/Prize.h"
#include "runtime/core/Owner.h"

class DailyChallengeView;

// Three levels of the map a day, in a row, for a prize. Between them the player stays on the game's screen, with the challenge's window.
class DailyChallengeController : public Owner {
public:
    static DailyChallengeController& getInstance() { return single<DailyChallengeController>(); }

    static constexpr int FIRST_LEVEL = 29;                              // the player's highest, from which on the map has its button
    static constexpr std::string_view BACKGROUND = "DailyChallengeBG";  // the texture behind window and board

    Ref<DailyChallengeView> view;  // while it is open

    // Takes the stage from what is stored, and tells whether the map has a button for it.
    bool updateStage();
    void enter();        // from the map
    void loadAndShow();  // the window of the current stage, in place of what is left of a level

    void winStage();
    void giveUpStage();  // the day begins anew

    // The one that is waiting, else the one that there is to win.
    static Prize getPrize();
    void collectPrize();
};
