#include "base/net/SyncData.h"

#include <cstdio>

#include "runtime/storage/Secrets.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"

namespace {

// "Wed Mar 5 14:03:22 GMT-0300 2025"
std::string textOf(Date date) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    const auto time = LocalTime::of(date);
    const int ahead = std::abs(time.fromUtc);
    char text[64];
    std::snprintf(text, sizeof text, "%s %s %d %02d:%02d:%02d GMT%c%02d%02d %d", DAYS[time.weekday], MONTHS[time.month], time.day,
                  time.hours, time.minutes, time.seconds, time.fromUtc < 0 ? '-' : '+', ahead / 60, ahead % 60, time.year);
    return text;
}

Value withDatesAsTexts(const Value& value) {
    if (value.isDate()) return textOf(value.toDate());
    if (value.isList()) {
        Value copy = Value::List();
        for (const auto& element : value.list()) copy.add(withDatesAsTexts(element));
        return copy;
    }
    if (value.isObject()) {
        Value copy = Value::Object();
        for (const auto& [name, member] : value.object()) copy.set(name, withDatesAsTexts(member));
        return copy;
    }
    return value;
}

}

int SyncData::store(const std::string& service, const Value& parameters) {
    const Value::Object row = {{":service", service}, {":params", Secrets::seal(Json::write(withDatesAsTexts(parameters)))}};
    database.executeQuery("INSERT INTO sync_queue (service, params) VALUES (:service, :params)", row);
    return database.resultQuery("SELECT last_insert_rowid() AS id").at(0)["id"].toInt();
}

std::vector<SyncData::Row> SyncData::retrieve() {
    std::vector<Row> rows;
    for (const auto& row : database.resultQuery("SELECT rowid AS id, service, params FROM sync_queue ORDER BY rowid"))
        rows.push_back({row["id"].toInt(), row["service"].toText(), row["params"].toText()});
    return rows;
}

void SyncData::remove(int id) { database.executeQuery("DELETE FROM sync_queue WHERE rowid = :id", Value::Object{{":id", id}}); }

void SyncData::moveToEnd(int id) {
    database.executeQuery("UPDATE sync_queue SET rowid = (SELECT MAX(rowid) + 1 FROM sync_queue) WHERE rowid = :id",
                          Value::Object{{":id", id}});
}

std::optional<Value> SyncData::parametersOf(const Row& row) {
    const auto text = Secrets::open(row.params);
    return text ? std::optional(Json::read(*text)) : std::nullopt;
}
