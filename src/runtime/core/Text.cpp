/*
 * Helpers for UTF-8 text, with GLib for what depends on characters. length() and part() count code
 * points, not bytes, and expect valid text, which isValid() can check beforehand; split() and
 * replace() compare bytes.
 */
#include "runtime/core/Text.h"

#include <glib.h>

#include <charconv>
#include <cmath>

namespace Text {

namespace {
// Takes over a string that GLib allocated and frees it; null becomes empty.
std::string taken(char* text) {
    std::string result = text ? text : "";
    g_free(text);
    return result;
}
}

bool isValid(std::string_view text) { return g_utf8_validate(text.data(), gssize(text.size()), nullptr); }

size_t length(std::string_view text) { return size_t(g_utf8_strlen(text.data(), gssize(text.size()))); }

std::string part(std::string_view text, size_t start, size_t count) {
    const char *at = text.data(), *end = at + text.size();
    for (; start > 0 && at < end; start--) at = g_utf8_next_char(at);
    const char* last = at;
    for (; count > 0 && last < end; count--) last = g_utf8_next_char(last);
    // A character cut off at the end can carry `last` past it, hence the limit. A start beyond the
    // text gives an empty string.
    return at < end ? std::string(at, std::min(last, end)) : std::string();
}

std::string upper(std::string_view text) { return taken(g_utf8_strup(text.data(), gssize(text.size()))); }

std::string lower(std::string_view text) { return taken(g_utf8_strdown(text.data(), gssize(text.size()))); }

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (size_t at = 0;;) {
        // An empty separator would match forever without moving on, so the text stays whole.
        // "a,,b" split at "," gives "a", "" and "b".
        const size_t next = separator.empty() ? std::string_view::npos : text.find(separator, at);
        parts.emplace_back(text.substr(at, next - at));
        if (next == std::string_view::npos) return parts;
        at = next + separator.size();
    }
}

std::string replace(std::string text, std::string_view what, std::string_view with) {
    if (what.empty()) return text;
    // Goes on behind the inserted text, so replacing "a" with "aa" comes to an end.
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size()) text.replace(at, what.size(), with);
    return text;
}

std::string escape(std::string_view text) { return taken(g_markup_escape_text(text.data(), gssize(text.size()))); }

std::string of(double number) {
    // Also keeps negative zero from becoming "-0".
    if (number == 0) return "0";
    // The largest double has 309 digits when written out.
    char digits[400];
    // Whole numbers are written without an exponent, others in the shortest form that reads back
    // the same.
    const bool whole = number == std::trunc(number);
    const auto end = whole ? std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr
                           : std::to_chars(digits, std::end(digits), number).ptr;
    return std::string(digits, end);
}

}
