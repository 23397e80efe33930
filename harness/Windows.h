#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/core/Owner.h"

// Every window and loading screen, by the name under which a player would ask for it. Whoever makes a new one adds it here: then a test
// opens it, and it can be looked at.
struct NamedWindow {
    std::string name;
    std::function<Ref<Owner>()> open;
};
const std::vector<NamedWindow>& allWindows();

// Throws the list of them when none is called so.
Ref<Owner> openWindow(std::string_view name);
