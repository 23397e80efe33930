/*
 * Replaces all scheduled reminders with a new set, counted from the moment of the call.
 */
#include "meta/notification/NotificationUtil.h"

#include "base/player/HeartUtil.h"
#include "base/player/UserDataController.h"
#include "meta/notification/NotificationsController.h"
#include "meta/notification/NotificationsType.h"

void NotificationUtil::create() {
    constexpr double DAY = 86400;
    auto& notifications = NotificationsController::getInstance();
    notifications.cancelAllNotifications();
    const int missing = UserDataController::MAX_HEARTS - UserDataController::getInstance().model.hearts.amount;
    for (const auto& type : NotificationsType::ALL) {
        if (type.days > 0) notifications.sendNotification(type.code, type.days * DAY);
        // With 2 hearts missing and a recharge time of 1200 seconds, it is due after 2400. With
        // full hearts there is none.
        if (type.code == NotificationsType::LIVES && missing > 0)
            notifications.sendNotification(type.code, missing * HeartUtil::getRechargeTime());
    }
}
