#include "standin/server/DailyLadder.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "runtime/time/LocalTime.h"

namespace {

constexpr int STEPS = 5;

double secondsOf(Date date) { return std::floor(date.milliseconds / 1000); }

// Noon: no summer time makes another day of it.
double getYesterday(Date now) {
    auto day = LocalTime::of(now);
    day.day--;
    day.hours = 12;
    return secondsOf(day.date());
}

void store(const ServiceCall& call, int step, double when) { call.player().set("daily", Value::Object{{"days", step}, {"last", when}}); }

// The last one; nothing before the first. One that lies in the future was made while a clock was ahead, and counts as made now.
Value getClaim(const ServiceCall& call) {
    auto claim = call.player().get("daily");
    if (const double now = secondsOf(call.server.now); claim["last"].toNumber() > now) {
        claim.set("last", now);
        call.player().set("daily", claim);
    }
    return claim;
}

// The step that waits on a day, in seconds since 1970. None when that day's, or a later one's, has been claimed.
std::optional<int> getWaiting(const ServiceCall& call, const Value& claim, double day) {
    if (claim.isNull()) return 1;
    const int passed = call.server.daysSince({claim["last"].toNumber() * 1000}) - call.server.daysSince({day * 1000});
    if (passed <= 0) return {};
    return passed == 1 ? claim["days"].toInt(1) % STEPS + 1 : 1;
}

}

Value DailyLadder::today(const ServiceCall& call) {
    const auto claim = getClaim(call);
    if (claim.isNull()) return Value::Object{{"days", 1}, {"received", "false"}};
    const auto waiting = getWaiting(call, claim, secondsOf(call.server.now));
    return Value::Object{
        {"days", waiting.value_or(claim["days"].toInt(1))}, {"received", waiting ? "false" : "true"}, {"last", claim["last"].toText()}};
}

void DailyLadder::save(const ServiceCall& call, const Value& daily) {
    if (!daily.isObject()) return;
    const auto claim = getClaim(call);
    const double now = secondsOf(call.server.now), told = daily["last"].toNumber();
    const int step = std::clamp(daily["days"].toInt(), 1, STEPS);
    const auto waitingToday = getWaiting(call, claim, now);
    if (daily["received"].toText() != "true") {
        // What a guest has climbed to waits here, too.
        if (told > claim["last"].toNumber() && step > waitingToday.value_or(STEPS)) store(call, step - 1, getYesterday(call.server.now));
        return;
    }

    double when = told > 0 ? std::min(told, now) : now;
    if (step == waitingToday && step != getWaiting(call, claim, when)) when = now;  // today's, from a device whose clock is behind
    const auto waiting = getWaiting(call, claim, when);
    if (!waiting) return;                             // a second device has claimed the same day
    store(call, std::max(step, *waiting - 1), when);  // a device may know an older ladder: the account's step still waits
}
