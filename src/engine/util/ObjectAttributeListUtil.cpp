/*
 * Writes a nested value as text by calling itself one level deeper for each list or object inside,
 * with keys or indexes in brackets.
 */
#include "engine/util/ObjectAttributeListUtil.h"

#include "runtime/core/Text.h"

std::string ObjectAttributeListUtil::listToString(const Value& data, int level) {
    const std::string tabs(size_t(level), '\t');
    std::string text = tabs;
    // The limit also ends the walk through a value that contains itself.
    if (level > 15) return text;
    const auto add = [&](std::string_view key, const Value& value) {
        text += Text::join("\n", tabs, "[", key, "]");
        text += value.isNull() ? "null" : value.isList() || value.isObject() ? listToString(value, level + 1) : value.toText();
    };
    for (const auto& [key, value] : data.object()) add(key, value);
    for (size_t i = 0; i < data.list().size(); i++) add(Text::of(i), data.at(i));
    return text;
}
