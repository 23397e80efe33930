#include <gtest/gtest.h>

#include <memory>

#include "tests/support/Leaks.h"

#ifdef __SANITIZE_ADDRESS__
namespace {

struct Holder {
    int number = 1;
    std::unique_ptr<char[]> memory = nullptr;
};
constinit Holder empty{0, nullptr}, filled;  // one begins as zeros, the other as the program's file has it
thread_local Holder own;

}

TEST(Leaks, AreWhatNoVariableLeadsTo) {
    constexpr size_t ON_PAGES_OF_ITS_OWN = 1 << 18;  // a larger one now and then lies where some old address still points
    for (const size_t size : {size_t(1), size_t(1000), ON_PAGES_OF_ITS_OWN}) {
        for (auto* const holder : {&empty, &filled, &own}) {
            holder->memory = std::make_unique<char[]>(size);
            EXPECT_FALSE(Leaks::areThere());
            const volatile auto hidden = ~reinterpret_cast<uintptr_t>(holder->memory.release());
            EXPECT_TRUE(Leaks::areThere());
            holder->memory.reset(reinterpret_cast<char*>(~hidden));
        }
    }
}
#endif
