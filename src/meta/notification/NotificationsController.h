#pragma once
#include "meta/notification/NotificationsType.h"
#include "runtime/value/Value.h"

// Reminders that the phone shows while the game is away. Without such a service it does nothing.
class NotificationsController : public Owner {
public:
    static NotificationsController& getInstance() { return single<NotificationsController>(); }

    void init();

    void sendNotification(const NotificationsType& type, double seconds);
    void cancelNotification(const NotificationsType& type);
    void cancelAllNotifications();

private:
    void onNotice(const Value& data);  // the player has seen one, or came back through it
};
