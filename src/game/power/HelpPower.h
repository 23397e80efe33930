#pragma once
#include <vector>

#include "game/power/BasicPower.h"
#include "runtime/time/Calls.h"

// A hint: a word draws itself on the board, and stays chosen until the player touches it. The player has to draw it again to play it.
class HelpPower : public BasicPower {
public:
    static inline bool isRunning = false;  // the word is being drawn
    static inline bool isActive = false;   // it is complete, and waits
    static bool isOnBoard() { return isRunning || isActive; }
    static void unhelpAll();  // takes it off the board

    bool execute(PieceView*) override;  // true also when it finds no word
    void onActivateOtherPower() override;

private:
    using Way = std::vector<Ref<PieceView>>;
    static Way getHelp();
    void drawTile(size_t index);

    Way hinted;  // the last word found
    TimedCall nextTile;
};
