/*
 * Reads and changes a value that can be of several kinds. The reading methods convert where they
 * can and otherwise give a default or something empty, so callers may ask without checking the
 * kind first. Lists, objects and bytes are held by reference: copies of a value share them, and a
 * change through one shows in the others.
 */
#include "runtime/value/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "runtime/core/Text.h"

namespace {

// What lookups return for a missing member, by reference, so that chains such as value["a"]["b"]
// hold at any step.
const Value NOTHING;

template <class T, class Data>
const T& sharedOrEmpty(const Data& data) {
    // One per type for the whole run, so the reference stays valid when the value holds something
    // else.
    static const T EMPTY;
    const auto* found = std::get_if<Ref<T>>(&data);
    return found ? **found : EMPTY;
}

}

double Value::toNumber(double otherwise) const {
    if (const auto* whole = std::get_if<int64_t>(&data)) return double(*whole);
    if (const auto* number = std::get_if<double>(&data)) return *number;
    if (const auto* yes = std::get_if<bool>(&data)) return *yes;
    if (const auto* date = std::get_if<Date>(&data)) return date->milliseconds;
    if (const auto* text = std::get_if<std::string>(&data)) {
        // from_chars accepts neither blanks nor a plus sign in front. It stops at the first
        // character that does not fit, so " +12px" gives 12. Texts without a number at the start,
        // or with one out of range, give the default.
        const char *start = text->data(), *end = start + text->size();
        while (start < end && (*start == ' ' || *start == '+')) start++;
        double number = 0;
        if (std::from_chars(start, end, number).ec == std::errc()) return number;
    }
    return otherwise;
}

int Value::toInt(int otherwise) const {
    const double number = toNumber(otherwise);
    using Limits = std::numeric_limits<int>;
    // Comes first, because clamp would let NaN through to the cast.
    if (std::isnan(number)) return otherwise;
    // Cuts towards zero and stops at the limits: -2.9 gives -2, 1e12 gives 2147483647. Casting a
    // double outside the range of int would be undefined.
    return int(std::clamp(std::trunc(number), double(Limits::min()), double(Limits::max())));
}

std::string Value::toText(std::string_view otherwise) const {
    if (const auto* text = std::get_if<std::string>(&data)) return *text;
    if (const auto* whole = std::get_if<int64_t>(&data)) return Text::of(*whole);
    if (const auto* number = std::get_if<double>(&data)) return Text::of(*number);
    if (const auto* yes = std::get_if<bool>(&data)) return Text::of(*yes);
    if (const auto* date = std::get_if<Date>(&data)) return Text::of(date->milliseconds);
    return std::string(otherwise);
}

bool Value::toBool() const {
    if (const auto* yes = std::get_if<bool>(&data)) return *yes;
    if (isNumber()) return toNumber() != 0 && !std::isnan(toNumber());
    // Only the length counts: "false" and "0" are true as well.
    if (const auto* text = std::get_if<std::string>(&data)) return !text->empty();
    return !isNull();
}

Date Value::toDate() const {
    constexpr double FARTHEST = 8.64e15;  // a hundred million days, as far as calendars are reckoned
    const double time = isObject() ? (*this)["timeStamp"].toNumber() : toNumber();
    // NaN fails the comparison too and becomes 0.
    return {std::abs(time) <= FARTHEST ? time : 0};
}

const Value::Bytes& Value::bytes() const { return sharedOrEmpty<Bytes>(data); }
const Value::List& Value::list() const { return sharedOrEmpty<List>(data); }
const Value::Object& Value::object() const { return sharedOrEmpty<Object>(data); }

const Value& Value::operator[](std::string_view key) const {
    const auto found = object().find(key);
    return found == object().end() ? NOTHING : found->second;
}

const Value& Value::at(size_t index) const { return index < list().size() ? list()[index] : NOTHING; }

bool Value::has(std::string_view key) const { return object().find(key) != object().end(); }

void Value::set(std::string_view key, Value value) {
    // Any other kind is dropped for a new object. An existing one is changed in place, for
    // everyone who shares it.
    if (!isObject()) data = std::make_shared<Object>();
    std::get<Ref<Object>>(data)->insert_or_assign(std::string(key), std::move(value));
}

void Value::remove(std::string_view key) {
    if (!isObject()) return;
    auto& object = *std::get<Ref<Object>>(data);
    if (const auto found = object.find(key); found != object.end()) object.erase(found);
}

void Value::add(Value value) {
    if (!isList()) data = std::make_shared<List>();
    std::get<Ref<List>>(data)->push_back(std::move(value));
}

bool Value::operator==(const Value& other) const {
    // Whole numbers and doubles are different kinds in data, but 1 and 1.0 should be equal.
    if (isNumber() && other.isNumber()) return toNumber() == other.toNumber();
    if (data.index() != other.data.index()) return false;
    // Comparing data would only tell whether both refer to the same contents; here the contents
    // themselves are compared, member by member.
    if (isBytes()) return bytes() == other.bytes();
    if (isList()) return list() == other.list();
    if (isObject()) return object() == other.object();
    return data == other.data;
}

// For lists, objects and bytes this asks for the very same contents, not equal ones. A whole 1 and
// a double 1.0 are not the same here.
bool Value::isSame(const Value& other) const { return data == other.data; }
