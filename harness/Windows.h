#pragma once
#include <functional>
#include <string>
#include <vector>

#include "runtime/core/Owner.h"

// Every window and loading screen, by the name under which a player would ask for it. Whoever makes a new one adds it here: then a test
// opens it, and it can be looked at.
struct NamedWindow {
    std::string name;
    std::function<Ref<Owner>()> open;
};
const std::vector<NamedWindow>& allWindows();
