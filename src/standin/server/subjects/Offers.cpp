// The store's offers: infinite lives for a while, gifts that friends have paid for, and the sales of sales.json.
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "standin/server/Subject.h"

namespace {

constexpr auto WHOLE_DAY = "infinite_hearts", HALF_DAY = "infinite_hearts_half";
constexpr double HOUR = 3600e3;  // milliseconds

// The deal.

Date getNextMidnight(Date now) {
    const auto today = LocalTime::of(now);
    return LocalTime{today.year, today.month, today.day + 1}.date();
}

// A guest has no record to keep it in; the device does.
Value startDeal(ServiceCall& call) {
    const auto type = call.parameters["type"].toText();
    if (type != WHOLE_DAY && type != HALF_DAY) throw Refusal("no such deal");
    const Date end = type == WHOLE_DAY ? getNextMidnight(call.server.now) : Date{call.server.now.milliseconds + 12 * HOUR};
    if (call.caller) {
        call.server.run("INSERT INTO deals VALUES (:account, :end) ON CONFLICT (account) DO UPDATE SET ends = max(ends, :end)",
                        {{":account", call.caller->socialId}, {":end", end.milliseconds}});
    }
    return Value::Object{{"deal", type}};
}

// The game knows one value, for either kind.
void describeDeal(ServiceCall& call, Value& record) {
    const auto deal = call.server.first("SELECT ends FROM deals WHERE account = :account", {{":account", call.player().socialId}});
    if (deal["ends"].toNumber() > call.server.now.milliseconds) record.set("daily_deal", WHOLE_DAY);
}

// Gifts.

bool isGiftPackage(const std::string& id) {
    for (const auto* const market : {"CRPKEN_", "CRPKBR_"}) {
        for (const int number : {1, 2, 3}) {
            if (id == Text::join(market, number)) return true;
        }
    }
    return false;
}

Value saveGift(ServiceCall& call) {
    const auto package = call.parameters["packageId"].toText();
    const auto receiver = call.friendOf(call.parameters["userId"]);
    if (!isGiftPackage(package)) throw Refusal("no such package");
    call.server.run("INSERT INTO store_gifts (sender, receiver, package) VALUES (:sender, :receiver, :package)",
                    {{":sender", call.player().socialId}, {":receiver", receiver.socialId}, {":package", package}});
    return {};
}

Value listGifts(ServiceCall& call) {
    Value::List gifts;
    const Value receiver = call.caller ? call.caller->socialId : "";
    for (const auto& row : call.server.run("SELECT * FROM store_gifts WHERE receiver = :receiver ORDER BY id", {{":receiver", receiver}})) {
        gifts.push_back(Value::Object{
            {"id", row["id"].toText()}, {"package", row["package"]}, {"from", row["sender"]}, {"received", row["received"].toBool()}});
    }
    return Value::Object{{"gifts", gifts}};
}

// The game credits what the gift holds.
Value redeemGift(ServiceCall& call) {
    const auto gift =
        call.server.first("UPDATE store_gifts SET received = 1 WHERE id = :id AND receiver = :receiver AND NOT received RETURNING id",
                          {{":id", call.parameters["giftId"].toInt()}, {":receiver", call.player().socialId}});
    if (gift.isNull()) return Value::Object{{"success", false}, {"message", "no such gift is waiting"}};
    return {};
}

// Sales. Each comes back every year: {id, name, month, day, days}.

// None unless it is on.
std::optional<Date> getEnd(const Value& sale, Date now) {
    LocalTime day{LocalTime::of(now).year, sale["month"].toInt() - 1, sale["day"].toInt()};
    const Date start = day.date();
    day.day += sale["days"].toInt();
    return start <= now && now < day.date() ? std::optional(day.date()) : std::nullopt;
}

Value::Object describePurchase(const ServiceCall& call, const Value& sale) {
    return {{":account", call.caller->socialId}, {":sale", sale["id"]}, {":year", LocalTime::of(call.server.now).year}};
}

Value listSales(ServiceCall& call) {
    constexpr auto FIND = "SELECT 1 FROM sale_purchases WHERE account = :account AND sale = :sale AND year = :year";
    Value::List sales;
    for (const auto& sale : call.server.content["sales"].list()) {
        const auto end = getEnd(sale, call.server.now);
        if (!end) continue;
        const bool isBought = call.caller && !call.server.first(FIND, describePurchase(call, sale)).isNull();
        sales.push_back(
            Value::Object{{"id", sale["id"]}, {"name", sale["name"]}, {"purchased", Text::of(isBought)}, {"end", end->milliseconds}});
    }
    return Value::Object{{"sales", sales}};
}

Value saveSalePurchase(ServiceCall& call) {
    for (const auto& sale : call.server.content["sales"].list()) {
        if (sale["id"] != call.parameters["tag"]) continue;
        if (call.caller)
            call.server.run("INSERT OR IGNORE INTO sale_purchases VALUES (:account, :sale, :year)", describePurchase(call, sale));
        return Value::Object{{"id", sale["id"]}};
    }
    throw Refusal("no such sale", Refusal::NOT_FOUND);
}

const Subject offers({
    .tables = {"CREATE TABLE IF NOT EXISTS deals (account TEXT PRIMARY KEY, ends REAL)",
               "CREATE TABLE IF NOT EXISTS store_gifts (id INTEGER PRIMARY KEY, sender TEXT, receiver TEXT, package TEXT, "
               "received INTEGER DEFAULT 0)",
               "CREATE TABLE IF NOT EXISTS sale_purchases (account TEXT, sale TEXT, year INTEGER, PRIMARY KEY (account, sale, year))"},
    .services = {{"Store/daily_deal", startDeal},
                 {"Store/save_gift", saveGift},
                 {"Store/get_gifts", listGifts},
                 {"Store/redeem_gift", redeemGift},
                 {"Sales/get_active", listSales},
                 {"Sales/save_purchase", saveSalePurchase}},
    .describePlayer = describeDeal,
});

}
