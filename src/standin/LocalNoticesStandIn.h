#pragma once
#include <map>

#include "runtime/services/LocalNotices.h"
#include "runtime/time/Calls.h"

// Stands in for the phone's reminders. They wait in reminders.json in the data folder, and one whose time has come is a line in the
// terminal: at once while the game runs, else at its next start.
class LocalNoticesStandIn : public LocalNotices {
public:
    // `tapped` is the action of the reminder through which the player has started the game, if any.
    explicit LocalNoticesStandIn(std::string tapped = "") : tapped(std::move(tapped)) {}

    void start() override;
    void schedule(const Notice& notice) override;
    void cancel(int id) override;
    void cancelAll() override;

private:
    struct Waiting {
        Notice notice;
        Date due;
        TimedCall call;
    };

    void wait(const Notice& notice, Date due);
    void onDue(int id);
    void save() const;

    const std::string tapped;
    std::map<int, Waiting> waiting;
};
