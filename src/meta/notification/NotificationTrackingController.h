#pragma once
#include "runtime/time/Calls.h"
#include "runtime/value/Value.h"

// Tells the server which reminders were sent, cancelled and followed; while there is no network, a list on the device keeps it.
class NotificationTrackingController : public Owner {
public:
    static constexpr std::string_view NOTIFICATION_TRACKING_STORAGE = "notification_tracking_storage";

    static NotificationTrackingController& getInstance() { return single<NotificationTrackingController>(); }

    void init();  // sends the list now, and whenever the network comes back

    // `type` is "send", "cancel" or "access"; times are milliseconds since 1970.
    void track(std::string_view code, std::string_view type, std::string_view time, std::string_view accessTime = "");
    void sync();  // the list; it is kept until the server confirms

private:
    void store(const Value& record);
    void onSynced(const Value::List& sent, const Value& reply);

    TimedCall syncing;  // waits for as long as a reply can still come
};
