/*
 * Formats numbers as text, with separators between groups of three or zeros in front.
 */
#include "engine/util/NumberUtil.h"

std::string NumberUtil::round(std::string_view digits) {
    constexpr size_t SIZE = 3;
    std::string grouped(digits);
    // Works from the right, so the places still to come don't shift: "1234567" is split at 4, then
    // at 1.
    for (size_t at = grouped.size(); at > SIZE;) grouped.insert(at -= SIZE, separator);
    return grouped;
}

std::string NumberUtil::getTextByNumber(int number, int max) {
    const std::string text = std::to_string(number);
    const size_t length = std::to_string(max).size();
    return text.size() < length ? std::string(length - text.size(), '0') + text : text;
}

bool NumberUtil::isCharNumber(std::string_view text) { return text.size() == 1 && text[0] >= '0' && text[0] <= '9'; }
