#pragma once
#include <string>

#include "engine/util/NumberUtil.h"
#include "runtime/value/Value.h"

// The levels of the seasonal event. They have numbers that the road has too, but ids of their own, and the same moves at every try.
namespace Season {

constexpr int FIRST = 801, LAST = 820;
constexpr std::string_view FOLDER = "events", PREFIX = "Valentines_";

inline std::string idOf(int level) { return std::string(PREFIX) + NumberUtil::getTextByNumber(level - FIRST + 1, 100); }
inline bool has(const Value& file) { return file["id"].toText().starts_with(PREFIX); }

}
