/*
 * Checks the reader and writer of AMF, both version 0 packets and the version 3 values inside
 * them. Round trips show that types and sharing survive, one request is compared byte by byte, and
 * replies are read and turned into JSON for comparison. The last test builds values and bytes that
 * loop, repeat or nest too much, which must be refused with the reason in the exception. Byte
 * sequences are mostly spelled as text and converted by bytesOf.
 */
#include <gtest/gtest.h>

#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"

namespace {

// "00 0a 'abc'" as bytes: pairs of digits, and texts in quotation marks.
Value::Bytes bytesOf(std::string_view text) {
    Value::Bytes bytes;
    // Quoted text is copied byte by byte, and elsewhere two digits make one byte: "0a 'b'" gives
    // 0x0a and 0x62. Quotes must be closed and digits must come in pairs, since neither is
    // checked.
    for (size_t i = 0; i < text.size(); i++) {
        if (text[i] == '\'') {
            for (i++; text[i] != '\''; i++) bytes.push_back(uint8_t(text[i]));
        } else if (text[i] != ' ') {
            bytes.push_back(uint8_t(std::stoi(std::string(text.substr(i++, 2)), nullptr, 16)));
        }
    }
    return bytes;
}

}

TEST(Amf, KeepsTypesAndSharing) {
    const Value shared = Value::List{1, "1"};
    Value value;
    // These lie on both sides of the points where a version 3 integer needs another byte: 127,
    // 16383 and 2097151. Its signed range ends at 2^28 - 1, and larger numbers have to travel in
    // another form. 2^53 is the limit up to which a double holds every whole number.
    for (const int64_t whole : {0ll, 127ll, 128ll, 16383ll, 16384ll, 2097151ll, 2097152ll, (1ll << 28) - 1, 1ll << 28, 1ll << 53}) {
        value.set("+" + std::to_string(whole), whole);
        value.set("-" + std::to_string(whole), -whole);
    }
    value.set("half", 0.5);
    value.set("yes", true);
    value.set("null", nullptr);
    value.set("text", "Zoë");
    value.set("long text", std::string(300, 'x'));
    // Version 3 can name a text again by its index instead of repeating it, so reader and writer
    // have to count texts alike.
    value.set("the same long text", std::string(300, 'x'));
    value.set("after it", "Zoë");
    value.set("date", Date{1500000000123});
    value.set("bytes", Value::Bytes{0, 255, 1});
    value.set("shared", shared);
    value.set("shared too", shared);
    value.set("objects", Value::List{Value::Object{{"id", 1}}, Value::Object{{"id", 2}}, Value::Object()});

    const auto read = Amf::read(Amf::write(value));
    EXPECT_EQ(read, value);
    // Too large for a version 3 integer, yet it has to come back as a whole number.
    EXPECT_TRUE(read["+9007199254740992"].isWhole());
    EXPECT_TRUE(read["date"].isDate());
    // One list under two keys must come back as one list, not as two equal copies.
    EXPECT_TRUE(read["shared"].isSame(read["shared too"]));
    // Above 2^53 a double no longer holds every whole number, so the digits themselves are
    // compared.
    EXPECT_EQ(Amf::read(Amf::write(10157382910283746ll)).toText(), "10157382910283746") << "a long id stays what it is";
}

TEST(Amf, SpeaksAsServersExpect) {
    // The 00000012 in the expected bytes is the length of the body, which is the 18 bytes on the
    // second line.
    const auto request = Amf::writePacket({"object/save", "/1", Value::List{Value::Object{{"a", 1}, {"b", "a"}}}});
    EXPECT_EQ(request, bytesOf("0003 0000 0001 000b 'object/save' 0002 '/1' 00000012"
                               "0a 00000001 11 0a 0b 01 03 'a' 04 01 03 'b' 06 00 01"));
    const auto read = Amf::readPacket(request);
    ASSERT_EQ(read.size(), 1u);
    EXPECT_EQ(read[0].target, "object/save");
    EXPECT_EQ(read[0].response, "/1");
    EXPECT_EQ(Json::write(read[0].body), R"([{"a":1,"b":"a"}])");
}

TEST(Amf, ReadsWhateverServersAnswer) {
    const struct {
        const char *body, *json;
    } cases[] = {
        // version 0
        {"00 4059000000000000", "100"},
        {"01 01", "true"},
        {"02 0003 'abc'", R"("abc")"},
        {"0c 00000003 'abc'", R"("abc")"},
        {"05", "null"},
        {"06", "null"},
        {"03 0001 'a' 05 0001 'b' 0a 00000002 07 0001 02 0000 0000 09", ""},
        {"0a 00000002 03 0001 'a' 05 0000 09 07 0001", R"([{"a":null},{"a":null}])"},
        {"08 00000000 0001 '0' 02 0001 'x' 0000 09", R"({"0":"x"})"},
        {"10 0004 'User' 0002 'id' 00 3ff0000000000000 0000 09", R"({"id":1})"},
        {"0b 4276345785d8a000 0000", "1525878906250"},
        // version 3 inside it
        {"11 04 ffffffff", "-1"},
        {"11 09 05 01 04 01 04 02", "[1,2]"},
        {"11 09 03 03 'n' 04 07 01 04 01", R"({"0":1,"n":7})"},
        {"11 0a 23 09 'User' 05 'id' 05 'me' 04 01 04 02", R"({"id":1,"me":2})"},
        {"11 09 05 01 0a 13 01 03 'a' 04 01 0a 01 04 02", R"([{"a":1},{"a":2}])"},
        {"11 0d 05 00 ffffffff 00000001", "[-1,1]"},
        {"11 10 03 00 01 06 03 'x'", R"(["x"])"},
        {"11 11 05 00 06 03 'x' 04 01 04 05 02", R"({"5":false,"x":1})"},
        {"11 06 05 'a' ff", "\"a\xEF\xBF\xBD\""},
        // refused
        {"", ""},
        {"04", ""},
        {"02 0004 'abc'", ""},
        {"0a ffffffff 05", ""},
        {"11 0c 0f 'abc'", ""},
        {"11 09 8fffffff 01", ""},
        {"11 06 04", ""},
        {"11 0a 05", ""},
        {"11 0a 07 07 'own'", ""},
        {"11 09 03 01 09 00", ""},
    };
    for (const auto& [body, json] : cases) {
        // The length before the body is ffffffff, where a request has the real one, so the reader
        // has to find the end from the value itself.
        auto reply = bytesOf("0000 0001 0003 'key' 00 00000000 05 0001 000b '/1/onResult' 0004 'null' ffffffff");
        const auto value = bytesOf(body);
        reply.insert(reply.end(), value.begin(), value.end());
        std::string read;
        // A refusal leaves read empty, which is what the rows under "refused" expect. An exception
        // of another type isn't caught here and fails the test.
        try {
            const auto messages = Amf::readPacket(reply);
            ASSERT_EQ(messages.size(), 1u);
            EXPECT_EQ(messages[0].target, "/1/onResult");
            read = Json::write(messages[0].body);
        } catch (const std::runtime_error&) {}
        EXPECT_EQ(read, json) << body;
    }
}

TEST(Amf, RefusesWhatGrowsWithoutEnd) {
    // Gives the message of the exception, or an empty text if the work went through, so the checks
    // below compare the exact reason.
    const auto refusal = [](auto work) -> std::string {
        try {
            work();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    };
    const auto reading = [&](const Value::Bytes& bytes) { return refusal([&] { Amf::read(bytes); }); };
    const auto writing = [&](const Value& value) { return refusal([&] { Amf::write(value); }); };

    Value own = Value::Object();
    own.set("self", own);
    EXPECT_EQ(writing(own), "[AMF] an object that contains itself");
    // Takes the object out of itself again, so that no cycle outlives the test.
    own.remove("self");
    EXPECT_EQ(reading(bytesOf("09 03 01 09 00")), "[AMF] an object that contains itself");

    // Each list holds the one before twice: a few bytes that nobody could ever walk along.
    Value doubled = Value::List{1};
    // Only 61 lists exist, but walking along them would meet the innermost 2^60 times. At 61
    // levels they stay below the limit of 120, so it is the repetition that is refused.
    for (int i = 0; i < 60; i++) doubled = Value::List{doubled, doubled};
    EXPECT_EQ(writing(doubled), "[AMF] a value that repeats too much");
    Value::Bytes twice;
    // The same shape in bytes: 60 lists of two open inside one another, and an empty one ends
    // them. Then each list, from the inside out, gets as its second item a reference to the list
    // it already holds, starting with number 60. That makes 303 bytes.
    for (int i = 0; i < 60; i++) twice.insert(twice.end(), {9, 5, 1});
    twice.insert(twice.end(), {9, 1, 1});
    for (int i = 60; i > 0; i--) twice.insert(twice.end(), {9, uint8_t(i << 1)});
    EXPECT_EQ(reading(twice), "[AMF] the data repeats itself too much");

    auto longText = bytesOf("09 87ffff7f 01 06 828001");  // 16384 letters, named again and again
    longText.insert(longText.end(), 16384, 'x');
    // Two bytes name the whole text again, so about 36 KB would unfold to more than 160 million
    // letters.
    for (int i = 0; i < 10'000; i++) longText.insert(longText.end(), {6, 0});
    EXPECT_EQ(reading(longText), "[AMF] the data repeats itself too much");

    // Deeper with every reference, though the bytes never go deeper than two lists.
    auto deep = bytesOf("09 8301 01 09 01 01");
    Value chain = Value::List(), chains;
    for (int i = 1; i < 127; i++) {
        // A reference is the index shifted left by one, with seven bits to a byte. Index 63 gives
        // 126 and fits into one byte, while index 64 gives 128 and needs two, 0x81 and 0x00.
        const auto place = i < 64 ? Value::Bytes{uint8_t(i << 1)} : Value::Bytes{0x81, uint8_t(i << 1 & 0x7f)};
        deep.insert(deep.end(), {9, 3, 1, 9});
        deep.insert(deep.end(), place.begin(), place.end());
        // Collects a chain of every depth from 1 to 126, each built around the one before. The
        // depth therefore has to be counted through shared lists as well.
        chains.add(chain);
        chain = Value::List{chain};
    }
    EXPECT_EQ(reading(deep), "[AMF] more than 120 levels");
    EXPECT_EQ(writing(chains), "[AMF] more than 120 levels");
}
