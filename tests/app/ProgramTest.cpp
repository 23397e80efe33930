#include <gtest/gtest.h>

#include <cstdlib>

namespace {

#ifdef __SANITIZE_ADDRESS__
constexpr const char* PLAY = "tests/app/play-first-level build/release/game";  // with sanitizers it is too slow to be played by the clock
#else
constexpr const char* PLAY = "tests/app/play-first-level build/debug/game";
#endif

}

// The program as players get it, in a real window.
TEST(Program, IsPlayedWithTheMouseAndRemembers) { EXPECT_EQ(std::system(PLAY), 0); }
