/*
 * Schedules and cancels reminders through LocalNotices and reports what happens to
 * NotificationTrackingController. The due time of each is stored under its id when it is sent, so
 * that a later cancel or access is reported with the same time as the sending.
 */
#include "meta/notification/NotificationsController.h"

#include "engine/storage/SharedObjectPersist.h"
#include "meta/notification/NotificationTrackingController.h"
#include "meta/notification/NotificationsText.h"
#include "meta/notification/NotificationsType.h"
#include "runtime/core/Text.h"
#include "runtime/services/LocalNotices.h"
#include "runtime/time/Steps.h"

namespace {

// When the reminder is due, in milliseconds since 1970.
std::string dueKey(int id) { return Text::join("user_notification_", id); }
std::string due(int id) { return SharedObjectPersist::getInstance().getData(dueKey(id)).toText(); }

std::string textOf(double milliseconds) { return Text::of(int64_t(milliseconds)); }

}

void NotificationsController::init() {
    // Comes before the check for the service, so a list stored earlier is sent even without one.
    NotificationTrackingController::getInstance().init();
    if (!LocalNotices::client) return;
    // Listens before the start, so that a notice reported during it isn't missed.
    LocalNotices::client->onNotice.add({this, &NotificationsController::onNotice});
    LocalNotices::client->start();
    cancelAllNotifications();  // a start is a return as well
}

void NotificationsController::sendNotification(std::string_view code, double seconds) {
    if (!LocalNotices::client) return;
    const int id = NotificationsType::getIdFromAction(code);
    // Seconds become milliseconds: at 1,000,000 a reminder in 60 seconds is due at 1,060,000.
    const auto time = textOf(Steps::date().milliseconds + seconds * 1000);
    SharedObjectPersist::getInstance().setData(dueKey(id), time);
    LocalNotices::client->schedule({id, seconds, NotificationsText::getGameName(), NotificationsText::getTextByType(code),
                                    std::string(code), Value::Object{{"notification_id", id}, {"code", code}}});
    NotificationTrackingController::getInstance().track(code, "send", time);
}

void NotificationsController::cancelNotification(std::string_view code) {
    if (!LocalNotices::client) return;
    const int id = NotificationsType::getIdFromAction(code);
    LocalNotices::client->cancel(id);
    // Reads the due time, so it has to come before the removal.
    NotificationTrackingController::getInstance().track(code, "cancel", due(id));
    SharedObjectPersist::getInstance().removeData(dueKey(id));
}

void NotificationsController::cancelAllNotifications() {
    // The stored due times stay, so onNotice can still look up a reminder that was followed before
    // this call.
    if (LocalNotices::client) LocalNotices::client->cancelAll();
}

void NotificationsController::onNotice(const Value& data) {
    NotificationTrackingController::getInstance().track(data["code"].toText(), "access", due(data["notification_id"].toInt()),
                                                        textOf(Steps::date().milliseconds));
}
