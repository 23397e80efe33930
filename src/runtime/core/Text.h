#pragma once
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Letters are counted, cut and raised here, never by bytes.
namespace Text {

size_t length(std::string_view text);
std::string part(std::string_view text, size_t start, size_t count = std::string::npos);
std::string upper(std::string_view text);
std::string lower(std::string_view text);
bool isValid(std::string_view text);

std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string replace(std::string text, std::string_view what, std::string_view with);

// For words that come from outside, before they go into a text with markup.
std::string escape(std::string_view text);

// A number as people write it: 12, -0.5, 1000000.
std::string of(double number);
inline std::string of(bool value) { return value ? "true" : "false"; }
inline std::string of(std::string_view text) { return std::string(text); }
inline std::string of(const char* text) { return text; }
inline std::string of(const std::string& text) { return text; }
inline std::string of(char letter) { return std::string(1, letter); }
template <class Whole>
requires std::is_integral_v<Whole> std::string of(Whole number) { return std::to_string(number); }

// Texts and numbers, one after the other.
template <class... Parts>
std::string join(const Parts&... parts) {
    std::string joined;
    ((joined += of(parts)), ...);
    return joined;
}

}
