#include "standin/server/DailyLadder.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int STEPS = 5;
constexpr double DAY = 24 * 60 * 60;

double secondsOf(Date date) { return std::floor(date.milliseconds / 1000); }

// A claim that lies in the future was made while a clock was ahead.
bool isEarly(const Value& claim, double now) { return claim["last"].toNumber() > now; }

}

Value DailyLadder::today(const ServiceCall& call) {
    auto claim = call.player().get("daily");
    if (claim.isNull()) return Value::Object{{"days", 1}, {"received", "false"}};
    if (const double now = secondsOf(call.server.now); isEarly(claim, now)) {
        claim.set("last", now);
        call.player().set("daily", claim);
    }
    const int step = claim["days"].toInt(1);
    const int passed = call.server.daysSince({claim["last"].toNumber() * 1000});
    const int days = passed <= 0 ? step : passed == 1 ? step % STEPS + 1 : 1;
    return Value::Object{{"days", days}, {"received", passed <= 0 ? "true" : "false"}, {"last", claim["last"].toText()}};
}

void DailyLadder::save(const ServiceCall& call, const Value& daily) {
    const auto known = call.player().get("daily");
    const double told = daily["last"].toNumber(), now = secondsOf(call.server.now);
    const bool isNews = known.isNull() || isEarly(known, now) || told > known["last"].toNumber();
    if (!daily.isObject() || !isNews) return;

    const int days = std::clamp(daily["days"].toInt(), 1, STEPS);
    if (daily["received"].toText() == "true") {
        call.player().set("daily", Value::Object{{"days", days}, {"last", told > 0 ? std::min(told, now) : now}});
    } else if (days > 1) {  // the step that waits on the device waits here, too
        call.player().set("daily", Value::Object{{"days", days - 1}, {"last", now - DAY}});
    }
}
