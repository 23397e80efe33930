// "object/find": what the game begins with.
#include <algorithm>
#include <cstdio>

#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "standin/server/DailyLadder.h"
#include "standin/server/Subject.h"

namespace {

Value user(ServiceCall& call) {
    const auto& player = call.player();
    const auto lives = player.lives();
    auto record = player.fields();
    record.set("id", player.id());
    record.set("facebook_id", player.socialId);
    record.set("coins", player.gold());
    record.set("max_level", player.maxLevel());
    record.set("hearts", lives.count);
    record.set("hearts_date", timeStamp(lives.since));
    record.set("daily", DailyLadder::today(call));
    if (!record.has("map")) record.set("map", Value::Object{{"current_section_id", "1"}});
    for (const auto* subject : Subject::all()) {
        if (subject->describePlayer) subject->describePlayer(call, record);
    }
    return Value::List(1, record);
}

Value levels(ServiceCall& call) {
    auto rows = call.server.run("SELECT CAST(level AS TEXT) AS level_id, stars FROM levels WHERE account = :account ORDER BY level",
                                {{":account", call.player().socialId}});
    for (auto& row : rows) row.set("friends_unlocked", Value::List());
    return rows;
}

Value inventory(ServiceCall& call) {
    return call.server.run("SELECT item AS itemId, quantity FROM items WHERE account = :account", {{":account", call.player().socialId}});
}

// "2025-12-20 10:00:00". A made-up person is always away for the same number of days.
std::string lastLoginOf(const Account& account, Date now) {
    constexpr double DAY = 24 * 60 * 60 * 1000;
    const auto login = account.get("updated_at");
    const auto time = LocalTime::of(login.isNull() ? Date{now.milliseconds - account.get("days_away").toInt() * DAY} : login.toDate());
    char text[80];
    std::snprintf(text, sizeof text, "%d-%02d-%02d %02d:%02d:%02d", time.year, time.month + 1, time.day, time.hours, time.minutes,
                  time.seconds);
    return text;
}

Value getFriendsRecords(ServiceCall& call) {
    Value::List records;
    for (const auto& other : call.friends()) {
        Value record = Value::Object{{"id", other.id()},
                                     {"facebook_id", other.socialId},
                                     {"name", other.name()},
                                     {"max_level", other.maxLevel()},
                                     {"last_login", lastLoginOf(other, call.server.now)},
                                     {"gifts", Value::List()},
                                     {"friend", true}};
        for (const auto* subject : Subject::all()) {
            if (subject->describeFriend) subject->describeFriend(call, other, record);
        }
        records.push_back(record);
    }
    return Value::List(1, records);
}

constexpr std::pair<std::string_view, Subject::Service> PARTS[] = {
    {"user", user},
    {"level", levels},
    {"inventory", inventory},
    {"friend", getFriendsRecords},
};

Value find(ServiceCall& call) {
    const auto asked = Text::split(call.parameters["data"].toText(), ",");
    Value found;
    for (const auto& [part, read] : PARTS) {
        if (std::ranges::count(asked, part) > 0) found.set(part, read(call));
    }
    if (found.isNull()) throw Refusal("no such record", Refusal::NOT_FOUND);
    return found;
}

const Subject records({.services = {{"object/find", find}}});

}
