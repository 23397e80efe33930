#pragma once
#include "runtime/value/Value.h"

namespace ObjectAttributeListUtil {

// What an object holds, a line for each key, indented with tabs: for error reports. Stops below 15 levels.
std::string listToString(const Value& data, int level = 0);

}
