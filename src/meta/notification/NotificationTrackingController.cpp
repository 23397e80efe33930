#include "meta/notification/NotificationTrackingController.h"

#include "base/config/TestGroupController.h"
#include "base/net/GameRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/storage/SharedObjectPersist.h"

void NotificationTrackingController::track(std::string_view code, std::string_view type, std::string_view time,
                                           std::string_view accessTime) {
    const auto accessed = accessTime.empty() ? Value() : Value(accessTime);
    if (DeviceNetController::getInstance().hasInternet())
        return GameRequestController::getInstance().trackNotification(code, type, time, accessed);

    Value record = Value::Object{{"notification_id", code}, {"type", type}, {"created_at", time}};
    if (!accessed.isNull()) record.set("accessed_at", accessed);
    const auto group = TestGroupController::getInstance().getUserGroup(TestGroupData::NOTIFICATION_TEST);
    if (!group.empty()) record.set("group", group);
    store(record);
}

void NotificationTrackingController::store(const Value& record) {
    auto& store = SharedObjectPersist::getInstance();
    auto list = store.getData(NOTIFICATION_TRACKING_STORAGE).list();
    list.push_back(record);
    // Nobody sends the list at present: the oldest go, so that it doesn't grow for ever.
    constexpr size_t MOST = 500;
    if (list.size() > MOST) list.erase(list.begin(), list.end() - MOST);
    store.setData(NOTIFICATION_TRACKING_STORAGE, list);
}

void NotificationTrackingController::sync() {
    const auto list = SharedObjectPersist::getInstance().getData(NOTIFICATION_TRACKING_STORAGE);
    if (list.list().empty()) return;
    GameRequestController::getInstance().syncNotificationTracking(
        list, {this, [](const Value& reply) {
                   if (reply["success"].toText() == "true") SharedObjectPersist::getInstance().removeData(NOTIFICATION_TRACKING_STORAGE);
               }});
}
