#pragma once
#include "base/config/ABTestModel.h"
#include "runtime/core/Callback.h"

namespace ABKey {
constexpr std::string_view TUTORIAL_001 = "tutorial_001";
constexpr std::string_view FTUX_1 = "ftux_1";
constexpr std::string_view FTUX_2_TO_10 = "ftux_2_to_10_new";
}

// Which variant of an experiment this player sees. Nobody calls init() at present, so everybody sees the ordinary game.
class ABTestController : public Owner {
public:
    static constexpr std::string_view TEST_GROUP_B = "B";

    static ABTestController& getInstance() { return single<ABTestController>(); }

    void init(const Callback& callback);

    // "A", "B" …; empty without a group.
    std::string getTestGroup(std::string_view test) const { return model.getGroup(test); }
    bool isInTestGroup(std::string_view test) const { return getTestGroup(test) == TEST_GROUP_B; }

    ABTestModel model;
};
