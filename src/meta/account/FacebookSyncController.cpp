/*
 * Sends the device's whole progress to the server in one request, with a loading indicator on
 * screen from the start until a reply or a cancel. The owner object in `upload` ties the request
 * to this wait, and its presence tells that one is on. A separate routine writes made-up progress
 * into the store.
 */
#include "meta/account/FacebookSyncController.h"

#include "base/net/GameRequestController.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/States.h"
#include "meta/social/friend/SyncFacebookData.h"
#include "runtime/core/Text.h"

void FacebookSyncController::syncData(const Callback& callback) {
    cancel();
    upload = make<Owner>();
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    const auto onReply = [this, callback] {
        cancel();
        callback();
    };
    GameRequestController::getInstance().syncObject(Value::Object{{"data", SyncFacebookData::getFullProgress()}}, {upload, onReply});
}

void FacebookSyncController::cancel() {
    if (!upload) return;
    // `upload` is emptied before end() runs, so a further cancel() stops at the check above and
    // the indicator is destroyed once per upload.
    std::exchange(upload, {})->end();
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
}

void FacebookSyncController::generateData(int maxLevel) {
    States::setData(States::USER_DATA_MAX_LEVEL, std::to_string(maxLevel));
    States::setData(States::USER_DATA_COINS, 6500);
    for (int level = 1; level <= maxLevel; level++) {
        States::setData(Text::join(States::LEVEL_MAX_POINTS, level), 15000);
        States::setData(Text::join(States::LEVEL_STARS, level), 3);
    }
    // With a maxLevel of 45 this marks 21 and 41.
    for (int locked = 21; locked <= maxLevel; locked += 20)
        States::setData(Text::join(States::FRIENDS_REQUIREMENT_UNLOCKED, locked), "true");
}
