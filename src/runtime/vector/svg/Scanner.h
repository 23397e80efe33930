/*
 * Reads numbers, flags and words in turn from the text of an attribute, and turns a single length
 * into user units. Each read first skips blanks and commas, then moves `at` behind what it took.
 * Nothing is copied, so the text must outlive the scanner and its words.
 */
#pragma once
#include <cctype>
#include <charconv>
#include <string_view>
#include <utility>

namespace svg {

inline bool isBlank(char c) { return c == ' ' || c == '\n' || c == '\t' || c == '\r'; }

// Reads the numbers of SVG, which stand together as closely as they can: "M1-.5.5e1,3".
struct Scanner {
    const char *at, *end;
    explicit Scanner(std::string_view text) : at(text.data()), end(text.data() + text.size()) {}

    void skip() {
        while (at < end && (isBlank(*at) || *at == ',')) at++;
    }
    bool done() {
        skip();
        return at == end;
    }
    bool number(double& value) {
        skip();
        // from_chars takes a minus but no plus.
        if (at < end && *at == '+') at++;
        const auto [next, error] = std::from_chars(at, end, value);
        if (error != std::errc()) return false;
        at = next;
        return true;
    }
    bool flag(double& value) {
        skip();
        if (at == end || (*at != '0' && *at != '1')) return false;
        // Just one character, since flags may touch what follows: "01.5" holds the flags 0 and 1,
        // then the number .5.
        value = *at++ - '0';
        return true;
    }
    std::string_view word() {
        skip();
        const char* from = at;
        while (at < end && (std::isalpha(static_cast<unsigned char>(*at)) || *at == '%')) at++;
        return {from, size_t(at - from)};
    }
};

inline std::string_view trimmed(std::string_view text) {
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    return text;
}

// A length in user units. Percentages are parts of 1.
inline double length(std::string_view text, double otherwise = 0) {
    Scanner scanner(text);
    double value;
    if (!scanner.number(value)) return otherwise;
    const auto unit = scanner.word();
    static constexpr std::pair<const char*, double> UNITS[] = {{"%", .01}, {"pt", 4. / 3},    {"pc", 16},
                                                               {"in", 96}, {"mm", 96 / 25.4}, {"cm", 96 / 2.54}};
    // "12mm" becomes 12 * 96 / 25.4, about 45.35, and "50%" becomes .5.
    for (const auto& [name, size] : UNITS) {
        if (unit == name) return value * size;
    }
    // Without a unit, or with one not listed, such as px, the number already counts as user units.
    return value;
}

}
