/*
 * Builds values from JSON text and writes them back. For reading, the library's parser calls
 * Builder once for each thing it meets, and Builder hangs it into the innermost open list or
 * object. Errors leave as exceptions thrown inside these calls. Writing is a plain recursion that
 * adds to a single string.
 */
#include "runtime/value/Json.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "runtime/core/Text.h"

namespace {

constexpr size_t DEEPEST_JSON = 100;

// Builds the value while the library reads.
struct Builder {
    Value root;
    std::vector<Value> open;  // the lists and objects around the place that is being read
    // The key read last. Objects inside may overwrite it, since start() has put them in their
    // place before their own keys come.
    std::string name;

    bool put(Value value) {
        if (open.empty()) {
            root = std::move(value);
        } else if (open.back().isList()) {
            open.back().add(std::move(value));
        } else {
            open.back().set(name, std::move(value));
        }
        return true;
    }

    bool start(Value value) {
        if (open.size() == DEEPEST_JSON) throw Json::ReadError(Text::join("more than ", DEEPEST_JSON, " levels, at \"", name, "\""));
        // The value goes to its parent first, and a second handle on the same contents goes onto
        // the stack. What is added there later thus appears in the parent too.
        put(value);
        open.push_back(std::move(value));
        return true;
    }

    bool end() {
        open.pop_back();
        return true;
    }

    bool null() { return put({}); }
    bool boolean(bool value) { return put(value); }
    bool number_integer(int64_t number) { return put(number); }
    bool number_unsigned(uint64_t number) {
        // Numbers without a minus sign arrive here. Up to 2^63 - 1 they stay whole; larger ones
        // become doubles and may lose their last digits.
        return number <= uint64_t(std::numeric_limits<int64_t>::max()) ? put(int64_t(number)) : put(double(number));
    }
    bool number_float(double number, const std::string&) { return put(number); }
    bool string(std::string& text) { return put(std::move(text)); }
    bool binary(Value::Bytes&) { return false; }
    bool start_object(size_t) { return start(Value::Object()); }
    bool start_array(size_t) { return start(Value::List()); }
    bool end_object() { return end(); }
    bool end_array() { return end(); }
    bool key(std::string& text) {
        name = std::move(text);
        return true;
    }

    bool parse_error(size_t, const std::string&, const std::exception& error) {
        const std::string_view message = error.what();  // "[library's number] parse error at line 3, column 8: …"
        throw Json::ReadError(std::string(message.substr(message.find("] ") + 2)));
    }
};

// Blanks take the place of commas between a value and a closing bracket, so that errors still name the right place.
std::string withoutLooseCommas(std::string text) {
    // The place of a comma after which nothing but blanks has come so far. "[1, 2, ]" loses its
    // second comma and keeps its length. In "[,]" the comma follows a bracket, is not remembered,
    // and remains an error.
    size_t comma = std::string::npos;
    char last = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); i++) {
        const char letter = text[i];
        if (quoted) {
            // Skips the escaped character, so that \" does not end the text.
            if (letter == '\\') i++;
            if (letter == '"') quoted = false;
            continue;
        }
        if (letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n') continue;
        if ((letter == ']' || letter == '}') && comma != std::string::npos) text[comma] = ' ';
        comma = letter == ',' && last != '[' && last != '{' ? i : std::string::npos;
        quoted = letter == '"';
        last = letter;
    }
    return text;
}

void append(std::string& text, const Value& value, size_t level) {
    // The level counts the lists and objects around this one. The limit also ends the recursion
    // when a value contains itself.
    if ((value.isList() || value.isObject()) && level == DEEPEST_JSON)
        throw std::runtime_error("[JSON] a value of more than 100 levels, or one that contains itself");
    std::string_view separator;
    if (value.isList()) {
        text += '[';
        for (const auto& member : value.list()) {
            // Empty the first time and a comma from then on.
            text += std::exchange(separator, ",");
            append(text, member, level + 1);
        }
        text += ']';
    } else if (value.isObject()) {
        text += '{';
        for (const auto& [name, member] : value.object()) {
            // Members with bytes are left out together with their names. In a list they become
            // null, so that the others keep their positions.
            if (member.isBytes()) continue;
            text += std::exchange(separator, ",");
            text += Json::quote(name) + ':';
            append(text, member, level + 1);
        }
        text += '}';
    } else if (value.isText()) {
        text += Json::quote(value.toText());
    } else if (value.isNull() || value.isBytes() || !std::isfinite(value.toNumber())) {
        // JSON has no way to write NaN or infinity.
        text += "null";
    } else {
        text += value.toText();
    }
}

}

Value Json::read(std::string_view text, Strictness strictness) {
    Builder builder;
    if (strictness == Strictness::lenient) {
        nlohmann::json::sax_parse(withoutLooseCommas(std::string(text)), &builder);
    } else {
        nlohmann::json::sax_parse(text, &builder);
    }
    return builder.root;
}

std::string Json::write(const Value& value) {
    std::string text;
    append(text, value, 0);
    return text;
}

std::string Json::quote(std::string_view text) {
    // Nearly all texts are plain, and the library takes long for each.
    const auto isPlain = [](char letter) { return letter >= ' ' && letter <= '~' && letter != '"' && letter != '\\'; };
    // Characters beyond ASCII fail this test whether char is signed or not, and go to the library.
    if (std::ranges::all_of(text, isPlain)) return Text::join('"', text, '"');
    // With "replace", broken UTF-8 becomes a replacement character; by default the library would
    // throw.
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}
