#pragma once
#include "runtime/core/Callback.h"

// Who answers the back key: whoever was bound last, alone. So it closes one window at a time, the topmost first.
class BackKey {
public:
    static void bind(const Callback& answer);
    static void unbind(const Callback& answer);
    static bool isBound();
};
