#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "runtime/core/Owner.h"

// A moment, in milliseconds since 1970.
struct Date {
    double milliseconds = 0;
    auto operator<=>(const Date&) const = default;
};

// What comes from files, servers and the player's store: typed loosely, read leniently, never throwing because a number came as a text.
// Lists and objects are shared: a copy of a Value is the same list.
class Value {
public:
    using Bytes = std::vector<uint8_t>;
    using List = std::vector<Value>;
    using Object = std::map<std::string, Value, std::less<>>;

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool value) : data(value) {}
    Value(double number) : data(number) {}
    template <class Whole>
    requires std::is_integral_v<Whole> Value(Whole number) : data(int64_t(number)) {}
    Value(std::string text) : data(std::move(text)) {}
    Value(std::string_view text) : data(std::string(text)) {}
    Value(const char* text) : data(std::string(text)) {}
    Value(Date date) : data(date) {}
    Value(Bytes bytes) : data(std::make_shared<Bytes>(std::move(bytes))) {}
    Value(List list) : data(std::make_shared<List>(std::move(list))) {}
    Value(Object object) : data(std::make_shared<Object>(std::move(object))) {}

    bool isNull() const { return std::holds_alternative<std::monostate>(data); }
    bool isBool() const { return std::holds_alternative<bool>(data); }
    bool isWhole() const { return std::holds_alternative<int64_t>(data); }
    bool isNumber() const { return isWhole() || std::holds_alternative<double>(data); }
    bool isText() const { return std::holds_alternative<std::string>(data); }
    bool isDate() const { return std::holds_alternative<Date>(data); }
    bool isBytes() const { return std::holds_alternative<Ref<Bytes>>(data); }
    bool isList() const { return std::holds_alternative<Ref<List>>(data); }
    bool isObject() const { return std::holds_alternative<Ref<Object>>(data); }

    // Readers convert: 12, 12.0 and "12" are all 12; what makes no sense is `otherwise`.
    int toInt(int otherwise = 0) const;
    double toNumber(double otherwise = 0) const;
    // Numbers and yes or no in their usual form; lists, objects and nothing are `otherwise`.
    std::string toText(std::string_view otherwise = "") const;
    // Everything counts as yes but nothing, no, 0 and the empty text; the text "false" counts as yes.
    bool toBool() const;
    Date toDate() const;
    const Bytes& bytes() const;

    // What an object holds under a key, or a list at a place; nothing where there is no such thing.
    const Value& operator[](std::string_view key) const;
    const Value& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const Value& at(size_t index) const;
    bool has(std::string_view key) const;
    // Empty when this is no list or no object. An object with the keys "0", "1" … is no list.
    const List& list() const;
    const Object& object() const;
    size_t size() const { return isList() ? list().size() : object().size(); }

    // Changes the shared object or list; nothing becomes one first.
    void set(std::string_view key, Value value);
    void remove(std::string_view key);
    void add(Value value);

    // The same content. Two shared lists are compared by what they hold.
    bool operator==(const Value& other) const;
    // The very same list or object.
    bool isSame(const Value& other) const;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, Date, Ref<Bytes>, Ref<List>, Ref<Object>> data;
};
