#pragma once
#include "base/config/ABTestModel.h"

namespace TestGroupData {
constexpr std::string_view NOTIFICATION_TEST = "test_notifications";
}

// Experiments whose variant goes by the device, not by the player. Nobody calls init() at present.
class TestGroupController : public Owner {
public:
    static TestGroupController& getInstance() { return single<TestGroupController>(); }

    void init(std::string_view deviceId);

    std::string getUserGroup(std::string_view test) const { return model.getGroup(test); }  // empty without a group

private:
    ABTestModel model;
};
