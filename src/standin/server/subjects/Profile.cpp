// What the game tells of its player: gold, lives and items as differences, levels, claims and marks.
#include <algorithm>
#include <cmath>
#include <ctime>

#include "runtime/value/Json.h"
#include "standin/server/DailyLadder.h"
#include "standin/server/Subject.h"

namespace {

constexpr size_t LONGEST_NAME = 64, LONGEST_FIELD = 2000;  // bytes

// Kept as they come. What else the user record is told is only counted.
constexpr std::string_view PLAIN_FIELDS[] = {"email", "has_starter_pack",    "last_action",    "last_played_level",
                                             "map",   "used_first_continue", "valentines_sale"};

std::string nameOf(const Value& given) {
    const auto name = given.toText();
    if (name.empty() || name.size() > LONGEST_NAME) throw Refusal("no name");
    return name;
}

int numberOf(const Value& given) {
    if (!std::isfinite(given.toNumber(NAN))) throw Refusal("no number");
    return given.toInt();
}

// A date that has waited in the device's queue comes as a text: "Fri Jul 14 02:40:00 GMT+0200 2017".
Date dateOf(const Value& given, Date now) {
    std::tm time{};
    double milliseconds = given.toDate().milliseconds;
    if (strptime(given.toText().c_str(), "%a %b %d %H:%M:%S GMT%z %Y", &time)) {
        const auto aheadOfUtc = time.tm_gmtoff;
        milliseconds = 1000 * double(timegm(&time) - aheadOfUtc);
    }
    return milliseconds > 0 ? std::min(Date{milliseconds}, now) : now;
}

void keep(const Account& player, std::string_view field, const Value& value) {
    if (Json::write(value).size() > LONGEST_FIELD) throw Refusal("too long");
    player.set(field, value);
}

// Sets a flag in a field that is a record of them. False when it was set before.
bool mark(const Account& player, std::string_view field, const Value& name) {
    auto marks = player.get(field);
    if (marks.has(nameOf(name))) return false;
    marks.set(nameOf(name), true);
    keep(player, field, marks);
    return true;
}

// A guest's game sends a few notes, too, for which there is no account. Anything else must wait for its owner's session.
bool isGuestsNote(const Value& data) {
    constexpr std::string_view NOTES[] = {"date", "daily_spin", "event_progress", "hearts_date", "used_first_continue"};
    const auto isNote = [&](const auto& field) { return std::ranges::count(NOTES, field.first) > 0; };
    return !data.has("level") && std::ranges::all_of(data["user"].object(), isNote);
}

// `saved` is 0 when the call claims a prize that the account has had.
Value save(ServiceCall& call) {
    const auto data = call.data();
    if (call.isGuests() && isGuestsNote(data)) return Value::Object{{"saved", 1}};
    const auto& player = call.player();
    const auto& user = data["user"];
    const auto now = call.server.now;

    for (const auto& level : data["level"].list()) {
        player.saveLevel(level["level_id"].toInt(), level["stars"].toInt(), level["points"].toInt());
    }
    player.reachLevel(user["max_level"].toInt());
    if (user.has("coins")) player.addGold(numberOf(user["coins"]));
    if (user.has("hearts")) player.addLives(numberOf(user["hearts"]), dateOf(user["hearts_date"], now));
    if (user.has("daily_spin")) player.set("daily_spin", timeStamp(dateOf(user["daily_spin"], now)));
    DailyLadder::save(call, user["daily"]);
    for (const auto field : PLAIN_FIELDS) {
        if (user.has(field)) keep(player, field, user[field]);
    }

    bool isSaved = true;
    if (user.has("has_facebook_connect")) {
        isSaved = player.get("has_facebook_connect").isNull();
        player.set("has_facebook_connect", true);
    }
    for (const auto& [event, _] : user["event_progress"].object()) isSaved = mark(player, "event_progress", event) && isSaved;
    return Value::Object{{"saved", int(isSaved)}};
}

// What was reached on a device. Never its gold: the game adds that itself, once.
Value merge(ServiceCall& call) {
    const auto& player = call.player();
    const auto progress = call.data();
    player.reachLevel(progress["max_level"].toInt());
    for (const auto& stage : progress["stages"].list()) {
        player.saveLevel(stage["stage"].toInt(), stage["stars"].toInt(), stage["points"].toInt());
    }
    DailyLadder::save(call, progress["daily"]);
    return {};
}

// An item is created once: its first stock is not given again to a second device.
Value updateItem(ServiceCall& call) {
    const auto& player = call.player();
    const auto item = nameOf(call.parameters["itemId"]);
    if (!call.parameters["create"].toBool() || !player.hasItem(item)) player.addItem(item, numberOf(call.parameters["quantity"]));
    return {};
}

Value savePlatform(ServiceCall& call) {
    mark(call.player(), "platforms", call.parameters["platform"]);
    return {};
}

Value countStars(ServiceCall& call) {
    return call.server.first("SELECT coalesce(sum(stars), 0) AS stars FROM levels WHERE account = :account",
                             {{":account", call.player().socialId}});
}

// The id of a play is only ever counted.
Value beginPlay(ServiceCall& call) { return Value::Object{{"instance_id", call.player().id() + "-" + Value(call.server.now).toText()}}; }

const Subject profile({.services = {
                           {"object/save", save},
                           {"Object/sync", merge},
                           {"Inventory/update", updateItem},
                           {"Mobile/save_platform", savePlatform},
                           {"user/stars", countStars},
                           {"instance/generate", beginPlay},
                       }});

}
