/*
 * Reports each reminder event straight to the server when there is internet, and otherwise appends
 * it to a stored list. sync sends that list as a whole, at the start and on each reconnection.
 * onSynced removes what was sent once the server confirms it; until then the records stay, so a
 * lost reply costs nothing but another sending.
 */
#include "meta/notification/NotificationTrackingController.h"

#include "base/config/TestGroupController.h"
#include "base/net/GameRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/storage/SharedObjectPersist.h"

void NotificationTrackingController::init() {
    DeviceNetController::getInstance().onReconnect.add({this, &NotificationTrackingController::sync});
    sync();
}

void NotificationTrackingController::track(std::string_view code, std::string_view type, std::string_view time,
                                           std::string_view accessTime) {
    const auto accessed = accessTime.empty() ? Value() : Value(accessTime);
    if (DeviceNetController::getInstance().hasInternet())
        return GameRequestController::getInstance().trackNotification(code, type, time, accessed);

    // The stored record carries the test group as it is now, not as it is when the list is sent.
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
    // On a device that is never online the oldest go, so that the list doesn't grow for ever.
    constexpr size_t MOST = 500;
    // Erases from the front: at 501 records the oldest one goes and 500 stay.
    if (list.size() > MOST) list.erase(list.begin(), list.end() - MOST);
    store.setData(NOTIFICATION_TRACKING_STORAGE, list);
}

void NotificationTrackingController::sync() {
    const auto list = SharedObjectPersist::getInstance().getData(NOTIFICATION_TRACKING_STORAGE).list();
    if (list.empty() || syncing.isWaiting() || !DeviceNetController::getInstance().hasInternet()) return;
    // The callback is empty because only isWaiting matters: it holds back a second sending of the
    // same list. Without a reply the timeout runs out, and a later sync may try again.
    syncing = timeout(30'000, {this, [] {}});
    // The list is captured by value, so onSynced knows exactly what this request held, even if the
    // storage has changed since.
    const auto onReply = [this, list](const Value& reply) { onSynced(list, reply); };
    GameRequestController::getInstance().syncNotificationTracking(list, {this, onReply});
}

// Records that were stored while the list was on its way stay.
void NotificationTrackingController::onSynced(const Value::List& sent, const Value& reply) {
    syncing.cancel();
    if (reply["success"].toText() != "true") return;
    auto& store = SharedObjectPersist::getInstance();
    auto left = store.getData(NOTIFICATION_TRACKING_STORAGE).list();
    // Compares records, not positions, since store may have trimmed the front meanwhile. If A and
    // B were sent and C was added, C is left.
    std::erase_if(left, [&](const Value& record) { return std::ranges::find(sent, record) != sent.end(); });
    if (left.empty()) return store.removeData(NOTIFICATION_TRACKING_STORAGE);
    store.setData(NOTIFICATION_TRACKING_STORAGE, left);
}
