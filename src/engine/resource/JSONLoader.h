#pragma once
#include <string>

#include "runtime/core/Callback.h"

// Fetches records that don't ship.
namespace JSONLoader {

// Calls back exactly once, whatever comes of it: the ResourceManager then has the record under the name, or nothing. What is there
// already is told at once. "Loading..." covers the screen meanwhile.
void load(const std::string& address, const std::string& name, const Callback& callback, int retries = 0);

}
