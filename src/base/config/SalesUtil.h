/*
 * Names the spring sale with the same word that PackUtil::isSpring() compares its event with.
 */
#pragma once
#include <string_view>

namespace SalesUtil {
constexpr std::string_view SPRING = "spring";
}
