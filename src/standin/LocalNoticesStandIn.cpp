/*
 * Keeps reminders twice: as running timers in waiting and as records in a file that outlives the
 * game. Scheduling and cancelling change the map and then rewrite the whole file. start() reads
 * the file back, sets timers for what lies ahead and shows at once what fell due in the meantime.
 */
#include "standin/LocalNoticesStandIn.h"

#include <iostream>

#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"
#include "standin/ListFile.h"

namespace {

constexpr ListFile REMINDERS("reminders.json");

void show(const LocalNotices::Notice& notice) { std::cout << "Reminder from " << notice.title << ": " << notice.body << std::endl; }

}

void LocalNoticesStandIn::start() {
    const auto kept = REMINDERS.read();
    for (const auto& record : kept) {
        // The seconds are 0 because the stored due date decides when a restored reminder comes.
        const Notice notice{record["id"].toInt(), 0, record["title"].toText(), record["body"].toText(), record["action"].toText(),
                            record["data"]};
        if (const Date due{record["due"].toNumber()}; due > Steps::date()) {
            wait(notice, due);
            continue;
        }
        show(notice);
        if (notice.action == tapped) timeout(0, {this, [this, notice] { onNotice.call(notice.data); }});
    }
    // Fewer waiting than kept means that some were overdue and shown. With three kept and one
    // overdue, 2 differs from 3, and the file is rewritten without it.
    if (kept.size() != waiting.size()) save();
}

void LocalNoticesStandIn::schedule(const Notice& notice) {
    wait(notice, {Steps::date().milliseconds + notice.seconds * 1000});
    save();
}

void LocalNoticesStandIn::wait(const Notice& notice, Date due) {
    auto& entry = waiting[notice.id];
    // Scheduling an id again replaces its reminder; the old timer must go first, or it would still
    // fire for that id.
    entry.call.cancel();
    entry = {notice, due, timeout(due.milliseconds - Steps::date().milliseconds, {this, [this, id = notice.id] { onDue(id); }})};
}

void LocalNoticesStandIn::onDue(int id) {
    // A copy, since cancel() erases the entry and a reference would dangle. Cancelling also saves,
    // so the reminder isn't shown again at the next start.
    const auto notice = waiting.at(id).notice;
    cancel(id);
    show(notice);
    onNotice.call(notice.data);
}

void LocalNoticesStandIn::cancel(int id) {
    const auto found = waiting.find(id);
    if (found == waiting.end()) return;
    found->second.call.cancel();
    waiting.erase(found);
    save();
}

void LocalNoticesStandIn::cancelAll() {
    if (waiting.empty()) return;
    for (auto& [id, entry] : waiting) entry.call.cancel();
    waiting.clear();
    save();
}

void LocalNoticesStandIn::save() const {
    Value::List records;
    for (const auto& [id, entry] : waiting) {
        const auto& notice = entry.notice;
        // The due date is stored as a point in time, not as seconds left, so time spent with the
        // game closed counts too.
        records.push_back(Value::Object{{"id", id},
                                        {"due", entry.due.milliseconds},
                                        {"title", notice.title},
                                        {"body", notice.body},
                                        {"action", notice.action},
                                        {"data", notice.data}});
    }
    if (!REMINDERS.write(records)) trace("[NOTICE] reminders.json can't be written");
}
