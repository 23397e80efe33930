#pragma once
#include <stdexcept>

#include "runtime/value/Value.h"

// JSON, read and written. Reading stops at 100 levels and refuses broken text with a ReadError that names the place.
namespace Json {

struct ReadError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// lenient also accepts a comma before a closing bracket, as hand-edited files of the package have it.
enum class Strictness { strict, lenient };

Value read(std::string_view text, Strictness strictness = Strictness::strict);

// Dates become milliseconds. Throws when an object contains itself.
std::string write(const Value& value);
// A text as a JSON string, with its quotation marks.
std::string quote(std::string_view text);

}
