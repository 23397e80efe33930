/*
 * Keeps a timed call for each waiting notice by its id; when the time comes, the notice is traced
 * and its data goes to the listeners.
 */
#include "runtime/services/LocalNotices.h"

#include "runtime/core/Log.h"

void LocalNoticesStandIn::schedule(const Notice& notice) {
    cancel(notice.id);
    waiting[notice.id] = timeout(notice.seconds * 1000, {this, [this, notice] {
                                                             // Gone before the listeners run, so one that
                                                             // schedules the same id again keeps its new entry.
                                                             waiting.erase(notice.id);
                                                             trace("[NOTICE] ", notice.title, ": ", notice.body);
                                                             onNotice.call(notice.data);
                                                         }});
}

void LocalNoticesStandIn::cancel(int id) {
    const auto found = waiting.find(id);
    if (found == waiting.end()) return;
    found->second.cancel();
    waiting.erase(found);
}

void LocalNoticesStandIn::cancelAll() {
    while (!waiting.empty()) cancel(waiting.begin()->first);
}
