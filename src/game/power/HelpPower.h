#pragma once
#include <vector>

#include "game/power/BasicPower.h"

// A hint: a word draws itself on the board, and stays chosen until the player touches it.
class HelpPower : public BasicPower {
public:
    static inline bool isActive = false;  // a word is shown

    bool execute(PieceView*) override;
    static void unhelpAll();

private:
    using Way = std::vector<Ref<PieceView>>;
    static Way getHelp();
    static void show(const Way& way);
};
