/*
 * Pins down the text, date and layout helpers with worked values, among them edge cases such as
 * non-ASCII letters, deep nesting and odd widths.
 */
#include <gtest/gtest.h>

#include "engine/util/DateUtil.h"
#include "engine/util/GraphicsUtil.h"
#include "engine/util/MathUtil.h"
#include "engine/util/NumberUtil.h"
#include "engine/util/ObjectAttributeListUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/util/StringUtil.h"
#include "runtime/time/LocalTime.h"

TEST(Utilities, WriteNamesAsFilesAndReportsHaveThem) {
    EXPECT_EQ(NumberUtil::getTextByNumber(7), "07");
    // The limit sets the width: 100 has three digits, so 12 gets one zero, while a longer number
    // is left whole.
    EXPECT_EQ(NumberUtil::getTextByNumber(12, 100), "012");
    EXPECT_EQ(NumberUtil::getTextByNumber(1234, 100), "1234");
    EXPECT_EQ(StringUtil::toCamelCase("extra_moves"), "ExtraMoves");
    EXPECT_EQ(StringUtil::toCamelCase("a_b c__1d"), "AB C1d");
    EXPECT_EQ(StringUtil::capitalise("super élan  pack"), "Super Élan  Pack");
    EXPECT_FALSE(StringUtil::stringToBoolean("True"));
    EXPECT_EQ(MathUtil::abs(-3.7), 3);

    Value deep = Value::Object{{"a", 1}, {"b", Value::List{true, nullptr}}};
    EXPECT_EQ(ObjectAttributeListUtil::listToString(deep), "\n[a]1\n[b]\t\n\t[0]true\n\t[1]null");
    // Twenty more levels, yet the text ends after 16 tabs, so the depth of the listing is bounded.
    for (int i = 0; i < 20; i++) deep = Value::Object{{"c", deep}};
    const auto text = ObjectAttributeListUtil::listToString(deep);
    EXPECT_EQ(text.substr(text.rfind(']')), "]" + std::string(16, '\t'));
}

TEST(Utilities, KnowDatesAsTheWallClockShowsThem) {
    // In POSIX notation XXX+3 lies three hours west of Greenwich, hence GMT-0300; LocalTime counts
    // months from 0, so 4 is May.
    setenv("TZ", "XXX+3", 1);
    const auto date = LocalTime{2017, 4, 4, 14, 5, 9}.date();
    EXPECT_EQ(date.milliseconds, 1493917509000);
    EXPECT_EQ(engine::DateUtil::dateToString(date), "4/5/2017 - 14:05:09 GMT-0300");
    EXPECT_EQ(engine::DateUtil::isoDateToDate("2017-05-04 10:20:00"), (LocalTime{2017, 4, 4}.date()));
    struct {
        LocalTime newer, older;
        int days;
    } const cases[] = {{{2017, 1, 1}, {2017, 0, 31}, 1}, {{2018, 0, 1}, {2017, 11, 31}, -6}};
    for (const auto& [newer, older, days] : cases) EXPECT_EQ(engine::DateUtil::getDaysToDate(newer.date(), older.date()), days);
}

TEST(Utilities, PutThingsInTheMiddle) {
    StageUtil::STAGE_WIDTH = 1081;
    StageUtil::STAGE_HEIGHT = 1920;
    const auto square = GraphicsUtil::getRectangle(0, 0.6, 101.9, 100);
    StageUtil::centerXY(*square);
    // The exact middle is (1081 - 101.9) / 2 = 489.55; a whole number is expected.
    EXPECT_EQ(square->x, 490);
    EXPECT_EQ(square->y, 910);
    // Set before the circle is made, whose pixels are read below. The texture is white although
    // the circle is red, and clear in the corner.
    Texture::needsPixels = true;
    const auto circle = GraphicsUtil::getCircle(0xFF0000, 1, 20, 50, 50);
    EXPECT_EQ(circle->bounds(), (Rect{30, 30, 40, 40}));
    EXPECT_EQ(circle->texture->page->pixels()->at(20, 20), 0xFFFFFFFF);
    EXPECT_EQ(circle->texture->page->pixels()->at(0, 0), 0);
}
