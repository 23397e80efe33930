/*
 * Checks the JSON reader and writer: the types that survive, what strict and lenient reading
 * accept, the place named in errors, the limit on nesting and the treatment of values that JSON
 * can't express. Many reads are checked by writing the value back, so expected texts have the
 * writer's own form, without spaces and with sorted keys.
 */
#include <gtest/gtest.h>

#include <limits>

#include "runtime/value/Json.h"

TEST(Json, KeepsTypesBothWays) {
    // The first number is 2^53 + 1, which would come back as 9007199254740992 if it went through a
    // double.
    const std::string text = R"({"big":9007199254740993,"empty":{},"half":-0.5,"list":[1,"1",true,null,[]],"text":"Zoë \"\\\n\u0001"})";
    const auto value = Json::read(text);
    EXPECT_TRUE(value["big"].isWhole());
    EXPECT_EQ(value["half"], -0.5);
    EXPECT_TRUE(value["list"].at(1).isText());
    EXPECT_TRUE(value["list"].at(2).isBool());
    EXPECT_EQ(value["text"], "Zoë \"\\\n\x01");
    EXPECT_EQ(Json::write(value), text);
    // This is 2^64 - 1, beyond a signed 64-bit number, so it is read as a double and loses its
    // last digits.
    EXPECT_EQ(Json::read("18446744073709551615"), 18446744073709551615.0) << "too large for a whole number";
}

TEST(Json, AcceptsLooseCommasOnlyWhenAsked) {
    const struct {
        const char *text, *lenient;
        bool strict;
    } cases[] = {
        {"[1,2, \n]", "[1,2]", false},
        {R"({"a":[{"b":1,},],})", R"({"a":[{"b":1}]})", false},
        {R"([",]", "\",}", "\\",])", R"([",]","\",}","\\"])", false},
        {R"([",]"])", R"([",]"])", true},
    };
    for (const auto& [text, lenient, strict] : cases) {
        // Commas before a bracket or brace are dropped only between values. Inside texts, as in
        // the last two rows, they have to stay.
        EXPECT_EQ(Json::write(Json::read(text, Json::Strictness::lenient)), lenient);
        if (strict) {
            EXPECT_EQ(Json::write(Json::read(text)), lenient);
        } else {
            EXPECT_THROW(Json::read(text), Json::ReadError) << text;
        }
    }
}

TEST(Json, RefusesBrokenTextAndNamesThePlace) {
    for (const char* text : {"", "{", "[1,,2]", "[,]", "{\"a\"}", "\"\xff\"", "nul", "1 2", "[1e999]", "\"a", "[\"\\"}) {
        EXPECT_THROW(Json::read(text), Json::ReadError) << text;
        // Lenient reading forgives one comma after the last item and nothing more, so "[1,,2]" and
        // "[,]" stay errors.
        EXPECT_THROW(Json::read(text, Json::Strictness::lenient), Json::ReadError) << text;
    }
    try {
        // The place is the 2 in the third line, where a colon was due: two spaces, "b" with its
        // quotes and one more space fill columns 1 to 6.
        Json::read("{\n  \"a\": 1,\n  \"b\" 2,\n}", Json::Strictness::lenient);
        FAIL();
    } catch (const Json::ReadError& error) {
        EXPECT_TRUE(std::string(error.what()).starts_with("parse error at line 3, column 7: ")) << error.what();
    }
}

TEST(Json, StopsAtAHundredLevels) {
    EXPECT_NO_THROW(Json::read(std::string(100, '[') + std::string(100, ']')));
    EXPECT_THROW(Json::read(std::string(101, '[') + std::string(101, ']')), Json::ReadError);
    // The refusal has to come at the limit, since recursion into five million levels would exhaust
    // the stack.
    EXPECT_THROW(Json::read(std::string(5000000, '[')), Json::ReadError);

    Value own = Value::Object();
    own.set("self", own);
    // With two ways back into itself, a writer that went on trying after reaching the limit would
    // double its work at each level.
    own.set("again", own);
    EXPECT_THROW(Json::write(own), std::runtime_error);
    own.remove("self");
    own.remove("again");
}

TEST(Json, WritesWhatItCanHold) {
    Value value;
    value.set("date", Date{1500000000123});
    value.set("picture", Value::Bytes{1, 2});
    value.set("none", std::numeric_limits<double>::quiet_NaN());
    value.set("broken", "a\xff");
    // The date becomes its milliseconds, NaN becomes null, the bytes are left out with their key,
    // and the invalid byte is replaced by U+FFFD.
    EXPECT_EQ(Json::write(value), "{\"broken\":\"a\xEF\xBF\xBD\",\"date\":1500000000123,\"none\":null}");
}
