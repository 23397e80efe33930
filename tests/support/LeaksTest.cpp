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
    for (const size_t size : {1, 1000, 1 << 22}) {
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
