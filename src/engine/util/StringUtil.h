#pragma once
#include <string>
#include <string_view>

namespace StringUtil {

// Only "true" is true.
inline bool stringToBoolean(std::string_view text) { return text == "true"; }
inline std::string booleanToString(bool value) { return value ? "true" : "false"; }

// Each placeholder gives way to its value where it first stands, in this order: fill(text, {{"[levelNumber]", "7"}}).
std::string fill(std::string text, std::initializer_list<std::pair<std::string_view, std::string_view>> values);

std::string toCamelCase(std::string_view text);  // "extra_moves" becomes "ExtraMoves"
std::string capitalise(std::string_view text);   // "small pack" becomes "Small Pack"

}
