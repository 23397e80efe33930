#pragma once
#include "runtime/value/Value.h"

struct LevelLoader {
    // A level of a user challenge, in the player's language. None ship at present.
    static Value load(int id);
};
