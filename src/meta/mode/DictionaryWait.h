#pragma once
#include "runtime/core/Callback.h"

namespace DictionaryWait {

// Calls back when a level can be dealt, as a rule on the next step. Until then "Loading..." covers the screen.
void then(const Callback& start);

}
