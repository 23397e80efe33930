/*
 * Keeps queued calls in the table sync_queue and converts them between rows, values and sealed
 * text. The constructor first brings an older table up to date, since the other methods need its
 * key column. Parameters are sealed as JSON when a row is made, and opened again only when they
 * are needed for sending.
 */
#include "base/net/SyncData.h"

#include <cstdio>

#include "engine/storage/States.h"
#include "runtime/storage/Secrets.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"

namespace {

// "Wed Mar 5 14:03:22 GMT-0300 2025"
std::string textOf(Date date) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    const auto time = LocalTime::of(date);
    // The sign is printed by itself, so the division must work on a positive number: -210 minutes
    // gives '-', 210 / 60 = 3 and 210 % 60 = 30, thus "GMT-0330".
    const int ahead = std::abs(time.fromUtc);
    char text[64];
    std::snprintf(text, sizeof text, "%s %s %d %02d:%02d:%02d GMT%c%02d%02d %d", DAYS[time.weekday], MONTHS[time.month], time.day,
                  time.hours, time.minutes, time.seconds, time.fromUtc < 0 ? '-' : '+', ahead / 60, ahead % 60, time.year);
    return text;
}

// JSON has no dates, so they become texts at any depth. Lists and objects are rebuilt, which
// leaves the caller's value as it was.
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

Value SyncData::Row::toValue() const {
    return Value::Object{{"key", key}, {"account", account}, {"is_change", isChange}, {"service", service}, {"params", params}};
}

SyncData::Row SyncData::Row::fromValue(const Value& columns) {
    return {columns["key"].toText(), columns["account"].toText(), columns["is_change"].toBool(), columns["service"].toText(),
            columns["params"].toText()};
}

SyncData::SyncData(DatabaseManager& database) : database(database) {
    // The key column marks a table that is up to date. All the steps below share one transaction:
    // if the column could stay without the rest, this test would skip the index for good.
    if (!database.resultQuery("SELECT 1 FROM pragma_table_info('sync_queue') WHERE name = 'key'").empty()) return;
    database.transaction([&] {
        for (const char* column : {"key TEXT", "account TEXT", "is_change BOOLEAN"})
            database.executeQuery(std::string("ALTER TABLE sync_queue ADD COLUMN ") + column);
        // Old rows get a random key of 32 hex digits and the account saved on this device. For a
        // guest that is empty, so none of the rows counts as a change.
        database.executeQuery(
            "UPDATE sync_queue SET key = lower(hex(randomblob(16))), account = :account, "
            "is_change = :account <> '' AND service IN ('object/save', 'Inventory/update')",
            Value::Object{{":account", States::getData(States::USER_DATA_ID).toText()}});
        database.executeQuery("CREATE UNIQUE INDEX sync_key_idx ON sync_queue (key)");
    });
}

void SyncData::update(const std::vector<Row>& added, const std::vector<std::string>& removed) {
    if (added.empty() && removed.empty()) return;
    Statement insert(
        "INSERT OR IGNORE INTO sync_queue (key, account, is_change, service, params) "
        "VALUES (:key, :account, :is_change, :service, :params)");
    database.transaction([&] {
        // Deleting comes first, because a report that moves to the end has its key in both lists.
        // Inserted first, it would be ignored as a duplicate and then deleted.
        for (const auto& key : removed) database.executeQuery("DELETE FROM sync_queue WHERE key = :key", Value::Object{{":key", key}});
        for (const auto& row : added) {
            // The names from toValue() have to match the placeholders of the statement: "key"
            // fills ":key".
            for (const auto columns = row.toValue(); const auto& [name, value] : columns.object()) insert.parameters.set(":" + name, value);
            database.executeStatement(insert);
        }
    });
}

std::vector<SyncData::Row> SyncData::retrieve() {
    std::vector<Row> rows;
    // New rows get the highest rowid, so this order is oldest first, which the queue relies on.
    for (const auto& columns : database.resultQuery("SELECT * FROM sync_queue ORDER BY rowid")) rows.push_back(Row::fromValue(columns));
    return rows;
}

std::string SyncData::seal(const Value& parameters) { return Secrets::seal(Json::write(withDatesAsTexts(parameters))); }

std::optional<Value> SyncData::parametersOf(const Row& row) {
    const auto text = Secrets::open(row.params);
    // Without a readable text there is no value, and SyncController then drops the row.
    return text ? std::optional(Json::read(*text)) : std::nullopt;
}
