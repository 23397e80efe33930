#pragma once
#include "runtime/value/Value.h"

// Reminders that the phone shows while the game is away. Without such a service it does nothing.
class NotificationsController : public Owner {
public:
    static NotificationsController& getInstance() { return single<NotificationsController>(); }

    void init();

    // By the code of a NotificationsType.
    void sendNotification(std::string_view code, double seconds);
    void cancelNotification(std::string_view code);
    void cancelAllNotifications();

private:
    void onNotice(const Value& data);  // the player has seen one, or came back through it
};
