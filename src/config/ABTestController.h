#pragma once
#include <string>

#include "runtime/core/Owner.h"

namespace ABKey {
constexpr std::string_view FTUX_2_TO_10 = "ftux_2_to_10_new";
}

// Which variant of an experiment this player sees.
class ABTestController : public Owner {
public:
    static ABTestController& getInstance() { return single<ABTestController>(); }

    // "A", "B" …; empty without a group. No groups are loaded at present.
    std::string getTestGroup(std::string_view) const { return ""; }
};
