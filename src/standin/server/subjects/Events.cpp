// Seasonal events with their levels, and timed events that come round again and again. Guests see them too, but nothing is kept for them.
#include "runtime/core/Text.h"
#include "runtime/value/Json.h"
#include "standin/server/Subject.h"

namespace {

// In seconds, as are all times in listActive().
constexpr int64_t DAY = 86400;
constexpr size_t LONGEST_PROGRESS = 1000;  // bytes

Value listLevels(ServiceCall& call) {
    Value::List records;
    // A guest gets an empty list rather than a refusal.
    if (call.caller) {
        records =
            call.server.run("SELECT level_id, wins, losses FROM event_levels WHERE account = :account AND event = :event ORDER BY level_id",
                            {{":account", call.caller->socialId}, {":event", call.parameters["eventName"].toText()}});
    }
    return Value::Object{{"event_level", records}};
}

Value saveLevel(ServiceCall& call) {
    const auto data = call.data();
    const auto event = data["event"].toText();
    const int level = data["level_id"].toInt();
    const int levels = call.server.content["events"]["seasonal"][event]["levels"].toInt();
    // A level outside 1 to the event's number is answered as not saved, without an error.
    if (level < 1 || level > levels) return Value::Object{{"saved", 0}};  // the event may be over since it was played
    // The first result for a level makes the row, and later ones add to it. A call adds at most
    // one win and one loss, whatever numbers it brings: a row with 1 win and a call with 5 make 2.
    call.server.run(
        "INSERT INTO event_levels VALUES (:account, :event, :level, :wins, :losses) "
        "ON CONFLICT DO UPDATE SET wins = wins + excluded.wins, losses = losses + excluded.losses",
        {{":account", call.player().socialId},
         {":event", event},
         {":level", level},
         {":wins", int(data["wins"].toInt() > 0)},
         {":losses", int(data["loses"].toInt() > 0)}});
    return Value::Object{{"saved", 1}};
}

// Each round of an event has an id of its own, and begins when the one before it ends.
Value listActive(ServiceCall& call) {
    const auto now = int64_t(call.server.now.milliseconds / 1000);
    Value::List events;
    for (const auto& event : call.server.content["events"]["timed"].list()) {
        // At least one day, as a length of 0 would be a division by zero below.
        const int64_t length = std::max(event["days"].toInt(), 1) * DAY;
        // The whole division rounds down to the start of the round, counted from 1970, so no round
        // has to be stored. With 3 days the length is 259200; at second 1000000 three rounds are
        // over, the start is 777600, the id ends in "-9", and 36800 seconds are left.
        const int64_t start = now / length * length;
        events.push_back(Value::Object{
            {"id", Text::join(event["type"].toText(), "-", start / DAY)},
            {"type", event["type"]},
            {"name", event["name"]},
            {"config", Value::Object{}},
            {"timeToBegin", 0},
            {"timeLeft", start + length - now},
            {"period", Value::Object{{"start", Value::Object{{"sec", start}}}}},
        });
    }
    return Value::Object{{"events", events}};
}

Value listProgress(ServiceCall& call) {
    // Stays empty for a guest. Progress is kept as JSON text and read back into a record for the
    // reply.
    Value::List all;
    if (call.caller) {
        for (const auto& row :
             call.server.run("SELECT * FROM event_progress WHERE account = :account", {{":account", call.caller->socialId}}))
            all.push_back(Value::Object{{"event_id", row["event"]}, {"progress", Json::read(row["progress"].toText())}});
    }
    return Value::Object{{"progress", all}};
}

Value saveProgress(ServiceCall& call) {
    // Only true guests end here. A call with a key but no caller goes on to player(), which
    // refuses it as not signed in, so that it may come again.
    if (call.isGuests()) return Value::Object{{"saved", 0}};
    const auto data = call.data();
    // Written before the checks because the limit is on the bytes of the text that would be
    // stored.
    const auto progress = Json::write(data["progress"]);
    if (!data["progress"].isObject() || progress.size() > LONGEST_PROGRESS) throw Refusal("that is no progress");
    // Replaces what was kept for this event as a whole; nothing of the earlier record is merged
    // in.
    call.server.run("INSERT OR REPLACE INTO event_progress VALUES (:account, :event, :progress)",
                    {{":account", call.player().socialId}, {":event", data["id"].toText()}, {":progress", progress}});
    return Value::Object{{"saved", 1}};
}

// The primary keys are what the two saving services rely on: they decide when a row is added to or
// replaced instead of doubled.
const Subject events({
    .tables = {"CREATE TABLE IF NOT EXISTS event_levels (account TEXT, event TEXT, level_id INTEGER, wins INTEGER, losses INTEGER, "
               "PRIMARY KEY (account, event, level_id))",
               "CREATE TABLE IF NOT EXISTS event_progress (account TEXT, event TEXT, progress TEXT, PRIMARY KEY (account, event))"},
    .services = {{"Event/get_levels", listLevels},
                 {"Event/save_level", saveLevel},
                 {"Event/get_active", listActive},
                 {"Event/get_progress", listProgress},
                 {"Event/save_progress", saveProgress}},
});

}
