/*
 * Drives countdowns, duration texts and calendar checks with a clock the tests move by hand.
 * Timers announce each second and their end through EventBroadcaster, a Listener writes both down,
 * and after() returns only what came during the time it let pass. Pausing and resuming travel the
 * same way, as events that carry the timer they are meant for. The rest are tables of values with
 * the expected answers.
 */
#include <gtest/gtest.h>

#include "base/config/DateUtil.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/time/TimeSpan.h"
#include "engine/time/TimeUtil.h"
#include "engine/time/TimerController.h"
#include "engine/time/TimerUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"

namespace {

struct Listener : Owner {
    std::string heard;
    void build() {
        EventBroadcaster::addEventListener(TimerObjectEvent::TICK, this, &Listener::onTick);
        EventBroadcaster::addEventListener(TimerObjectEvent::COMPLETE, this, &Listener::onComplete);
    }
    void onTick(const TimerObjectEvent& event) { heard += Text::join(event.object->current, " "); }
    void onComplete(const TimerObjectEvent& event) { heard += event.object->name + " "; }
    std::string after(double seconds) {
        heard.clear();
        Steps::advance(seconds);
        return heard;
    }
};

void send(std::string_view type, const Ref<TimerObject>& timer) { EventBroadcaster::broadcastEvent(TimerObjectEvent(type, timer)); }

}

TEST(Countdowns, TellEachSecondAndTheEndRightAfterTheLast) {
    const auto listener = make<Listener>();
    TimerController::getInstance().addTimer("heart", 0, 3, 3);
    // The first tick comes while the timer is being added, so the listener has to exist before it.
    EXPECT_EQ(listener->heard, "3 ");
    // Stops just short of the third second; 0.03 more makes 3.01 and brings the last tick and the
    // end together.
    EXPECT_EQ(listener->after(2.98), "2 1 ");
    EXPECT_EQ(listener->after(0.03), "0 heart ");
    EXPECT_EQ(listener->after(5), "");
    listener->heard.clear();
    TimerController::getInstance().addTimer("over", 0, 3, -1);
    // A countdown that starts below zero ticks once and ends at once.
    EXPECT_EQ(listener->heard, "-1 over ");
}

TEST(Countdowns, KeepTheRestOfASecondWhilePaused) {
    const auto listener = make<Listener>();
    const auto timer = make<TimerObject>("challenge", 0, 9, 9), other = make<TimerObject>("other", 0, 100, 50, 0);
    other->destroy();
    Steps::advance(0.3);
    send(TimerObjectEvent::PAUSE, other);
    send(TimerObjectEvent::PAUSE, nullptr);
    // 0.3 + 0.71 = 1.01 seconds: neither pause, for another timer or for none, held this one up.
    EXPECT_EQ(listener->after(0.71), "8 ") << "meant for others";
    Steps::advance(0.3);
    send(TimerObjectEvent::PAUSE, timer);
    EXPECT_EQ(listener->after(10), "");
    // A second pause mustn't lose the 0.31 seconds already run: 0.65 more makes 0.96, and 0.05 on
    // top 1.01.
    send(TimerObjectEvent::PAUSE, timer);
    send(TimerObjectEvent::RESUME, timer);
    EXPECT_EQ(listener->after(0.65), "");
    EXPECT_EQ(listener->after(0.05), "7 ");
    send(TimerObjectEvent::PAUSE, timer);
    send(TimerObjectEvent::RESUME, timer);
    timer->destroy();
    EXPECT_EQ(listener->after(10), "");
}

TEST(Countdowns, PausedAfterTheirEndStayOver) {
    const auto listener = make<Listener>();
    const auto timer = make<TimerObject>("challenge", 0, 0, 0);
    // It is over from the start, and resuming must not set it going again.
    send(TimerObjectEvent::PAUSE, timer);
    send(TimerObjectEvent::RESUME, timer);
    EXPECT_EQ(listener->after(5), "");
}

TEST(Countdowns, DontRunLateOnSlowFrames) {
    const auto listener = make<Listener>();
    make<TimerObject>("heart", 0, 100, 100);
    // 3340 frames of 30 ms make 100.2 seconds. If every tick dropped its overrun, a second would
    // take 34 frames, or 1.02 seconds, and the end would miss this limit.
    for (int i = 0; i < 3340; i++) Steps::frame(30000);
    EXPECT_NE(listener->heard.find(" 0 heart"), std::string::npos);
}

TEST(Durations, AreWrittenAsClocksShowThem) {
    EXPECT_EQ(TimerUtil::getTextBySeconds(65), "01:05");
    EXPECT_EQ(TimerUtil::getTextBySeconds(6000), "100:00");
    EXPECT_EQ(TimerUtil::getSecondsByText("01:30"), 90);
    struct {
        int seconds;
        // 90061 is a day, an hour, a minute and a second; the day gets a field of its own only
        // when asked for and not zero.
        const char *plain, *withDays;
    } const cases[] = {{90061, "25:01:01", "1:01:01:01"}, {59, "00:00:59", "00:00:59"}, {3600, "01:00:00", "01:00:00"}};
    for (const auto& [seconds, plain, withDays] : cases) {
        EXPECT_EQ(TimeUtil::getTimeBySeconds(seconds), plain);
        EXPECT_EQ(TimeUtil::getTimeBySeconds(seconds, true), withDays);
    }
    // The fraction of a millisecond is dropped.
    const auto span = TimeSpan::fromDates({0}, {90061001.9});
    EXPECT_EQ(Text::join(span.days(), " ", span.hours(), " ", span.minutes(), " ", span.seconds(), " ", span.milliseconds()), "1 1 1 1 1");
    EXPECT_EQ(TimeSpan::fromHours(36).totalDays(), 1.5);
}

TEST(Seasons, FollowTheLocalCalendar) {
    struct {
        // Months count from 0, so {2017, 0, 6, 23, 59} is the last minute of 6 January.
        LocalTime day;
        bool (*test)();
        bool is;
    } const cases[] = {{{2017, 0, 6, 23, 59}, DateUtil::isChristmasPeriod, true},
                       {{2017, 0, 7}, DateUtil::isChristmasPeriod, false},
                       {{2017, 11, 10}, DateUtil::isChristmasPeriod, false},
                       {{2016, 11, 6}, DateUtil::isChristmasPeriod, true},
                       {{2030, 9, 31}, DateUtil::isHalloween, true},
                       {{2016, 10, 25}, DateUtil::isBlackFriday, true},
                       {{2017, 10, 25}, DateUtil::isBlackFriday, false},
                       {{2016, 10, 28}, DateUtil::isCyberMonday, true},
                       {{2026, 1, 17}, DateUtil::isValentinesPeriod, true},
                       {{2026, 1, 18}, DateUtil::isValentinesPeriod, false}};
    for (const auto& [day, test, is] : cases) {
        Steps::setDate(day.date());
        EXPECT_EQ(test(), is) << day.day << "." << day.month + 1 << "." << day.year;
    }
    Steps::setDate(LocalTime{2026, 1, 10}.date());
    // From midnight on 10 February to the end of the 17th, the last day of the period.
    EXPECT_EQ(DateUtil::getRemainingTimeToValentines(), 8 * 86400);
}
