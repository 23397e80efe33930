#pragma once
#include "runtime/core/CallList.h"
#include "runtime/value/Value.h"

// Reminders that the phone shows at their time, whether the game runs or not.
class LocalNotices : public Owner {
public:
    static inline Ref<LocalNotices> client;  // none: this phone has no such thing

    struct Notice {
        int id;
        double seconds;  // from now
        std::string title, body, action;
        Value data = {};  // comes back with it
    };

    // The game listens from now on: if the player has started it through a reminder, it hears of that.
    virtual void start() {}

    virtual void schedule(const Notice& notice) = 0;  // in place of one with the same id
    virtual void cancel(int id) = 0;
    virtual void cancelAll() = 0;

    // One reached the running game, or the player came back through it.
    CallList<const Value&> onNotice;
};
