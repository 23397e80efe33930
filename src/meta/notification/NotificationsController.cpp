#include "meta/notification/NotificationsController.h"

#include "base/language/LanguageData.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/notification/NotificationTrackingController.h"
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
    if (LocalNotices::client) LocalNotices::client->onNotice.add({this, &NotificationsController::onNotice});
}

void NotificationsController::sendNotification(const NotificationsType& type, double seconds) {
    if (!LocalNotices::client) return;
    const auto time = textOf(Steps::date().milliseconds + seconds * 1000);
    SharedObjectPersist::getInstance().setData(dueKey(type.id), time);
    LocalNotices::client->schedule({type.id, seconds, LanguageData::localize(LanguageKey::RMW), LanguageData::localize(type.text),
                                    std::string(type.code), Value::Object{{"notification_id", type.id}, {"code", type.code}}});
    NotificationTrackingController::getInstance().track(type.code, "send", time);
}

void NotificationsController::cancelNotification(const NotificationsType& type) {
    if (!LocalNotices::client) return;
    LocalNotices::client->cancel(type.id);
    NotificationTrackingController::getInstance().track(type.code, "cancel", due(type.id));
    SharedObjectPersist::getInstance().removeData(dueKey(type.id));
}

void NotificationsController::cancelAllNotifications() {
    if (LocalNotices::client) LocalNotices::client->cancelAll();
}

void NotificationsController::onNotice(const Value& data) {
    NotificationTrackingController::getInstance().track(data["code"].toText(), "access", due(data["notification_id"].toInt()),
                                                        textOf(Steps::date().milliseconds));
}
