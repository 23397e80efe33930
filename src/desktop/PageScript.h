#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/core/Callback.h"

// The script of a web page around the game, where there is one.
struct PageScript {
    // Runs one of its functions. Empty without a page.
    static inline std::function<void(std::string_view function, const std::vector<std::string>& arguments)> call;
    // What it may call in the game, by name.
    static inline std::map<std::string, CallbackWith<int>> callbacks;
};
