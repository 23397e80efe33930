/*
 * Reads and changes one player's record in the database. Fields are JSON texts in one table, while
 * items and level results have their own; where a made-up person has no stored field, the entry
 * from people.json answers. Counts are changed through sum(), which keeps them in range. Lives are
 * not ticked by a timer: a count and a date are stored, and livesAt() works out the rest when
 * asked.
 */
#include "standin/server/Account.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "standin/server/ServerState.h"

namespace {

constexpr int MOST = std::numeric_limits<int>::max();
constexpr int MOST_STARS = 3, LAST_LEVEL = 10'000;

// Added in 64 bits, so the sum cannot overflow before it is clamped: 3 and -5 give 0.
int sum(int count, int difference, int most) { return int(std::clamp<int64_t>(int64_t(count) + difference, 0, most)); }

// A made-up person's `skill` is a share of what three stars take. Luck adds or takes up to a fifth, for each level always the same.
int madeUpPoints(const Value& person, int level) {
    if (level < 1 || level >= person["max_level"].toInt()) return 0;
    const auto number = std::to_string(level);
    // Level 7 is in level_007.json, level 1234 in level_1234.json. Without the min, a fourth digit
    // would wrap the unsigned subtraction.
    const auto name = Text::join("level_", std::string(3 - std::min<size_t>(number.size(), 3), '0'), number, ".json");
    const auto file = Json::read(Files::read(Files::package / "json/levels" / name).value_or("{}"), Json::Strictness::lenient);
    // A remainder of 0 gives 0.8, 20 gives 1.0 and 40 gives 1.2.
    const double luck = 0.8 + 0.01 * double((person["facebook_id"].toInt() * 17LL + level * 29LL) % 41);
    const double points = file["stars_points"].at(2).toNumber() * person["skill"].toNumber() * luck;
    // Rounded down to tens, so 1234 becomes 1230, but no less than the first entry of
    // stars_points.
    return std::max(int(points / 10) * 10, file["stars_points"].at(0).toInt());
}

}

Value Account::get(std::string_view field) const {
    const auto row =
        server->first("SELECT value FROM fields WHERE account = :account AND name = :name", {{":account", socialId}, {":name", field}});
    return row.isNull() ? madeUp[field] : Json::read(row["value"].toText());
}

void Account::set(std::string_view field, const Value& value) const {
    server->run("REPLACE INTO fields VALUES (:account, :name, :value)",
                {{":account", socialId}, {":name", field}, {":value", Json::write(value)}});
}

Value Account::fields() const {
    Value record = madeUp.object();
    for (const auto& row : server->run("SELECT name, value FROM fields WHERE account = :account", {{":account", socialId}})) {
        record.set(row["name"].toText(), Json::read(row["value"].toText()));
    }
    return record;
}

void Account::addGold(int difference) const { set("coins", sum(gold(), difference, MOST)); }

Value Account::quantity(std::string_view item) const {
    const auto row =
        server->first("SELECT quantity FROM items WHERE account = :account AND item = :item", {{":account", socialId}, {":item", item}});
    // Without a row this is null and not 0, which hasItem() relies on.
    return row["quantity"];
}

void Account::addItem(std::string_view item, int difference) const {
    server->run("REPLACE INTO items VALUES (:account, :item, :quantity)",
                {{":account", socialId}, {":item", item}, {":quantity", sum(itemCount(item), difference, MOST)}});
}

Account::Lives Account::livesAt(Date when) const {
    // A stored date later than `when` counts as `when`, or the time passed would be negative and
    // take lives away.
    const double since = std::min(get("hearts_date").toDate(), when).milliseconds;
    const double back = std::floor((when.milliseconds - since) / RECHARGE_TIME);
    const double count = get("hearts").toInt(MOST_LIVES) + back;
    // A full account has nothing to wait for, so the wait starts at the moment a life is spent.
    if (count >= MOST_LIVES) return {MOST_LIVES, when};
    // With 2 lives and 70 minutes gone, 2 come back and the date moves on by 60 minutes. The other
    // 10 still count towards the next life.
    return {int(count), {since + back * RECHARGE_TIME}};
}

Account::Lives Account::lives() const { return livesAt(server->now); }

void Account::addLives(int difference) const { addLives(difference, server->now); }

void Account::addLives(int difference, Date when) const {
    const auto last = get("hearts_date").toDate();
    // A change reported late is not reckoned from before the last stored one, whose count already
    // includes what had come back by then.
    auto then = std::max(when, last);
    if (last > server->now) then = when > Date() ? when : server->now;  // a clock was ahead
    // Capped at the server's time, so a date ahead of it brings no lives early.
    const auto before = livesAt(std::min(then, server->now));
    set("hearts", sum(before.count, difference, MOST_LIVES));
    set("hearts_date", timeStamp(before.since));
}

void Account::reachLevel(int level) const {
    // The level only rises. The map's section follows it in tens: level 10 is in section 1, level
    // 11 in section 2.
    if (level <= maxLevel() || level > LAST_LEVEL) return;
    set("max_level", level);
    set("map", Value::Object{{"current_section_id", std::to_string((level + 9) / 10)}});
}

Value Account::result(int level) const {
    return server->first("SELECT stars, points FROM levels WHERE account = :account AND level = :level",
                         {{":account", socialId}, {":level", level}});
}

int Account::stars(int level) const { return result(level)["stars"].toInt(); }

// The made-up points stand in only until a result is stored for the level.
int Account::points(int level) const { return result(level)["points"].toInt(isMadeUp() ? madeUpPoints(madeUp, level) : 0); }

void Account::saveLevel(int level, int stars, int points) const {
    if (level < 1 || level > LAST_LEVEL || (stars <= 0 && points <= 0)) return;
    // Stars and points are kept apart: 3 stars with 500 points, then 2 stars with 700, leave 3 and
    // 700. Nothing is written when neither is better.
    server->run(
        "INSERT INTO levels VALUES (:account, :level, :stars, :points) ON CONFLICT DO UPDATE "
        "SET stars = max(stars, :stars), points = max(points, :points) WHERE stars < :stars OR points < :points",
        {{":account", socialId}, {":level", level}, {":stars", std::clamp(stars, 0, MOST_STARS)}, {":points", std::max(points, 0)}});
}
