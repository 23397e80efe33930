#pragma once
#include "runtime/core/Owner.h"

class Clip;

// One level in the window of the seasonal event.
class ChristmasEventLevelButton : public Owner {
public:
    enum class State { locked = 1, current, won };  // the frames of its drawing

    ChristmasEventLevelButton(int number, State state);

    const Ref<Clip> content;

    void onClick();

private:
    const int number;
};
