#include <gtest/gtest.h>

#include "runtime/core/Random.h"

namespace {

// A test that fails fails again: chance is the same in every run, and another with --gtest_random_seed=N.
struct Luck : testing::Environment {
    void SetUp() override {
        Random::rules().seed(uint64_t(GTEST_FLAG_GET(random_seed)));
        Random::looks().seed(uint64_t(GTEST_FLAG_GET(random_seed)));
    }
};
const auto* const luck = testing::AddGlobalTestEnvironment(new Luck);

}
