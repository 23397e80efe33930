#pragma once
#include <string_view>

// Gets to a window of harness/Windows.h as players do, from the map. What nothing leads to without a server or a date opens by itself.
void reachWindow(std::string_view name);
