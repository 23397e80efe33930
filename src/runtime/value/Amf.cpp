/*
 * Turns values into a compact binary form and back, alone or in the envelope of a call. Writer
 * walks down a value and appends to its bytes; Reader moves one position forward through the bytes
 * and calls itself for what lies within. Both number texts and shared things in the order in which
 * they first appear, and a reference is just such a number, so the two must count exactly alike.
 * Each owns an Extent that adds up depth and weight on the way. The functions at the end make a
 * Writer or Reader for a single call.
 */
#include "runtime/value/Amf.h"

#include <glib.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <stdexcept>
#include <unordered_map>

#include "runtime/core/Text.h"

namespace {

constexpr size_t DEEPEST_AMF = 120;  // what JSON has, and whatever holds it here
// Longer texts are written out again each time. A reference to 64 bytes adds 64 to the weight, but
// even a reference of one byte raises the limit by 100, so short texts alone never repeat too
// much.
constexpr size_t LONGEST_REPEATED_TEXT = 64;
constexpr double LARGEST_WHOLE = 0x1p53;  // above it a double skips numbers

[[noreturn]] void refuse(std::string_view why) { throw std::runtime_error(Text::join("[AMF] ", why)); }

// The kinds of values, version 0 …
enum Kind0 {
    // The position is the byte in the data, so the order must stay. 4 and 14 have no name here and
    // end in the refusal of value0.
    NUMBER0,
    BOOLEAN0,
    TEXT0,
    OBJECT0,
    NULL0 = 5,
    UNDEFINED0,
    REFERENCE0,
    NAMED_LIST0,
    END0,
    LIST0,
    DATE0,
    LONG_TEXT0,
    UNSUPPORTED0,
    XML0 = 15,
    CLASS0,
    VERSION_3
};
// … and 3.
enum Kind3 {
    UNDEFINED,
    NULL3,
    FALSE3,
    TRUE3,
    WHOLE,
    NUMBER,
    TEXT,
    OLD_XML,
    DATE,
    LIST,
    OBJECT,
    XML,
    BYTES,
    SIGNED_LIST,
    UNSIGNED_LIST,
    NUMBER_LIST,
    OBJECT_LIST,
    DICTIONARY
};

// How deep and how heavy a value is when all that it repeats by reference counts each time. A few bytes could otherwise name a long text
// a million times, or make a list that takes years to walk along.
class Extent {
public:
    struct Part {
        size_t levels = 0, weight = 0;  // no levels: not finished
    };

    // The fixed million lets small data repeat itself freely: 50 bytes may stand for a weight of
    // 1,005,000.
    static size_t mostWeight(size_t bytes) { return 1'000'000 + 100 * bytes; }

    // Runs the work one level down and tells what it added. Setting deepest back to the own level
    // measures this part alone; the maximum afterwards gives the surrounding part its due. A list
    // within a list: the inner one runs at level 2 and has 2 - 2 + 1 = 1 level, the outer one 2 -
    // 1 + 1 = 2.
    template <class Work>
    Part measure(const Work& work) {
        if (++level > DEEPEST_AMF) refuse("more than 120 levels");
        const size_t before = weight, outer = std::exchange(deepest, level);
        work();
        const Part part{deepest - level + 1, weight - before};
        deepest = std::max(deepest, outer);
        level--;
        return part;
    }

    // The cap keeps the sum from wrapping round to a small number: a list that holds the previous
    // one twice doubles the weight with each step.
    void add(size_t more) { weight = std::min(weight + more, size_t(1) << 60); }

    void repeat(const Part& part) {
        // Its measure is still under way, so the reference comes from inside the thing it names.
        if (!part.levels) refuse("an object that contains itself");
        // The part was measured where it first stood and may now stand deeper: 118 levels repeated
        // at level 3 would make 121.
        if (level + part.levels > DEEPEST_AMF) refuse("more than 120 levels");
        deepest = std::max(deepest, level + part.levels);
        add(part.weight);
    }

    size_t weight = 0;

private:
    size_t level = 0, deepest = 0;
};

class Writer {
public:
    Value::Bytes bytes;

    void byte(int value) { bytes.push_back(uint8_t(value)); }

    template <class Number>
    void number(Number value) {
        // The highest byte goes first; byte() cuts off the rest. A 16-bit 258 becomes 1, 2.
        for (int shift = int(sizeof value) * 8 - 8; shift >= 0; shift -= 8) byte(int(value >> shift));
    }
    void number(double value) { number(std::bit_cast<uint64_t>(value)); }

    void shortText(std::string_view text) {
        if (text.size() > 0xffff) refuse("a name of more than 65535 bytes");
        number(uint16_t(text.size()));
        bytes.insert(bytes.end(), text.begin(), text.end());
    }

    void value3(const Value& value) {
        extent.add(1);
        if (value.isNull()) {
            byte(NULL3);
        } else if (value.isBool()) {
            byte(value.toBool() ? TRUE3 : FALSE3);
        } else if (value.isNumber()) {
            number3(value);
        } else if (value.isText()) {
            byte(TEXT);
            text3(value.toText());
        } else if (value.isDate()) {
            byte(DATE);
            // The lowest bit says that the date itself follows and no reference.
            compact(1);
            number(value.toNumber());
            // Dates are never written as references, but the Reader gives each a place in its
            // table. Without this count all later references would be off by one.
            objectCount++;
        } else if (value.isBytes()) {
            byte(BYTES);
            // The address of the contents is the identity: values that share them have the same
            // one, equal copies do not.
            shared(&value.bytes(), [&] {
                // The length moves up by one bit to make room for the mark that contents follow: 5
                // bytes give 11.
                compact(value.bytes().size() << 1 | 1);
                extent.add(value.bytes().size());
                bytes.insert(bytes.end(), value.bytes().begin(), value.bytes().end());
            });
        } else if (value.isList()) {
            byte(LIST);
            shared(&value.list(), [&] {
                compact(value.size() << 1 | 1);
                // Ends the named members, which come before the numbered ones; there are none.
                text3("");
                for (const auto& member : value.list()) value3(member);
            });
        } else {
            byte(OBJECT);
            shared(&value.object(), [&] {
                // All objects share one description, written with the first. It is marked as known
                // before the members are written, because an object among them already refers to
                // it, as number 0.
                if (std::exchange(traitsKnown, true)) {
                    compact(0b01);
                } else {
                    compact(0b1011);  // no fixed members, free ones follow
                    text3("");
                }
                for (const auto& [name, member] : value.object()) {
                    // An empty name marks the end, so such a member would cut the object short for
                    // the Reader.
                    if (name.empty()) continue;
                    text3(name);
                    value3(member);
                }
                text3("");
            });
        }
    }

    // Call it when everything is written: the limit grows with the bytes, so a check halfway could
    // refuse what is fine in the end.
    void finish() const {
        if (extent.weight > Extent::mostWeight(bytes.size())) refuse("a value that repeats too much");
    }

private:
    struct Known {
        size_t place;
        // Without levels until the work is done, by which Extent::repeat notices a cycle.
        Extent::Part part;
    };

    // Seven bits to a byte, the highest bit set while more follow: 300 becomes 0x82, 0x2c. A
    // fourth byte carries eight bits, which makes 29 in all. As callers use the lowest bit as a
    // mark, lengths end at 2^28 - 1.
    void compact(size_t value) {
        if (value >> 29) refuse("a text or list that is too long");
        if (value >> 21) {
            byte(int(value >> 22 | 0x80));
            byte(int(value >> 15 | 0x80));
            byte(int(value >> 8 | 0x80));
            byte(int(value));
            return;
        }
        if (value >> 14) byte(int(value >> 14 | 0x80));
        if (value >> 7) byte(int(value >> 7 | 0x80));
        byte(int(value & 0x7f));
    }

    void number3(const Value& value) {
        const double plain = value.toNumber();
        if (value.isWhole() && std::abs(plain) > LARGEST_WHOLE) {
            byte(TEXT);
            text3(value.toText());
        } else if (value.isWhole() && plain >= -0x1p28 && plain < 0x1p28) {
            byte(WHOLE);
            // Whole numbers here have 29 bits, the sign included. The mask drops the upper copies
            // of the sign, so -1 becomes 0x1fffffff; value3 of the Reader restores them.
            compact(uint32_t(value.toInt()) & 0x1fffffff);
        } else {
            byte(NUMBER);
            number(plain);
        }
    }

    void text3(const std::string& text) {
        extent.add(text.size());
        if (!text.empty()) {
            // An empty text gets no place on either side. A long one gets a new place each time it
            // is written out, because the Reader adds every text that it reads in full. After "a"
            // and the same 70 bytes twice, "b" has place 3, and its next use is written as 6.
            const auto [known, isNew] = texts.try_emplace(text, textCount);
            if (!isNew && text.size() <= LONGEST_REPEATED_TEXT) return compact(known->second << 1);
            textCount++;
        }
        compact(text.size() << 1 | 1);
        bytes.insert(bytes.end(), text.begin(), text.end());
    }

    template <class Work>
    void shared(const void* identity, const Work& work) {
        // Entered before the work, so that contents which lead back here find the unfinished
        // entry, and so that the outer thing has a lower number than those inside it, as in the
        // Reader's table.
        const auto [known, isNew] = objects.try_emplace(identity, Known{objectCount, {}});
        if (!isNew) {
            extent.repeat(known->second.part);
            return compact(known->second.place << 1);
        }
        objectCount++;
        const auto part = extent.measure(work);
        // Looked up anew, because entries added by the work may have made the iterator invalid.
        objects[identity].part = part;
    }

    Extent extent;
    std::unordered_map<std::string, size_t> texts;
    std::unordered_map<const void*, Known> objects;
    // Counted apart from the tables: dates and repeated long texts take a number without an entry
    // of their own.
    size_t textCount = 0, objectCount = 0;
    bool traitsKnown = false;
};

class Reader {
public:
    explicit Reader(const Value::Bytes& bytes) : bytes(bytes) {}

    bool atEnd() const { return at == bytes.size(); }

    int byte() {
        if (atEnd()) refuse("the data ends too early");
        return bytes[at++];
    }

    template <class Number>
    Number number() {
        Number value = 0;
        // The counterpart of Writer::number, highest byte first. The cast brings the result back
        // from int for narrow types.
        for (size_t i = 0; i < sizeof value; i++) value = Number(value << 8 | Number(byte()));
        return value;
    }

    std::string shortText() { return text(number<uint16_t>()); }

    // References reach no further than their message.
    void startMessage() {
        // The extent is kept, so the weight limit holds for the packet as a whole.
        texts.clear();
        objects.clear();
        objects0.clear();
        traits.clear();
    }

    Value value0() {
        spend(1);
        switch (const int kind = byte()) {
            case NUMBER0: return real();
            case BOOLEAN0: return byte() != 0;
            case TEXT0: return shortText();
            case LONG_TEXT0:
            case XML0: return text(number<uint32_t>());
            case NULL0:
            case UNDEFINED0:
            case UNSUPPORTED0: return {};
            case REFERENCE0: return again(objects0, number<uint16_t>());
            case DATE0: {
                // Read before the zone, which follows it. Unlike in version 3, a date takes no
                // place in the table here.
                const Date date{plain()};
                number<uint16_t>();  // a time zone that nobody uses
                return date;
            }
            case CLASS0: shortText(); [[fallthrough]];
            case OBJECT0: return shared(objects0, [&] { return members0(); });
            case NAMED_LIST0:
                // Not needed, because the members end with a mark of their own.
                number<uint32_t>();  // how many members somebody expects
                return shared(objects0, [&] { return members0(); });
            case LIST0:
                return shared(objects0, [&] {
                    Value list = Value::List();
                    // No room is reserved for the count. Each member takes at least one byte, so a
                    // count that is too high ends with the data.
                    for (auto count = number<uint32_t>(); count > 0; count--) list.add(value0());
                    return list;
                });
            case VERSION_3: return value3();
            default: refuse(Text::join("unknown kind of value, ", kind));
        }
    }

    Value value3() {
        spend(1);
        switch (const int kind = byte()) {
            case UNDEFINED:
            case NULL3: return {};
            case FALSE3: return false;
            case TRUE3: return true;
            // Shifting up and back down spreads the sign, bit 28, over the upper bits: 0x1fffffff
            // becomes -1.
            case WHOLE: return int32_t(compact() << 3) >> 3;
            case NUMBER: return real();
            case TEXT: return text3();
            case OLD_XML:
            case XML: return shared3([&](size_t length) { return text(length); });
            case DATE: return shared3([&](size_t) { return Date{plain()}; });
            case LIST: return shared3([&](size_t count) { return list3(count); });
            case OBJECT: return shared3([&](size_t head) { return object3(head); });
            case BYTES:
                return shared3([&](size_t length) {
                    const auto* start = take(length);
                    return Value::Bytes(start, start + length);
                });
            case SIGNED_LIST: return numbers3([&] { return Value(int32_t(number<uint32_t>())); });
            case UNSIGNED_LIST: return numbers3([&] { return Value(number<uint32_t>()); });
            case NUMBER_LIST: return numbers3([&] { return real(); });
            case OBJECT_LIST:
                return shared3([&](size_t count) {
                    byte();  // whether its length is fixed
                    text3();
                    Value list = Value::List();
                    for (; count > 0; count--) list.add(value3());
                    return list;
                });
            case DICTIONARY:
                return shared3([&](size_t count) {
                    byte();  // whether it holds its keys weakly
                    Value object = Value::Object();
                    for (; count > 0; count--) {
                        // The key stands before its value and needs a statement of its own, since
                        // the order in which arguments are evaluated is not fixed. A key 7 becomes
                        // the name "7".
                        const auto name = value3().toText();
                        object.set(name, value3());
                    }
                    return object;
                });
            default: refuse(Text::join("unknown kind of value, ", kind));
        }
    }

private:
    struct Known {
        Value value;
        Extent::Part part;
    };
    struct Traits {
        // Names that objects of this shape do not repeat; they only list the values, in this
        // order.
        std::vector<std::string> names;
        bool takesMore;
    };

    void spend(size_t weight) {
        extent.add(weight);
        // Checked with every step and not just at the end, so that reading stops before the memory
        // is used.
        if (extent.weight > Extent::mostWeight(bytes.size())) refuse("the data repeats itself too much");
    }

    const uint8_t* take(size_t length) {
        // Compared with what is left; as the position never passes the end, the subtraction cannot
        // wrap.
        if (length > bytes.size() - at) refuse("the data ends too early");
        spend(length);
        return bytes.data() + std::exchange(at, at + length);
    }

    std::string text(size_t length) {
        std::string text(reinterpret_cast<const char*>(take(length)), length);
        if (Text::isValid(text)) return text;
        // Broken UTF-8 is mended with replacement characters, which can make the text longer than
        // its bytes. GLib allocates the result, so g_free must release it.
        const std::unique_ptr<char, decltype(&g_free)> valid(g_utf8_make_valid(text.data(), gssize(length)), g_free);
        return valid.get();
    }

    double plain() { return std::bit_cast<double>(number<uint64_t>()); }

    Value real() {
        const double value = plain();
        // 3.0 comes back as the whole number 3. NaN fails the first test and infinity the second,
        // so neither reaches the cast, which would be undefined for them.
        if (value == std::trunc(value) && std::abs(value) <= LARGEST_WHOLE) return int64_t(value);
        return value;
    }

    uint32_t compact() {
        uint32_t value = 0;
        for (int i = 0; i < 3; i++) {
            const int next = byte();
            value = value << 7 | uint32_t(next & 0x7f);
            if (next < 0x80) return value;
        }
        // Only the fourth byte counts in full, without a mark for more.
        return value << 8 | uint32_t(byte());
    }

    template <class Work>
    Value shared(std::vector<Known>& table, const Work& work) {
        // The place is taken before the work, as in the Writer. It is kept as an index, because
        // things inside may make the table grow and move. Until the work is done the entry has no
        // levels, so a reference to it from within is refused.
        const size_t place = table.size();
        table.emplace_back();
        Value value;
        const auto part = extent.measure([&] { value = work(); });
        table[place] = {value, part};
        return value;
    }

    Value again(const std::vector<Known>& table, size_t place) {
        if (place >= table.size()) refuse("a reference to nothing");
        extent.repeat(table[place].part);
        // Adds nothing, but holds the weight that repeat() has just added against the limit.
        spend(0);
        return table[place].value;
    }

    Value members0() {
        Value object = Value::Object();
        while (true) {
            const auto name = shortText();
            // Only an empty name followed by the end mark ends the object; before anything else it
            // is an ordinary name.
            if (name.empty() && at < bytes.size() && bytes[at] == END0) break;
            object.set(name, value0());
        }
        at++;
        return object;
    }

    template <class Work>
    Value shared3(const Work& work) {
        const auto head = compact();
        // An even head is a reference. Otherwise the remaining bits belong to the work: a length,
        // a count or the marks of an object.
        if (!(head & 1)) return again(objects, head >> 1);
        return shared(objects, [&] { return work(head >> 1); });
    }

    std::string text3() {
        const auto head = compact();
        if (head & 1) {
            auto read = text(head >> 1);
            if (!read.empty()) texts.push_back(read);
            return read;
        }
        if (head >> 1 >= texts.size()) refuse("a reference to nothing");
        const auto& known = texts[head >> 1];
        // The repeated text becomes a new copy and so costs its length again.
        spend(known.size());
        return known;
    }

    // Free members, up to one without a name.
    void members3(Value& object) {
        for (auto name = text3(); !name.empty(); name = text3()) object.set(name, value3());
    }

    Value list3(size_t count) {
        Value named;
        members3(named);
        Value list = Value::List();
        // A list with named members becomes an object with the positions as names: "a" and two
        // numbered members give "a", "0" and "1". Without any, named is still null and the list is
        // filled.
        for (size_t i = 0; i < count; i++) named.isNull() ? list.add(value3()) : named.set(Text::of(i), value3());
        return named.isNull() ? list : named;
    }

    Value object3(size_t head) {
        // Holds the shape itself and no reference into the table, which can grow while the members
        // are read.
        const auto shape = traitsOf(head);
        Value object = Value::Object();
        for (const auto& name : shape->names) {
            // These names are not in the data again, yet every object stores them, so each object
            // pays for them.
            spend(name.size());
            object.set(name, value3());
        }
        if (shape->takesMore) members3(object);
        return object;
    }

    Ref<const Traits> traitsOf(size_t head) {
        // The mark for contents is already gone. Of the rest, the lowest bit announces a new
        // shape, the next a form of its own, the third free members; the number of names follows.
        // The Writer's 0b1011 arrives as 0b101: new, free members, no names.
        if (!(head & 1)) {
            if (head >> 1 >= traits.size()) refuse("a reference to nothing");
            return traits[head >> 1];
        }
        const auto type = text3();
        if (head & 2) refuse(Text::join("an object of the class ", type, ", which has a form of its own"));
        Traits read{{}, bool(head & 4)};
        for (size_t count = head >> 3; count > 0; count--) read.names.push_back(text3());
        traits.push_back(std::make_shared<const Traits>(std::move(read)));
        return traits.back();
    }

    template <class Next>
    Value numbers3(const Next& next) {
        return shared3([&](size_t count) {
            byte();  // whether its length is fixed
            Value list = Value::List();
            for (; count > 0; count--) list.add(next());
            return list;
        });
    }

    // Not a copy: the data must outlive the Reader.
    const Value::Bytes& bytes;
    size_t at = 0;
    Extent extent;
    std::vector<std::string> texts;
    std::vector<Known> objects, objects0;
    std::vector<Ref<const Traits>> traits;
};

}

Value::Bytes Amf::write(const Value& value) {
    Writer writer;
    writer.value3(value);
    writer.finish();
    return std::move(writer.bytes);
}

Value Amf::read(const Value::Bytes& bytes) {
    Reader reader(bytes);
    auto value = reader.value3();
    if (!reader.atEnd()) refuse("more data than one value");
    return value;
}

Value::Bytes Amf::writePacket(const Message& message) {
    // Written apart from the envelope, because its length has to stand before it. One Writer
    // serves all arguments, so they can refer to each other's texts and objects, just as the
    // Reader keeps its tables for a whole message.
    Writer body;
    const auto add = [&](const Value& value) {
        body.byte(VERSION_3);
        body.value3(value);
    };
    if (message.body.isList()) {
        body.byte(LIST0);
        body.number(uint32_t(message.body.size()));
        for (const auto& argument : message.body.list()) add(argument);
    } else {
        add(message.body);
    }
    body.finish();

    Writer packet;
    for (const int head : {3, 0, 1}) packet.number(uint16_t(head));  // version, headers, messages
    packet.shortText(message.target);
    packet.shortText(message.response);
    packet.number(uint32_t(body.bytes.size()));
    packet.bytes.insert(packet.bytes.end(), body.bytes.begin(), body.bytes.end());
    return std::move(packet.bytes);
}

std::vector<Amf::Message> Amf::readPacket(const Value::Bytes& bytes) {
    Reader reader(bytes);
    reader.number<uint16_t>();  // the version; each value names its own
    for (auto headers = reader.number<uint16_t>(); headers > 0; headers--) {
        reader.startMessage();
        reader.shortText();
        reader.byte();  // whether it must be understood
        reader.number<uint32_t>();
        // Read only to get past it; the next startMessage() forgets its references.
        reader.value0();
    }
    std::vector<Message> messages;
    for (auto count = reader.number<uint16_t>(); count > 0; count--) {
        reader.startMessage();
        auto target = reader.shortText(), response = reader.shortText();
        reader.number<uint32_t>();  // the length, which some leave open
        messages.push_back({std::move(target), std::move(response), reader.value0()});
    }
    return messages;
}
