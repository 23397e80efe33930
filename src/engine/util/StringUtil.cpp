/*
 * Changes the case of words and fills placeholders in texts.
 */
#include "engine/util/StringUtil.h"

#include <cctype>

#include "runtime/core/Text.h"

std::string StringUtil::toCamelCase(std::string_view text) {
    std::string result;
    for (const auto& piece : Text::split(text, "_")) {
        // Starting from a blank makes the first letter of each piece count as the beginning of a
        // word.
        unsigned char before = ' ';
        // Unsigned, because isspace and toupper are undefined for negative values other than EOF.
        for (const unsigned char letter : piece) {
            result += char(std::isspace(before) ? std::toupper(letter) : letter);
            before = letter;
        }
    }
    return result;
}

std::string StringUtil::capitalise(std::string_view text) {
    std::string result;
    for (const auto& word : Text::split(text, " ")) {
        result += Text::upper(Text::part(word, 0, 1)) + Text::part(word, 1) + " ";
    }
    // Each word was given a blank behind it, and the last one has to go.
    result.pop_back();
    return result;
}

std::string StringUtil::fill(std::string text, std::initializer_list<std::pair<std::string_view, std::string_view>> values) {
    for (const auto& [placeholder, value] : values) {
        // A placeholder that isn't found is skipped. A later pair also searches the values put in
        // before it.
        if (const auto at = text.find(placeholder); at != std::string::npos) text.replace(at, placeholder.size(), value);
    }
    return text;
}
